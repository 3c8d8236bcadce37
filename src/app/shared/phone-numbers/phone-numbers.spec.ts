import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { formatPhoneNumber, type PhoneNumberPattern } from './format-phone-number';
import { PhoneNumberFormatterDirective } from './phone-number-formatter.directive';
import { TextWithPhoneNumbersComponent } from './text-with-phone-numbers.component';

it.each<[typed: string, shown: string, pattern?: PhoneNumberPattern]>([
  ['', ''],
  ['+', '+61 '],
  ['+61', ''],
  ['+61 ', '+61 '],
  ['4', '04'],
  ['0', '0'],
  ['04125', '0412 5'],
  ['0412 5678', '0412 567 8'],
  ['0412 567 8912', '0412 567 891'],
  ['+61 4125', '+61 412 5'],
  ['+61 412 567 8912', '+61 412 567 891'],
  ['+61 61', '+61 '],
  ['+61 0412 567 891', '+61 412 567 891'],
  ['1300 123 456', '0130 012 345'],
  ['021', '02 1', 'landline'],
  ['021234', '02 1234', 'landline'],
  ['(02) 1234-5678', '02 1234 5678', 'landline'],
  ['+61 212 345 678', '+61 2 1234 5678', 'landline'],
  ['0412 567 891', '04 1256 7891', 'landline'],
])('"%s" is shown as "%s" (%s)', (typed, shown, pattern) => {
  expect(formatPhoneNumber(typed, pattern)).toBe(shown);
});

@Component({
  imports: [PhoneNumberFormatterDirective],
  template: '<div appPhoneNumberFormatter><input (input)="value.set($any($event.target).value)" /></div>',
})
class FieldComponent {
  readonly value = signal('');
}

it.each([
  ['0412|5678', '0412| 567 8'],
  ['0412 934|5 678', '0412 934| 567'],
  ['0412567|', '0412 567|'],
  ['+|', '+61 |'],
])('"%s" becomes "%s", with the caret at the line', async (typed, shown) => {
  const fixture = TestBed.createComponent(FieldComponent);
  await fixture.whenStable();
  const field: HTMLInputElement = fixture.nativeElement.querySelector('input');
  field.value = typed.replace('|', '');
  field.setSelectionRange(typed.indexOf('|'), typed.indexOf('|'));
  field.dispatchEvent(new Event('input', { bubbles: true }));
  expect(`${field.value.slice(0, field.selectionStart!)}|${field.value.slice(field.selectionStart!)}`).toBe(shown);
  expect(fixture.componentInstance.value()).toBe(field.value);
});

it.each([
  ['Call 0412 345 678 or (02) 9876 5432.', ['0412 345 678', '(02) 9876 5432']],
  ['**** *** *** is mine', ['**** *** ***']],
  ['At 10, in room 4', []],
])('keeps the numbers in "%s" whole, and all else as it was typed', (text, numbers) => {
  const fixture = TestBed.createComponent(TextWithPhoneNumbersComponent);
  fixture.componentRef.setInput('text', text);
  fixture.detectChanges();
  const element = fixture.nativeElement as HTMLElement;
  expect(element.textContent).toBe(text);
  expect([...element.querySelectorAll('.figures')].map(part => part.textContent)).toEqual(numbers);
});
