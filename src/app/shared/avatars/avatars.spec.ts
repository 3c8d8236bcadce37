import { Component, signal, type Type } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { Phone } from '@core/device/phone';
import { beforeEach, expect, it, vi } from 'vitest';
import { UserAvatarGqlComponent } from './user-avatar-gql.component';
import { UserAvatarComponent } from './user-avatar.component';

const showPhoto = vi.fn();
const commonPicture = '/assets/default_avatars/small_7.png';

beforeEach(() => {
  showPhoto.mockReset();
  TestBed.configureTestingModule({ providers: [{ provide: Phone, useValue: { showPhoto } }] });
});

function show(type: Type<unknown>, inputs: Record<string, unknown>): ComponentFixture<unknown> {
  const fixture = TestBed.createComponent(type);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  fixture.detectChanges();
  return fixture;
}

/** The picture's address, or the text in its place. */
function faceOf({ nativeElement }: ComponentFixture<unknown>): string | undefined {
  return nativeElement.querySelector('img')?.getAttribute('src') ?? nativeElement.querySelector('.face')?.textContent;
}

it.each([
  [{ user: { name: '', full_name: 'Mara kent', avatar: '' } }, 'MK'],
  [{ user: { name: 'Ana Maria  da Silva', avatar: commonPicture } }, 'AS'],
  [{ user: { name: 'Ana ' } }, 'A'],
  [{ user: { name: 'Ana', avatar: '/ana.jpg' } }, '/ana.jpg'],
  [{ user: { name: 'A ZELVO member', avatar: '/ana.jpg' } }, 'assets/img/zelvo/default_avatar.png'],
  [{}, '?'],
  [{ user: {} }, undefined],
])('a person of the REST API, %j, is drawn as %s', (inputs, face) => {
  expect(faceOf(show(UserAvatarComponent, inputs))).toBe(face);
});

const picture = { small: '/small.jpg', big: '/big.jpg' };

it.each([
  [{ name: 'Ana Torres', avatar: picture }, '/small.jpg'],
  [{ name: 'Ana Torres', avatar: picture, avatarSize: 'big' }, '/big.jpg'],
  [{ name: 'Ana Torres', avatar: picture, avatarSize: 'medium' }, 'AT'],
  [{ name: 'Ana Torres', avatar: '/ana.jpg' }, '/ana.jpg'],
  [{ name: 'a zelvo member', avatar: picture }, 'assets/img/zelvo/default_avatar.png'],
  [{ name: 'Ana Torres' }, 'AT'],
  [{ name: '', avatar: null }, '?'],
  [{ name: '' }, undefined],
])('a person of the GraphQL service, %j, is drawn as %s', (inputs, face) => {
  expect(faceOf(show(UserAvatarGqlComponent, inputs))).toBe(face);
});

it('follows a person who gets a picture', () => {
  const fixture = show(UserAvatarGqlComponent, { name: 'Ana', avatar: null });
  expect(faceOf(fixture)).toBe('A');
  fixture.componentRef.setInput('avatar', picture);
  fixture.detectChanges();
  expect(faceOf(fixture)).toBe('/small.jpg');
});

it.each<[Type<unknown>, Record<string, unknown>, string | undefined]>([
  [UserAvatarComponent, { user: { name: 'Ana', avatar: '/a/small_7.jpg' }, showLargeImage: true }, '/a/big_7.jpg'],
  [UserAvatarComponent, { user: { name: 'Ana', avatar: '/a/small_7.jpg' } }, undefined],
  [UserAvatarComponent, { user: { name: 'Ana', avatar: commonPicture }, showLargeImage: true }, undefined],
  [UserAvatarGqlComponent, { name: 'Ana', avatar: picture, showLargeImage: true }, '/big.jpg'],
  [UserAvatarGqlComponent, { name: 'Ana', avatar: '/ana.jpg', showLargeImage: true }, undefined],
])('%o with %j opens %s when pressed', (type, inputs, opened) => {
  const fixture = show(type, inputs);
  (fixture.nativeElement.querySelector('button, img, .face') as HTMLElement).click();
  expect(showPhoto.mock.calls).toEqual(opened ? [[opened, 'Ana']] : []);
});

@Component({
  imports: [UserAvatarComponent, UserAvatarGqlComponent],
  template: `
    <user-avatar [user]="{ name: 'Ana' }"><i class="chip">1</i><i class="badge">2</i><i>lost</i></user-avatar>
    <user-avatar-gql name="Ana">
      @if (isNew()) {
        <i slot="left-top">3</i>
      }
      <i slot="right-bottom">4</i>
    </user-avatar-gql>
  `,
})
class CornersComponent {
  readonly isNew = signal(true);
}

it('carries what its screen puts on the corners', () => {
  const { nativeElement } = show(CornersComponent, {});
  const textsOf = (corner: string) => [...nativeElement.querySelectorAll(corner)].map(({ textContent }) => textContent);
  expect(textsOf('.left-top')).toEqual(['1', '3']);
  expect(textsOf('.right-bottom')).toEqual(['2', '4']);
});
