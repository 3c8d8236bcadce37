/*
 * Exercises OverlaysService with Ionic's own overlay controllers, so what gets checked is the real
 * elements that end up under `ion-app`. Just the platform's back button, the navigation and the
 * browser history are played by mocks. A test opens overlays through the service, closes them by a
 * click, by a service call or by `press`, and then compares `open()`, the `closed` result or the
 * focus. `press` stands for the phone's back button and has a value only after
 * PlatformBackButtonService was injected and has subscribed. Mocks and page are shared by the
 * tests, so both are reset before each one.
 */
import { Location } from '@angular/common';
import { HttpErrorResponse } from '@angular/common/http';
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, FormGroup } from '@angular/forms';
import { NavController } from '@ionic/angular/nav-controller';
import { Platform } from '@ionic/angular/platform';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { RequestEndedError } from '../api';
import { refusalOf } from '../api/field-refusals';
import { markup } from './markup';
import { type AlertOptions, OverlaysService } from './overlays.service';
import { PlatformBackButtonService } from './platform-back-button.service';
import { actionFailed } from './texts';

@Component({ template: '<h1>Your list</h1>' })
class ListComponent {}

const component = ListComponent;
/**
 * Parsed as HTML this would become an `img` element; drawn as text it stays these very characters.
 * The first test tells the two apart by looking for an `img`.
 */
const attack = '<img src=x onerror=alert(1)>';

describe('overlays', () => {
  let overlays: OverlaysService;
  // Set by the mock below to the handler that subscribed last. `goOn` is what the handler may call
  // to pass the press on.
  let press: (goOn?: () => void) => Promise<void>;
  const unsubscribe = vi.fn();
  const subscribeWithPriority = vi.fn((_priority: number, handle: typeof press) => {
    press = handle;
    return { unsubscribe };
  });
  const navigateBack = vi.fn();
  const back = vi.fn();

  beforeEach(() => {
    // The mocks are made once for the whole suite, so without this the exact call counts below
    // would include earlier tests.
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: Platform, useValue: { backButton: { subscribeWithPriority } } },
        { provide: NavController, useValue: { navigateBack } },
        { provide: Location, useValue: { back } },
      ],
    });
    // Overlays that a test left open go with the old body. Otherwise `open()` would list them, and
    // the kit could find them as its topmost.
    document.body.innerHTML = '<ion-app></ion-app>';
    overlays = TestBed.inject(OverlaysService);
  });
  afterEach(() => vi.restoreAllMocks());

  // Names in document order, with `ION-` cut off: `ION-ACTION-SHEET` becomes `action-sheet`. The
  // service appends an element again when its turn comes, so the last name is the overlay that
  // appeared last.
  const open = () => [...document.querySelectorAll('ion-app > *')].map(({ tagName }) => tagName.slice(4).toLowerCase());

  it('draw outside texts as they are, and only the app’s constants as markup', async () => {
    const { element: alert } = await overlays.alert({ header: attack, message: `${attack}\nfrom Mara` });
    // The `b` is written in the template and becomes an element, while the inserted value must
    // come out as text inside it.
    const { element: other } = await overlays.alert({ message: markup`<b>${attack}</b>` });
    const { element: indicator } = await overlays.indicator(attack);
    await overlays.toast(attack);
    // The toast draws its message in its shadow root, which a query on the document doesn't enter,
    // so it needs a search of its own.
    const toast = document.querySelector('ion-toast')!.shadowRoot!;
    expect([document.querySelector('ion-app img'), toast.querySelector('img')]).toEqual([null, null]);
    expect(toast.querySelector('.toast-message')!.textContent).toBe(attack);
    expect(alert.querySelector('.alert-message')!.textContent).toBe(`${attack}\nfrom Mara`);
    expect(other.querySelector('.alert-message b')!.textContent).toBe(attack);
    expect(indicator.querySelector('.loading-content')!.textContent).toBe(attack);
  });

  it('have a name for screen readers and a sign of their mood, with or without a title', async () => {
    const shown = async (options: AlertOptions) => {
      const { element } = await overlays.alert(options);
      // The prefix match accepts both `alert` and `alertdialog` as the role. The attribute holds
      // the id of the element whose text is then read as the name.
      const name = element.querySelector('[role^=alert]')!.getAttribute('aria-labelledby')!;
      const mood = ['error', 'question', 'information'].find(mood => element.classList.contains(mood));
      return [element.querySelector(`#${name}`)!.textContent, mood];
    };
    const buttons = ['No', 'Yes'];
    expect(await shown({ header: 'Login Error', message: 'Try again' })).toEqual(['Login Error', 'error']);
    // Without a header the service points the name at the message, and two buttons make it a
    // question. The line before gets its mood from a header that ends in "Error"; the next one has
    // no buttons and would be `information` if `mood` didn't decide.
    expect(await shown({ message: 'Open it?', buttons })).toEqual(['Open it?', 'question']);
    expect(await shown({ message: 'It is gone', mood: 'error' })).toEqual(['It is gone', 'error']);
  });

  it('ask with the buttons in the order that the question wants, and take the same one for its yes', async () => {
    const words = { header: 'Logout', message: '', yes: 'Yes', no: 'No' };
    for (const [isYesFirst, order] of [
      [false, ['No', 'Yes']],
      [true, ['Yes', 'No']],
    ] as const) {
      // Both buttons are pressed for both orders, four rounds in all. An answer taken from the
      // button's position instead of its role would fail in one of the orders.
      for (const pressed of order) {
        const answer = overlays.ask({ ...words, isYesFirst });
        // `ask` resolves only with the answer, so the test can't await it before pressing and has
        // to watch for the alert instead.
        await vi.waitFor(() => expect(open()).toEqual(['alert']));
        const buttons = [...document.querySelectorAll<HTMLElement>('.alert-button')];
        expect(buttons.map(({ textContent }) => textContent)).toEqual(order);
        buttons[order.findIndex(text => text === pressed)]!.click();
        expect(await answer).toBe(pressed === 'Yes');
      }
    }
  });

  it('take a tap outside for a no, unless it might undo what nobody can enter again', async () => {
    // Called right after the question is asked, while that is still being created, so the listener
    // is there before the event fires. `once` keeps it from hearing the second alert.
    const appeared = () => new Promise(resolve => addEventListener('ionAlertDidPresent', resolve, { once: true }));
    const tapOutside = () => document.querySelector<HTMLElement>('ion-alert ion-backdrop')!.click();
    const answer = overlays.ask({ header: 'Logout', message: '', yes: 'Yes', no: 'No' });
    await appeared();
    tapOutside();
    expect(await answer).toBe(false);
    const again = overlays.offerRetry([]);
    await appeared();
    // `offerRetry` turns `backdropDismiss` off, so this tap must change nothing. The next line
    // presses the second button, "Retry"; had the tap closed the alert, there would be no button
    // left to press.
    tapOutside();
    document.querySelectorAll<HTMLElement>('.alert-button')[1]!.click();
    expect(await again).toBe(true);
  });

  it('tell how they were closed: nothing, null and false are three answers', async () => {
    // `toBe` keeps undefined, null and false apart, so a default or a truthiness check on the way
    // from `closeModal` to `closed` would show here.
    for (const data of [undefined, null, false, { id: 1 }]) {
      const modal = await overlays.modal({ component });
      expect(modal.element.shadowRoot!.querySelector('.modal-wrapper')!.hasAttribute('aria-modal')).toBe(false);
      expect(await overlays.closeModal(data)).toBe(true);
      expect((await modal.closed).data).toBe(data);
    }
  });

  it('close by their id, whatever lies on top; there may be none', async () => {
    // The kit rejects when there is nothing to close, and the service turns that into false.
    expect([await overlays.closeModal(), await overlays.closePopover(), await overlays.closeTopAlert()]).toEqual([
      false,
      false,
      false,
    ]);
    await overlays.modal({ component, id: 'below' });
    const top = await overlays.modal({ component, id: 'top' });
    // The awaits in the array run one after the other: the first call closes the lower modal, the
    // second finds no such id any more and must not fall back to the topmost.
    expect([await overlays.closeModal(1, 'below'), await overlays.closeModal(1, 'below')]).toEqual([true, false]);
    expect([...document.querySelectorAll('ion-modal')]).toEqual([top.element]);
  });

  it('are what the phone’s back button closes first, from the alert down to the modal', async () => {
    const service = TestBed.inject(PlatformBackButtonService);
    service.addForcedRedirection('tabs/jobs/consumer');
    expect(subscribeWithPriority).toHaveBeenCalledWith(9999, expect.anything());
    const alert = await overlays.alert({ message: 'Sure?' });
    await overlays.actionSheet({ buttons: [] });
    await overlays.popover({ component });
    const modal = await overlays.modal({ component, canDismiss: false });
    // Each entry is what remains after one press. The alert goes first although it was opened
    // first, because the order follows the kind. The last two are equal since the modal refuses to
    // go.
    for (const left of [['action-sheet', 'popover', 'modal'], ['popover', 'modal'], ['modal'], ['modal']]) {
      await press();
      expect(open()).toEqual(left);
    }
    expect((await alert.closed).data).toBeUndefined();
    expect(navigateBack).not.toHaveBeenCalled(); // the modal doesn't go, so nothing moves below it

    modal.element.canDismiss = true;
    await press();
    const work = await overlays.indicator('Saving...');
    // Work that covers the page can't be closed by the button but still counts as open, so the
    // press ends there.
    await press();
    expect(navigateBack).not.toHaveBeenCalled();
    await work.dismiss();
    await press();
    expect(navigateBack.mock.calls).toEqual([['tabs/jobs/consumer']]);
    // Without a route the next press goes through `Location.back` instead of the forced one.
    service.addForcedRedirection();
    expect(unsubscribe).toHaveBeenCalledTimes(1);
    await press();
    expect(back).toHaveBeenCalledTimes(1);
    service.removeForcedRedirection();
    // The second removal finds nothing more to drop, or has at least to leave the count at two.
    service.removeForcedRedirection();
    expect(unsubscribe).toHaveBeenCalledTimes(2);
  });

  it('keep the page below them when the phone’s back button can’t close them', async () => {
    TestBed.inject(PlatformBackButtonService);
    const goBack = vi.fn();
    // Neither offers a way out: the indicator is running work, and the alert has no button and
    // ignores the backdrop. `closeTopOverlay` still returns true, which keeps the press from
    // reaching `goBack`.
    for (const cover of [await overlays.indicator('Saving...'), await overlays.alert({ backdropDismiss: false })]) {
      await press(goBack);
      expect(goBack).not.toHaveBeenCalled();
      await cover.dismiss();
    }
    await press(goBack);
    expect(goBack).toHaveBeenCalledTimes(1);
  });

  it('answer the phone’s back button with their no, or with the only word that there is', async () => {
    TestBed.inject(PlatformBackButtonService);
    const read = vi.fn();
    const buttons = [{ text: 'Keep', role: 'cancel' }, 'Delete'];
    // `backdropDismiss: false` doesn't hold the press up here, since the button with the role
    // `cancel` is clicked. The alert below has a single button without a role, which is clicked
    // for being the only one, so its handler runs.
    const asked = await overlays.alert({ header: 'Delete it?', buttons, backdropDismiss: false });
    await press();
    expect((await asked.closed).role).toBe('cancel');
    const told = await overlays.alert({ buttons: [{ text: 'Ok', handler: read }], backdropDismiss: false });
    await press();
    await told.closed;
    expect(read).toHaveBeenCalledOnce();
  });

  it('gone, the phone’s back button presses the way back that is in sight', async () => {
    TestBed.inject(PlatformBackButtonService);
    const page = (label: string) =>
      `<ion-header><ion-buttons slot="start"><ion-button aria-label="${label}"></ion-button></ion-buttons></ion-header>`;
    document.body.insertAdjacentHTML(
      'beforeend',
      `<ion-router-outlet>${page('below')}${page('top')}</ion-router-outlet>`,
    );
    const [below, top] = document.querySelectorAll<HTMLElement>('ion-router-outlet ion-button');
    // Gives the upper button one rectangle, as if it were drawn; the lower one keeps what the
    // test's DOM reports.
    top!.getClientRects = () => [{}] as unknown as DOMRectList;
    const [pressedBelow, pressed, goBack] = [vi.fn(), vi.fn(), vi.fn()];
    below!.onclick = pressedBelow;
    top!.onclick = pressed;
    await press(goBack);
    expect([pressed.mock.calls.length, pressedBelow.mock.calls.length, goBack.mock.calls.length]).toEqual([1, 0, 0]);
  });

  it('give the focus back to what began the work, also after a word about its result', async () => {
    document.querySelector('ion-app')!.innerHTML = '<ion-router-outlet><button>Save</button></ion-router-outlet>';
    const button = document.querySelector('button')!;
    button.focus();
    const alert = await overlays.busy('Saving...', async () => {
      const told = await overlays.alert({ message: 'Not saved', buttons: ['Ok'] });
      const [word, cover] = ['alert', 'loading'].map(kind => document.querySelector<HTMLElement>('ion-' + kind)!);
      // The indicator is created first and gets its layer from its `overlayIndex`, so the word
      // that the work opens later must come out higher.
      expect(Number(word!.style.zIndex)).toBeGreaterThan(Number(cover!.style.zIndex));
      return told;
    });
    // `busy` has taken its cover away by now, but the alert is still open, so the focus must not
    // be back on the page yet.
    expect(document.activeElement).not.toBe(button);
    await alert.dismiss();
    // The focus is handed back in a step that follows `closed`, which may come after `dismiss` has
    // resolved.
    await vi.waitFor(() => expect(document.activeElement).toBe(button));
  });

  it('uncover the screen before the work ends, when it is for somebody else by then', async () => {
    let answer!: (text: string) => void;
    // Keeps the resolver, so the test decides when the work ends: here long after its cover has
    // gone.
    const work = overlays.busy('Uploading...', () => new Promise(done => (answer = done)));
    await vi.waitFor(() => expect(open()).toEqual(['loading']));
    const question = await overlays.alert({ header: 'Archive chat?', buttons: ['Cancel', 'Archive'] });
    // One button makes this a plain notice, which `uncoverPages` leaves. The alert above has two,
    // so it is recorded as a question and closed.
    const word = await overlays.alert({ header: 'You were signed out', buttons: ['Ok'] });
    await overlays.uncoverPages();
    await question.closed;
    expect(open()).toEqual(['alert']);
    await word.dismiss();
    answer('late');
    expect(await work).toBe('late');
  });

  it('cover the screen as long as work takes, and not a moment longer', async () => {
    const fail = () => Promise.reject(new Error('offline'));
    const covered = vi.fn();
    document.addEventListener('ionLoadingWillPresent', covered);
    expect(await overlays.busy('Saving...', async () => 'saved')).toBe('saved');
    // The work is over before the indicator's turn comes, so `isWanted` answers false and the
    // element is removed without being presented.
    expect(covered).not.toHaveBeenCalled(); // there was nothing left to wait for
    await expect(overlays.busy('Saving...', fail)).rejects.toThrow('offline');
    expect(open()).toEqual([]);
  });

  describe('tell a failure', () => {
    const shown = { message: 'Too late for that session', extensions: { display_message: true } };
    const hidden = { message: 'nil:NilClass' };

    // Name, failure and expected text; undefined means that no alert may open. An array or an
    // object with `graphQLErrors` takes its words from the GraphQL errors, anything else gets
    // `actionFailed`.
    it.each([
      ['a query with words to show', [hidden, shown], shown.message],
      ['a change with words to show', { graphQLErrors: [shown] }, shown.message],
      ['a change without', { graphQLErrors: [hidden] }, 'An error occurred.'],
      ['a REST request', new HttpErrorResponse({ status: 500 }), actionFailed],
      ['a bug', new TypeError('x is undefined'), actionFailed],
      ['a request that was ended', new RequestEndedError(), undefined],
      ['a change that was ended', { graphQLErrors: [], requestEnded: true }, undefined],
    ])('of %s', async (_, failure, text) => {
      vi.spyOn(console, 'error').mockReturnValue();
      await overlays.tellFailure(failure);
      expect(document.querySelector('.alert-message')?.textContent).toBe(text);
    });

    it('once for all requests that fail together', async () => {
      const down = () => overlays.tellFailure([hidden]);
      // Two of the three have the same header and message, so they share one alert, and the third
      // opens its own: two in all. The words are noted before the first await, which is why even
      // simultaneous calls see each other.
      await Promise.all([down(), down(), overlays.tellFailure([shown])]);
      expect(open()).toEqual(['alert', 'alert']);
      await overlays.closeTopAlert();
      await overlays.closeTopAlert();
      // Closing an alert frees its words, so the same failure is told again.
      await down();
      expect(open()).toEqual(['alert']);
    });

    it('at the field that the back end named, and in an alert where there is none', async () => {
      const form = new FormGroup({ email: new FormControl('ada@example.com') });
      const refuse = (field: string) => ({ message: 'No', extensions: { validation: { [field]: ['is taken'] } } });
      // The form has an `email` control, so the refusal is shown there and no alert opens. A new
      // value then clears it and the form is valid again.
      await overlays.tellFailure([refuse('email')], undefined, form);
      expect([open(), refusalOf(form.controls.email)]).toEqual([[], 'is taken']);
      form.controls.email.setValue('ada.l@example.com');
      expect(form.valid).toBe(true);

      // No control is called `suburb`, so the failure falls through to an alert, with the caller's
      // words in place of the error's "No".
      await overlays.tellFailure([refuse('suburb')], 'Choose another suburb', form);
      expect(document.querySelector('.alert-message')!.textContent).toBe('Choose another suburb');
    });
  });
});
