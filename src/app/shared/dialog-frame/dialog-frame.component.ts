import {
  afterNextRender,
  booleanAttribute,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ModalBackComponent } from '../modal-back/modal-back.component';

/**
 * The frame of a dialog that fills the screen. One with a title leads back from there; one without begins with a heading
 * of its own and has a cross. What has the slot "start" or "end" stands in the header, what is marked with `below` under
 * it, and what carries the class `buttons` in the footer.
 */
@Component({
  selector: 'app-dialog-frame',
  imports: [IonButtons, IonContent, IonFooter, IonHeader, IonProgressBar, IonTitle, IonToolbar, ModalBackComponent],
  template: `
    <ion-header [class.ion-no-border]="!title()" [attr.aria-description]="description()">
      <ion-toolbar [color]="color()">
        @if (exit() === 'back') {
          <ion-buttons slot="start"><app-modal-back [leave]="leave()" /></ion-buttons>
        }
        <ng-content select="[slot=start]" />
        @if (title(); as text) {
          <ion-title
            ><h1>{{ text }}</h1>
            @if (subtitle(); as text) {
              <small aria-live="polite">{{ text }}</small>
            }
          </ion-title>
        }
        <ng-content select="[slot=end]" />
        @if (exit() === 'close') {
          <ion-buttons slot="end"
            ><app-modal-back icon="zv-close" [ariaLabel]="crossLabel()" [leave]="leave()"
          /></ion-buttons>
        }
        @if (isLoading()) {
          <ion-progress-bar type="indeterminate" aria-label="Loading" />
        }
      </ion-toolbar>
      <ng-content select="[below]" />
    </ion-header>
    <ion-content [class.ion-padding]="!isEdgeToEdge()" [color]="contentColor() ?? color()">
      <ng-content select="ion-refresher" />
      <!-- Focusable, so that it scrolls by keyboard. -->
      <div role="group" aria-label="Content" tabindex="0"><ng-content /></div>
    </ion-content>
    <ion-footer><ng-content select=".buttons" /></ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
    ion-footer:empty {
      display: none;
    }
  `,
})
export class DialogFrameComponent {
  readonly title = input<string>();
  readonly subtitle = input<string | null>();
  /** What screen readers say of the header. */
  readonly description = input<string>();
  readonly color = input('white-0');
  /** Where the header has another. */
  readonly contentColor = input<string>();
  readonly isEdgeToEdge = input(false, { transform: booleanAttribute });
  readonly isLoading = input(false, { transform: booleanAttribute });
  /** An arrow, a cross, or "none" where only the buttons end it. */
  readonly wayOut = input<'back' | 'close' | 'none'>();
  readonly crossLabel = input('close');
  /** What the way out does in place of closing the dialog. The phone's back button and Escape do the same. */
  readonly leave = input<() => unknown>();

  private readonly content = viewChild.required(IonContent);
  protected readonly exit = computed(() => this.wayOut() ?? (this.title() ? 'back' : 'close'));

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    afterNextRender(() => {
      const modal = nativeElement.closest('ion-modal');
      if (!modal || modal.canDismiss === false) return;
      modal.canDismiss = async (_, role) => {
        const leave = this.leave();
        if (role !== 'backdrop' || !leave) return true;
        void leave();
        return false;
      };
    });
  }

  scrollToTop(): void {
    void this.content().scrollToTop();
  }
}
