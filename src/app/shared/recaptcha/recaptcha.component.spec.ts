import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { environment } from '@env';
import { afterEach, expect, it, vi } from 'vitest';
import { RecaptchaComponent } from './recaptcha.component';

@Component({
  imports: [ReactiveFormsModule, RecaptchaComponent],
  template: '<app-recaptcha [formControl]="response" />',
})
class FormComponent {
  readonly response = new FormControl('', Validators.required);
}

async function open() {
  const fixture = TestBed.createComponent(FormComponent);
  await fixture.whenStable();
  const script = document.head.querySelector<HTMLScriptElement>('script[src*=recaptcha]')!;
  return { fixture, script, control: fixture.componentInstance.response };
}

afterEach(() => (globalThis.grecaptcha = undefined));

it('says when the check cannot be loaded, asks anew for the next form, and keeps a response until it expires', async () => {
  const offline = await open();
  offline.script.dispatchEvent(new Event('error'));
  await vi.waitFor(() => expect(offline.fixture.nativeElement.textContent).toContain("can't be loaded"));

  const { script, control } = await open();
  expect(script).not.toBe(offline.script);
  const render = vi.fn();
  globalThis.grecaptcha = { ready: callback => callback(), render };
  script.dispatchEvent(new Event('load'));
  await vi.waitFor(() => expect(render).toHaveBeenCalledOnce());
  const [, settings] = render.mock.lastCall!;
  expect(settings.sitekey).toBe(environment.recaptchaKey);
  settings.callback('response');
  expect([control.value, control.valid]).toEqual(['response', true]);
  settings['expired-callback']();
  expect([control.valid, control.showError()]).toEqual([false, true]);
});
