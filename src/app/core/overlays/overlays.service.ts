import { inject, Service, type Type } from '@angular/core';
import type { AbstractControl } from '@angular/forms';
import type {
  ActionSheetOptions,
  AlertOptions as KitAlertOptions,
  ModalOptions as KitModalOptions,
  PopoverOptions as KitPopoverOptions,
} from '@ionic/angular';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { AlertController } from '@ionic/angular/alert-controller';
import { LoadingController } from '@ionic/angular/loading-controller';
import { ModalController } from '@ionic/angular/modal-controller';
import { PopoverController } from '@ionic/angular/popover-controller';
import { ToastController } from '@ionic/angular/toast-controller';
import { getGraphQlError, type GraphQlFailure, isRequestEnded } from '../api';
import { showFieldRefusals } from '../api/field-refusals';
import { focusedElement } from '../util/focused-element';
import { Turns } from '../util/turns';
import { type Text, toMessage } from './markup';
import type { InputsOf, ResultOf } from './own-modal';
import { PageFocus } from './page-focus.service';
import { notice } from './plain-alerts';
import { actionFailed } from './texts';

/** What the caller learns when an overlay is gone. Nothing, null and false stay different. */
export interface Dismissal<Result = unknown> {
  data?: Result;
  role?: string;
}

type Mood = 'error' | 'success' | 'question' | 'information';

export interface AlertOptions extends Omit<KitAlertOptions, 'message'> {
  message?: Text;
  /** The sign over its title, where header and buttons don't tell. */
  mood?: Mood;
  /** It belongs to no page, and waits for its answer wherever people are led meanwhile. */
  isOfNoPage?: boolean;
}

export interface Question {
  header: string;
  message: Text;
  no: string;
  yes: string;
  /** Most questions begin with their no. */
  isYesFirst?: boolean;
  /** False where a stray tap outside must not answer. */
  backdropDismiss?: boolean;
  mood?: Mood;
}

export interface ModalOptions<Dialog = unknown> extends Omit<KitModalOptions, 'component' | 'componentProps'> {
  component: Type<Dialog>;
  componentProps?: InputsOf<Dialog>;
}

export interface PopoverOptions<Dialog = unknown> extends Omit<KitPopoverOptions, 'component' | 'componentProps'> {
  component: Type<Dialog>;
  componentProps?: InputsOf<Dialog>;
}

/** A result that the caller names holds over that of the dialog's class. */
export type Ending<Result, Dialog> = [Result] extends [never] ? ResultOf<Dialog> : Result;

/** A title may say it all. */
interface TitledText {
  header: string;
  message?: Text;
}

/** Of an overlay that lies on no alert: it waits until all are read. */
export interface Patience {
  /** Asked once its turn has come. */
  isWanted: () => boolean;
}

interface KitOverlay {
  present(): Promise<void>;
  dismiss(data?: unknown, role?: string): Promise<boolean>;
  onDidDismiss<Result>(): Promise<Dismissal<Result>>;
}

/** The role of what nobody answered: the app closed it, or never opened it since it was not wanted any more. */
export const takenAway = 'taken away';

/** An overlay on the screen. */
export class OpenOverlay<Result = unknown, Element extends KitOverlay = KitOverlay> {
  /** Its result, from the moment at which it is gone. */
  closed: Promise<Dismissal<Result>>;

  constructor(readonly element: Element) {
    this.closed = element.onDidDismiss<Result>();
  }

  dismiss(data?: Result, role?: string): Promise<boolean> {
    return this.element.dismiss(data, role);
  }
}

/**
 * Every alert, modal, popover, toast and indicator of the app is opened here. Each call resolves once it is shown.
 * The app's container hides covered layers from screen readers; the kit's own mark, which goes, would hide those above.
 */
@Service()
export class OverlaysService {
  private readonly alerts = inject(AlertController);
  private readonly actionSheets = inject(ActionSheetController);
  private readonly modals = inject(ModalController);
  private readonly popovers = inject(PopoverController);
  private readonly indicators = inject(LoadingController);
  private readonly toasts = inject(ToastController);
  private readonly pageFocus = inject(PageFocus);

  /** Overlays appear one after the other, or the focus would not end up in the topmost. */
  private readonly appearances = new Turns();
  /** Each with whether it is of no page. */
  private readonly questions = new Map<OpenOverlay, boolean>();
  /** What had the focus on the page, and then in each overlay over it, when the next one appeared. */
  private openers: (HTMLElement | undefined)[] = [];
  /** Requests that fail together, as without a line, are one misfortune: nobody presses "Ok" for each. */
  private readonly beingTold = new Set<string>();

  async alert<Result = unknown>(
    { message, mood, isOfNoPage, ...options }: AlertOptions,
    patience?: Patience,
  ): Promise<OpenOverlay<Result, HTMLIonAlertElement>> {
    const alert = await this.alerts.create({
      ...options,
      message: message === undefined ? undefined : toMessage(message),
      cssClass: [mood ?? moodOf(options), options.cssClass ?? ''].flat(),
    });
    const dialog = alert.querySelector('.alert-wrapper');
    dialog?.removeAttribute('aria-modal');
    // Without a title, it is announced by what it says.
    if (dialog && !dialog.hasAttribute('aria-labelledby'))
      dialog.setAttribute('aria-labelledby', dialog.getAttribute('aria-describedby') ?? '');
    const open = await this.present<Result, HTMLIonAlertElement>(alert, patience);
    if ((options.buttons?.length ?? 0) > 1) {
      this.questions.set(open, !!isOfNoPage);
      void open.closed.then(() => this.questions.delete(open));
    }
    return open;
  }

  /** True for the button that says yes. A tap outside means no, and so does the phone's back button. */
  async ask({ no, yes, isYesFirst, ...options }: Question): Promise<boolean> {
    const buttons = [
      { text: no, role: 'cancel' },
      { text: yes, role: 'confirm' },
    ];
    if (isYesFirst) buttons.reverse();
    const alert = await this.alert({ ...options, buttons });
    return (await alert.closed).role === 'confirm';
  }

  /** The dialog's own class tells what it takes and what it ends with. */
  async modal<Result = never, Dialog = unknown>(
    options: ModalOptions<Dialog>,
    patience?: Patience,
  ): Promise<OpenOverlay<Ending<Result, Dialog>, HTMLIonModalElement>> {
    const modal = await this.modals.create(options);
    const dialog = modal.shadowRoot?.querySelector('.modal-wrapper');
    dialog?.removeAttribute('aria-modal');
    nameByHeading(modal, dialog);
    return this.present<Ending<Result, Dialog>, HTMLIonModalElement>(modal, patience);
  }

  async popover<Result = unknown, Dialog = unknown>(
    options: PopoverOptions<Dialog>,
  ): Promise<OpenOverlay<Result, HTMLIonPopoverElement>> {
    const popover = await this.popovers.create({
      ...options,
      htmlAttributes: { role: 'dialog', ...options.htmlAttributes },
    });
    nameByHeading(popover);
    return this.present<Result, HTMLIonPopoverElement>(popover);
  }

  async actionSheet<Result = unknown>(
    options: ActionSheetOptions,
  ): Promise<OpenOverlay<Result, HTMLIonActionSheetElement>> {
    return this.present<Result, HTMLIonActionSheetElement>(await this.actionSheets.create(options));
  }

  async toast(message: Text, { duration = 2000, cssClass = '', announce = false } = {}): Promise<OpenOverlay> {
    const htmlAttributes = announce ? { role: 'alert' } : undefined;
    return this.present(await this.toasts.create({ message: toMessage(message), duration, cssClass, htmlAttributes }));
  }

  async indicator(message?: Text, isWanted?: () => boolean): Promise<OpenOverlay<unknown, HTMLIonLoadingElement>> {
    const indicator = await this.indicators.create({ message: toMessage(message || 'Loading...') });
    // Among the others by order of appearance: the kit would lay it over the word about its own work.
    indicator.style.zIndex = String(20_000 + indicator.overlayIndex);
    return this.present<unknown, HTMLIonLoadingElement>(indicator, undefined, isWanted);
  }

  /**
   * Covers the screen while `work` runs, and uncovers it however `work` ends. The work doesn't wait for its cover: one that
   * comes too late would only catch the next press.
   */
  async busy<Result>(message: Text, work: () => Promise<Result>): Promise<Result> {
    let isRunning = true;
    const indicator = this.indicator(message, () => isRunning);
    try {
      return await work();
    } finally {
      isRunning = false;
      await (await indicator).dismiss();
    }
  }

  /**
   * Tells the person why something that they did has failed: in the back end's words where it marked them as fit to show,
   * in `words`, or in the app's common ones. Fields of `form` that the back end named say it themselves. Says nothing when
   * the person knows already, as after maintenance.
   */
  async tellFailure(failure: unknown, words?: Text | TitledText, form?: AbstractControl): Promise<void> {
    if (isRequestEnded(failure)) return;
    if (form && showFieldRefusals(failure, form)) return;
    const { header, message } = isTitled(words) ? words : { header: 'Error', message: words ?? usualWords(failure) };
    await this.tellOnce({ ...notice(header, message), mood: 'error' });
  }

  /** Tells of a failure after which nobody could enter the same again. Whether the person wants to try again. */
  async offerRetry(failure: unknown, message: Text = usualWords(failure)): Promise<boolean> {
    if (isRequestEnded(failure)) return false;
    return this.ask({ header: 'Error', message, no: 'Cancel', yes: 'Retry', backdropDismiss: false, mood: 'error' });
  }

  private async tellOnce(options: AlertOptions): Promise<void> {
    const words = JSON.stringify([options.header, options.message]);
    if (this.beingTold.has(words)) return;
    this.beingTold.add(words);
    try {
      const { closed } = await this.alert(options);
      void closed.then(() => this.beingTold.delete(words));
    } catch (failure) {
      this.beingTold.delete(words);
      throw failure;
    }
  }

  /** Closes the modal with this id, or the topmost. False when there is none. */
  async closeModal(data?: unknown, id?: string): Promise<boolean> {
    return this.modals.dismiss(data, undefined, id).catch(noneOpen);
  }

  async closePopover(data?: unknown): Promise<boolean> {
    return this.popovers.dismiss(data).catch(noneOpen);
  }

  async closeTopAlert(): Promise<boolean> {
    return this.alerts.dismiss().catch(noneOpen);
  }

  /**
   * Closes the overlay that a person means by "back". False when none is open; one that refuses to go counts as open, and
   * so does work that covers the page.
   */
  async closeTopOverlay(): Promise<boolean> {
    const work = (await this.indicators.getTop())?.overlayIndex ?? -1;
    const alert = await this.alerts.getTop();
    if (alert) {
      const answer = negativeAnswer(alert);
      if (answer) answer.click();
      else if (alert.backdropDismiss) await alert.dismiss(undefined, 'backdrop');
      return true;
    }
    for (const kind of [this.actionSheets, this.popovers, this.modals]) {
      const top = await kind.getTop();
      if (!top) continue;
      if (top.overlayIndex > work) await top.dismiss(undefined, 'backdrop'); // as the kit does, so that a dialog can tell it from its own buttons
      return true;
    }
    return work >= 0;
  }

  async isModalOpen(): Promise<boolean> {
    return !!(await this.modals.getTop());
  }

  /** Resolves once no alert is open. */
  async alertsRead(): Promise<void> {
    for (let top; (top = await this.alerts.getTop());) await top.onDidDismiss();
  }

  /** Toasts lie beside the page. */
  async isPageCovered(): Promise<boolean> {
    const kinds = [this.alerts, this.actionSheets, this.popovers, this.modals, this.indicators];
    const tops = await Promise.all(kinds.map(kind => kind.getTop()));
    return tops.some(top => !!top);
  }

  /**
   * Closes every modal, popover, action sheet and indicator, also those that are just appearing, and every question. An
   * alert that only tells something stays: it may say why the others had to go.
   */
  uncoverPages(areAllQuestionsOver = true): Promise<void> {
    return this.appearances.take(async () => {
      for (const kind of [this.actionSheets, this.popovers, this.modals, this.indicators]) {
        let top = await kind.getTop();
        while (await top?.dismiss(undefined, takenAway)) top = await kind.getTop();
      }
      const over = [...this.questions].filter(([, isOfNoPage]) => areAllQuestionsOver || !isOfNoPage);
      await Promise.all(over.map(([question]) => question.dismiss(undefined, takenAway)));
    });
  }

  /**
   * Takes away what lies over the pages, for one that the person wants to see now. False when something stays, since they
   * would rather keep what they have typed.
   */
  async makeRoom(): Promise<boolean> {
    if (document.querySelector('ion-modal .ng-dirty') && !(await this.askToDiscard())) return false;
    await this.uncoverPages(false);
    return !(await this.isModalOpen());
  }

  askToDiscard(): Promise<boolean> {
    const header = 'Discard unsaved changes?';
    return this.ask({ header, message: '', yes: 'Discard', no: 'Go back', isYesFirst: true });
  }

  private async present<Result, Element extends KitOverlay & HTMLElement>(
    element: Element,
    patience?: Patience,
    isWanted = patience?.isWanted,
  ): Promise<OpenOverlay<Result, Element>> {
    const overlay = new OpenOverlay<Result, Element>(element);
    const { parentElement: container } = element;
    const appear = async (): Promise<boolean> => {
      if (isWanted?.() === false) {
        element.remove();
        overlay.closed = Promise.resolve({ role: takenAway });
        return true;
      }
      if (patience && (await this.alerts.getTop())) {
        element.remove();
        return false;
      }
      container?.append(element); // the last there is the one that screen readers find
      await this.rememberOpener(overlay);
      await element.present();
      return true;
    };
    while (!(await this.appearances.take(appear))) await this.alertsRead();
    return overlay;
  }

  /**
   * The kit would give the focus back to what had it before. That may be gone, as a dialog's button or a menu's entry, or
   * covered by the next dialog: the focus belongs to what began it all, or else to the page. So the kit finds nothing.
   */
  private async rememberOpener({ closed, element }: OpenOverlay<unknown, KitOverlay & HTMLElement>): Promise<void> {
    if (element.localName === 'ion-toast') return;
    if (!(await this.isPageCovered())) this.openers = [];
    const opener = focusedElement();
    opener?.blur();
    this.openers.unshift(opener);
    void closed.then(() => this.pageFocus.give(focusedElement(), ...this.openers));
  }
}

function moodOf({ header = '', buttons = [] }: KitAlertOptions): Mood {
  if (/^invalid|error$/i.test(header)) return 'error';
  if (header === 'Success') return 'success';
  return buttons.length > 1 ? 'question' : 'information';
}

const isTitled = (words?: Text | TitledText): words is TitledText => typeof words === 'object' && 'header' in words;

function usualWords(failure: unknown): string {
  const isGraphQl = Array.isArray(failure) || !!(failure as Partial<GraphQlFailure> | undefined)?.graphQLErrors;
  return isGraphQl ? getGraphQlError(failure) : actionFailed;
}

/** What "back" answers: no, or the only thing that there is to say. */
function negativeAnswer(alert: HTMLIonAlertElement): HTMLElement | null {
  const buttons = alert.querySelectorAll<HTMLElement>('.alert-button');
  return buttons.length === 1 ? buttons[0]! : alert.querySelector<HTMLElement>('.alert-button-role-cancel');
}

/** The kit takes it for a failure when there is nothing to close. */
const noneOpen = () => false;

/** Screen readers announce a dialog by the heading that it shows. */
function nameByHeading(overlay: HTMLElement, dialog: Element | null = overlay): void {
  const name = () => {
    const heading = overlay.querySelector('ion-title:not(:has(h1)), h1, h2, h3, h4, h5')?.textContent?.trim();
    if (heading && !dialog?.hasAttribute('aria-label')) dialog?.setAttribute('aria-label', heading);
  };
  overlay.addEventListener('didPresent', name, { once: true });
}
