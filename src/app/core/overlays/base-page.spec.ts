import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { environment } from '@env';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { provideControlKit } from '../start/kit.providers';
import { BasePage } from './base-page';
import type { OpenOverlay } from './overlays.service';

@Component({ template: '' })
class SomePage extends BasePage {
  readonly left = vi.fn();
  readonly leaving = this.unsubscribe.subscribe({
    next: () => this.left('next'),
    complete: () => this.left('complete'),
  });

  get indicator(): Promise<OpenOverlay> | undefined {
    return this.loading;
  }
}

describe('BasePage', () => {
  const { environmentName } = environment;
  let page: SomePage;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideControlKit()] });
    document.body.innerHTML = '<ion-app></ion-app>';
    page = TestBed.createComponent(SomePage).componentInstance;
  });
  afterEach(() => {
    environment.environmentName = environmentName;
  });

  const shown = () =>
    [...document.querySelectorAll<HTMLIonAlertElement>('ion-alert:not(.overlay-hidden)')].map(alert => {
      const buttons = [...alert.querySelectorAll('button')].map(({ textContent }) => textContent);
      return [alert.header, alert.querySelector('.alert-message')!.textContent, ...buttons].join(' | ');
    });
  const press = async (name: string) => {
    const buttons = [...document.querySelectorAll('ion-alert button')] as HTMLElement[];
    buttons.find(({ textContent }) => textContent === name)!.click();
    await vi.waitFor(() => expect(shown()).toEqual([]));
  };

  it('shows the alerts that all screens share, and runs what belongs to "Ok"', async () => {
    const action = vi.fn();
    for (const [show, text] of [
      [() => page.showAlert('Notice', 'Read this', action), 'Notice | Read this | Ok'],
      [() => page.confirmAlert('Delete it?', action), 'Confirmation | Delete it? | Cancel | Ok'],
      [() => page.showErrorAlert('It failed', action), 'Error | It failed | Ok'],
      [() => page.showOkAlert('Saved', undefined, action), 'Success | Saved | Ok'],
      [() => page.showOkAlert('Sent', 'SMS', action), 'Check your mobile phone | Sent | Ok'],
    ] as const) {
      await show();
      expect(shown()).toEqual([text]);
      action.mockClear();
      await press('Ok');
      expect(action).toHaveBeenCalledTimes(1);
    }
    environment.environmentName = 'production';
    expect((await page.okAlert('Sent', 'SMS')).header).toBe('Success');
    await page.errorAlert('Made, but not shown');
    expect(shown()).toEqual([]);
  });

  it('asks with other buttons, and insists on an answer only when told to', async () => {
    const action = vi.fn();
    for (const [flag, canTapAway] of [
      [undefined, true],
      [null, true],
      [false, false],
    ] as const) {
      await page.confirmAlert('Leave?', action, ['Stay', 'Ok'], 'Unsaved changes', flag);
      expect(shown()).toEqual(['Unsaved changes | Leave? | Stay | Ok']);
      expect(document.querySelector<HTMLIonAlertElement>('ion-alert')!.backdropDismiss).toBe(canTapAway);
      await press('Ok');
    }
    expect(action).not.toHaveBeenCalled();
  });

  it('never leaves an indicator behind', async () => {
    await page.hideLoading();
    const shown = page.showLoading();
    await page.hideLoading(); // before it was there to see
    await shown;
    expect(document.querySelector('ion-loading')).toBeNull();

    await Promise.all([page.showLoading(), page.showLoading('Saving...')]);
    const { element } = (await page.indicator) as OpenOverlay<unknown, HTMLIonLoadingElement>;
    expect([...document.querySelectorAll('ion-loading')]).toEqual([element]);
    expect(element.message).toBe('Saving...');
    await page.hideLoading();
    expect(document.querySelector('ion-loading')).toBeNull();
  });

  it('tells once that it was left', () => {
    page.ionViewDidLeave();
    page.ionViewDidLeave();
    expect(page.left.mock.calls).toEqual([['next'], ['complete']]);
  });

  it('adds controls to a group that may be there already, and leaves alone those that are', () => {
    const form = new FormGroup<Record<string, FormGroup>>({});
    page.addFormGroupControls(form, 'address', { street: ['', Validators.required], note: [] });
    expect([form.value, form.valid]).toEqual([{ address: { street: '', note: null } }, false]);
    const street = form.get('address.street') as FormControl;
    page.addFormGroupControls(form, 'address', { street: ['other'], suburb: ['Glebe'] });
    expect(form.value).toEqual({ address: { street: '', note: null, suburb: 'Glebe' } });
    expect(form.get('address.street')).toBe(street);
  });
});
