import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { environment } from '@env';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { BasePage } from './base-page';

@Component({ template: '' })
class SomePage extends BasePage {
  readonly left = vi.fn();
  readonly leaving = this.unsubscribe.subscribe({
    next: () => this.left('next'),
    complete: () => this.left('complete'),
  });
}

describe('BasePage', () => {
  const { environmentName } = environment;
  let page: SomePage;

  beforeEach(() => {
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

  const inProduction = (show: () => Promise<void>) => {
    environment.environmentName = 'production';
    return show();
  };

  it('shows the alerts that all screens share, and runs what belongs to "Ok"', async () => {
    const action = vi.fn();
    for (const [show, text] of [
      [() => page.showAlert('Notice', 'Read this', action), 'Notice | Read this | Ok'],
      [() => page.confirmAlert('Delete it?', action), 'Confirmation | Delete it? | Cancel | Ok'],
      [() => page.showErrorAlert('It failed', action), 'Error | It failed | Ok'],
      [() => page.showOkAlert('Saved', undefined, action), 'Success | Saved | Ok'],
      [() => page.showOkAlert('Sent', 'SMS', action), 'Check your mobile phone | Sent | Ok'],
      [() => inProduction(() => page.showOkAlert('Sent', 'SMS', action)), 'Success | Sent | Ok'],
    ] as const) {
      await show();
      expect(shown()).toEqual([text]);
      action.mockClear();
      await press('Ok');
      expect(action).toHaveBeenCalledTimes(1);
    }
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

  it('tells once that it was left', () => {
    page.ionViewDidLeave();
    page.ionViewDidLeave();
    expect(page.left.mock.calls).toEqual([['next'], ['complete']]);
  });
});
