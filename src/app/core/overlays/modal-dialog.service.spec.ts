import { Component, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { lastValueFrom, Subject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { FeatureFlagFacade } from '../flags/feature-flag.facade';
import { AuthService } from '../session';
import { pause } from '../util/pause';
import { type DialogOptions, ModalDialogService } from './modal-dialog.service';
import { type Dismissal, OverlaysService } from './overlays.service';

@Component({ template: '{{ featureFlags()?.["chat_v2"] }}' })
class NewsComponent {
  readonly featureFlags = input<Record<string, boolean>>();
}

describe('the queue of dialogs', () => {
  const isFeatureEnabled = vi.fn();
  const isUserLoggedIn$ = new Subject<boolean>();
  let overlays: OverlaysService;
  let dialogs: ModalDialogService;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        { provide: AuthService, useValue: { isUserLoggedIn$ } },
        { provide: FeatureFlagFacade, useValue: { isFeatureEnabled } },
      ],
    });
    document.body.innerHTML = '<ion-app></ion-app>';
    overlays = TestBed.inject(OverlaysService);
    dialogs = TestBed.inject(ModalDialogService);
  });

  const shown = () =>
    [...document.querySelectorAll('ion-alert:not(.overlay-hidden), ion-modal:not(.overlay-hidden)')].map(
      ({ id }) => id,
    );
  const toShow = (...ids: string[]) => vi.waitFor(() => expect(shown()).toEqual(ids), { timeout: 15_000 });
  const add = (id: string, options: Partial<DialogOptions> = {}) => {
    const defaultValue: Dismissal = { role: 'dropped' };
    const result = lastValueFrom(dialogs.addDialogToQueue({ id, ...options } as DialogOptions), { defaultValue });
    result.catch(() => {});
    return result;
  };
  const close = (id: string) => (document.getElementById(id) as HTMLIonAlertElement).dismiss({ from: id });

  it('opens them in their order, half a second apart, and tells each caller at once', async () => {
    const results = ['one', 'two', 'three'].map(id => add(id));
    for (const [index, id] of ['one', 'two', 'three'].entries()) {
      await toShow(id);
      await close(id);
      expect((await results[index])!.data).toEqual({ from: id });
      const closed = performance.now();
      expect(shown()).toEqual([]);
      if (id === 'three') break;
      await vi.waitFor(() => expect(shown()).toHaveLength(1), { interval: 5, timeout: 5000 });
      expect(performance.now() - closed).toBeGreaterThan(450);
    }
    void add('during the pause');
    await pause(100);
    expect(shown()).toEqual([]);
    await toShow('during the pause');
  });

  it('holds one of a kind at a time, whether it waits or is open', async () => {
    const ask = (id: string) =>
      lastValueFrom(dialogs.addDialogToQueue({ id } as DialogOptions, 'reminder'), { defaultValue: {} as Dismissal });
    void add('other');
    const results = [ask('one'), ask('again, while it waits')];
    await toShow('other');
    await close('other');
    await toShow('one');
    results.push(ask('again, while it is open'));
    await close('one');
    for (const result of results) expect((await result).data).toEqual({ from: 'one' });
    expect(shown()).toEqual([]);
    void ask('as soon as it has closed');
    await toShow('as soon as it has closed');
  });

  it('goes on after one that cannot be opened, and lets others open over it', async () => {
    const log = vi.spyOn(console, 'error').mockReturnValue();
    vi.spyOn(overlays, 'alert').mockRejectedValueOnce(new Error('no'));
    await expect(add('broken')).rejects.toThrow('no');
    expect(log).toHaveBeenCalledTimes(1);
    void add('next');
    await toShow('next');
    const direct = lastValueFrom(dialogs.openDialog({ id: 'over it' }));
    await toShow('next', 'over it');
    await close('over it');
    expect((await direct).data).toEqual({ from: 'over it' });
  });

  it('lets people read what went wrong in the last one before it opens the next', async () => {
    void add('fails');
    void add('next');
    await toShow('fails');
    await overlays.alert({ id: 'why' });
    await close('fails');
    await pause(700);
    expect(shown()).toEqual(['why']);
    await close('why');
    await toShow('next');
  });

  it('lays no dialog on an alert that came while the dialog was being made ready', async () => {
    let answer!: (flags: object) => void;
    isFeatureEnabled.mockReturnValueOnce(new Promise(done => (answer = done)));
    const componentProps = { resolveFeatureFlags: { featureKeys: ['chat_v2'] } };
    void add('news', { component: NewsComponent, componentProps });
    await overlays.alert({ id: 'try again?' });
    answer({ chat_v2: true });
    await pause(200);
    expect(shown()).toEqual(['try again?']);
    expect(document.querySelector('ion-app')!.lastElementChild!.id).toBe('try again?'); // for screen readers
    await close('try again?');
    await toShow('news');
  });

  it('drops what belongs to a page that was left, and gives no answer for the person', async () => {
    let isOnTop = true;
    const defaultValue: Dismissal = { role: 'nobody answered' };
    const ask = (id: string) =>
      lastValueFrom(
        dialogs.addDialogToQueue({ id } as DialogOptions, undefined, () => isOnTop),
        { defaultValue },
      );
    const results = [ask('one'), ask('two')];
    await toShow('one');
    isOnTop = false;
    await close('one');
    void add('of no page');
    await toShow('of no page');
    expect((await results[0])!.data).toEqual({ from: 'one' });
    expect(await results[1]).toEqual(defaultValue);
  });

  it('drops what has not been opened; whoever waited for it hears that nothing comes', async () => {
    const open = add('open', { component: NewsComponent });
    const waiting = add('waiting');
    await toShow('open');
    dialogs.emptyDialogQueue();
    expect([(await open).role, (await waiting).role]).toEqual(['dropped', 'dropped']);
    void add('later');
    await toShow('open', 'later');
    await dialogs.dismissAll();
    await toShow();
  });

  it('hands a modal the flags that it asks for, and doesn’t open it for the next person', async () => {
    const componentProps = { resolveFeatureFlags: { featureKeys: ['chat_v2'], attributes: { a: 'b' } } };
    isFeatureEnabled.mockResolvedValueOnce({ chat_v2: false });
    void add('news', { component: NewsComponent, componentProps });
    await toShow('news');
    expect(isFeatureEnabled).toHaveBeenCalledWith(['chat_v2'], { a: 'b' });
    expect(document.getElementById('news')!.textContent).toBe('false');
    isUserLoggedIn$.next(true);
    isUserLoggedIn$.next(false);
    await toShow();

    let answer!: (flags: object) => void;
    isFeatureEnabled.mockReturnValue(new Promise(done => (answer = done)));
    void add('for the last person', { component: NewsComponent, componentProps });
    dialogs.openDialog({ component: NewsComponent, componentProps });
    await vi.waitFor(() => expect(isFeatureEnabled).toHaveBeenCalledTimes(3));
    isUserLoggedIn$.next(true);
    isUserLoggedIn$.next(false);
    answer({ chat_v2: true });
    await pause(50);
    expect(shown()).toEqual([]);
  });
});
