import { Service } from '@angular/core';
import { focusedElement } from '../util/focused-element';

/** The focus would open the phone's keyboard. */
const typing = 'input:not([readonly]), textarea';
/**
 * The steps of a wizard share their title: what they ask says more, but not a note above it. A page without a header begins
 * with its content.
 */
const headings = [
  'app-step-frame ion-content :is(h2, label.h2):not(zelvo-banner *)',
  'h1',
  'ion-content:first-child h2',
];

/**
 * What led to another page or a dialog is often gone with it: screen readers would have nothing to say, and keyboards begin
 * anew. A page begins with its heading; one that is returned to goes on where it was left.
 */
@Service()
export class PageFocus {
  private readonly places = new WeakMap<Element, HTMLElement>();
  private page: Element = document.body;
  private given: Element | null = null;

  /** The heading may come late, and what was returned to may go, as the row of what has just been answered. */
  private readonly watch = new MutationObserver(() => {
    const { activeElement } = document;
    const hasMovedOn = this.page.contains(activeElement) ? activeElement !== this.given : this.given?.isConnected;
    if (hasMovedOn) this.watch.disconnect();
    else if (!this.given?.isConnected) this.give();
  });

  follow(): void {
    this.on('ionViewWillLeave', page => {
      const focused = focusedElement();
      if (page.contains(document.activeElement) && !focused?.matches(typing)) this.places.set(page, focused!);
      else this.places.delete(page);
    });
    this.on('ionViewDidEnter', page => {
      this.page = page;
      this.give(page.contains(document.activeElement) ? focusedElement() : undefined);
    });
  }

  /** To the first of these that can take it, else to where the page was left, or to its heading. */
  give(...places: (HTMLElement | undefined)[]): void {
    const isTaken =
      [...places, this.places.get(this.page)].some(place => place && takesFocus(place)) || this.giveToHeading();
    this.given = isTaken ? document.activeElement : null;
    if (this.page.contains(this.given)) this.places.delete(this.page);
    this.watch.disconnect();
    this.watch.observe(this.page, { childList: true, subtree: true });
  }

  private giveToHeading(): boolean {
    return headings
      .flatMap(heading => [...this.page.querySelectorAll<HTMLElement>(heading)])
      .some(heading => {
        heading.tabIndex = -1;
        heading.style.outline = 'none';
        return takesFocus(heading);
      });
  }

  private on(change: string, take: (page: Element) => void): void {
    const listen = ({ target }: Event) =>
      (target as Element).matches('ion-router-outlet > *') && take(target as Element);
    document.addEventListener(change, listen, { capture: true });
  }
}

/** Not when it is gone, hidden, disabled, or covered: a dialog that lies over it would give the focus to its own last button. */
function takesFocus(element: HTMLElement): boolean {
  if (!isOnTop(element)) return false;
  element.focus({ preventScroll: true });
  return focusedElement() === element;
}

function isOnTop(element: Element): boolean {
  const root = element.getRootNode();
  if (root instanceof ShadowRoot) return isOnTop(root.host);
  const layers = document.querySelectorAll('ion-app > :not(ion-toast, .overlay-hidden)');
  return !!layers[layers.length - 1]?.contains(element);
}
