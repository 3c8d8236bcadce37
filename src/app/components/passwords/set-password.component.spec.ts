import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { type PasswordStrength, ServicesProvider } from '@core/rest/services-provider';
import { NEVER, type Observable, of, throwError } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { SetPasswordComponent } from './set-password.component';

@Component({
  imports: [ReactiveFormsModule, SetPasswordComponent],
  template: `
    <form [formGroup]="form">
      <app-set-password
        [enforceStrength]="enforceStrength()"
        [requiredIfNonEmpty]="isOptional()"
        [withConfirmation]="isOptional()"
      />
    </form>
  `,
})
class HostComponent {
  readonly form = new FormGroup({});
  readonly enforceStrength = signal(true);
  readonly isOptional = signal(false);
}

const weak = 'Please choose a stronger password. Try a mix of letters, numbers and symbols';
const unreadable = throwError(() => new TypeError('no data'));

describe('SetPasswordComponent', () => {
  const checkPasswordStrength = vi.fn<(password: string) => Observable<PasswordStrength>>();

  beforeEach(() => {
    vi.useFakeTimers();
    checkPasswordStrength.mockReset().mockReturnValue(of({ category: 'strong', percentage: 90 }));
    TestBed.configureTestingModule({
      providers: [{ provide: ServicesProvider, useValue: { checkPasswordStrength } }],
    });
  });
  afterEach(() => vi.useRealTimers());

  function show({ enforceStrength = true, isOptional = false }) {
    const fixture = TestBed.createComponent(HostComponent);
    fixture.componentInstance.enforceStrength.set(enforceStrength);
    fixture.componentInstance.isOptional.set(isOptional);
    fixture.detectChanges();
    const { form } = fixture.componentInstance;
    return {
      form,
      type: async (name: string, text: string, ms = 500) => {
        const control = form.get(name)!;
        control.setValue(text);
        control.markAsDirty();
        await vi.advanceTimersByTimeAsync(ms);
        fixture.detectChanges();
      },
      texts: (kind: string) =>
        [...(fixture.nativeElement as HTMLElement).querySelectorAll(`.${kind} p`)].map(text => text.textContent),
    };
  }

  it.each([
    ['a good password', true, of({}), [], []],
    ['a weak password that is refused', true, of({ msg: weak }), [`${weak}.`], []],
    ['a weak password that is only remarked on', false, of({ msg: weak }), [], [`${weak}.`]],
    ['a password that is refused in any case', false, of({ msg: 'Too common' }), ['Too common.'], []],
    ['an unreadable answer', false, unreadable, ['Something went wrong. Please try again later.'], []],
  ])('%s', async (_, enforceStrength, answer, warnings, remarks) => {
    checkPasswordStrength.mockReturnValue(answer);
    const { form, type, texts } = show({ enforceStrength });
    form.markAllAsTouched();
    await type('password', 'Secret-1');
    expect(form.valid).toBe(!warnings.length);
    expect([texts('warn'), texts('info')]).toEqual([warnings, remarks]);
  });

  it('asks once for each pause in typing, and drops the answer for an older text', async () => {
    const { form, type } = show({});
    checkPasswordStrength.mockReturnValueOnce(NEVER);
    await type('password', 'S', 300);
    await type('password', 'Se', 600);
    expect(form.pending).toBe(true);
    await type('password', 'Sec');
    expect(checkPasswordStrength.mock.calls).toEqual([['Se'], ['Sec']]);
    expect(form.valid).toBe(true);
    await type('password', '');
    expect(checkPasswordStrength).toHaveBeenCalledTimes(2);
    expect(form.get('password')!.errors).toEqual({ required: true });
    await type('password', ' '.repeat(8));
    expect(checkPasswordStrength).toHaveBeenCalledTimes(2);
  });

  it('leaves an optional password alone until something is typed', async () => {
    const { form, type } = show({ isOptional: true });
    expect(form.valid).toBe(true);
    await type('confirmPassword', 'x');
    expect(form.get('password')!.errors).toEqual({ required: true });
    expect(form.errors).toEqual({ passwordMismatch: true });
    await type('password', 'x');
    expect(form.valid).toBe(true);
    await type('password', '');
    await type('confirmPassword', '');
    expect(form.valid).toBe(true);
  });
});
