/*
 * Renders one template with an element for each case of the directive, waits until it is stable,
 * and then compares the ids of the elements that were hidden.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@shared/icons/icon.component';
import { IonImg } from '@ionic/angular/ion-img';
import { expect, it } from 'vitest';
import { AriaHiddenDirective } from './aria-hidden.directive';

@Component({
  imports: [AriaHiddenDirective, IonButton, IonIcon, IonImg],
  template: `
    <ion-icon id="plain" />
    <ion-icon id="beside-text" slot="start" />
    <ion-img id="image" />
    <hr id="rule" />
    <ion-button><ion-icon id="whole-button" slot="icon-only" /></ion-button>
    <ion-button slot="icon-only"><ion-icon id="in-icon-only-button" /></ion-button>
    <ion-icon id="marked-readable" [attr.aria-hidden]="'false'" />
  `,
})
class HostComponent {}

it('hides decoration from screen readers, and leaves what has to be read', async () => {
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  // Ids come back in document order, so the expected list follows the template. `whole-button`,
  // `in-icon-only-button` and `marked-readable` pass by being absent from it: the last one's
  // 'false' has to survive.
  const hidden = [...fixture.nativeElement.querySelectorAll('[aria-hidden=true]')].map(({ id }) => id);
  expect(hidden).toEqual(['plain', 'beside-text', 'image', 'rule']);
});
