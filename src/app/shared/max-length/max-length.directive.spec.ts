import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { MaxLengthDirective } from './max-length.directive';

@Component({ imports: [MaxLengthDirective], template: '<input appMaxLength [maxLength]="4" />' })
class HostComponent {}

it.each<[value: string, data: string | null, inputType: string, passes: boolean, selected?: number[]]>([
  ['123', '4', 'insertText', true],
  ['1234', '5', 'insertText', false],
  ['1234', '5', 'insertText', true, [1, 2]],
  ['', 'a', 'insertText', false],
  ['', ' ', 'insertText', false],
  ['1234', null, 'deleteContentBackward', true],
  ['', '12 34', 'insertFromPaste', true],
])('with "%s" in the field, "%s" by %s passes: %s', async (value, data, inputType, passes, selected = []) => {
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  const field: HTMLInputElement = fixture.nativeElement.querySelector('input');
  field.value = value;
  field.setSelectionRange(selected[0] ?? value.length, selected[1] ?? value.length);
  const event = new InputEvent('beforeinput', { data, inputType, cancelable: true });
  expect(field.dispatchEvent(event)).toBe(passes);
});
