import { booleanAttribute, Component, input } from '@angular/core';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '../button/button.component';

/**
 * The header of a page: the way back, its name, and what has the slot "end" beside them. A toolbar of tabs and whatever
 * is marked with `below` stand under them.
 */
@Component({
  selector: 'app-page-header',
  imports: [ButtonComponent, IonBackButton, IonButtons, IonHeader, IonProgressBar, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        @if (leave() || backTo()) {
          <ion-buttons slot="start">
            @if (leave(); as leave) {
              <zelvo-button
                category="icon-only"
                color="purple-500"
                icon="zv-arrow-ios-backward"
                [ariaLabel]="backLabel()"
                (onClick)="leave()"
              />
            } @else {
              <ion-back-button
                icon="zv-arrow-ios-backward"
                text=""
                [attr.aria-label]="backLabel()"
                [defaultHref]="backTo()"
              />
            }
          </ion-buttons>
        }
        @if (title(); as text) {
          <ion-title
            ><h1>{{ text }}</h1>
            @if (subtitle(); as text) {
              <small>{{ text }}</small>
            }
          </ion-title>
        }
        <ng-content select="ion-buttons, [slot=end]" />
        @if (isLoading()) {
          <ion-progress-bar type="indeterminate" aria-label="Loading" />
        }
      </ion-toolbar>
      <ng-content select="ion-toolbar, [below]" />
    </ion-header>
  `,
  styles: `
    :host {
      display: contents;
    }
    ion-header {
      background: var(--zv-white-0);
    }
  `,
})
export class PageHeaderComponent {
  /** A page without one begins with a heading of its own. */
  readonly title = input<string>();
  readonly subtitle = input<string | null>();
  /** Where "back" leads when no page lies below this one. A page with neither this nor `leave` has no way back. */
  readonly backTo = input<string>();
  /** What "back" does in place of going one page back. */
  readonly leave = input<() => unknown>();
  readonly backLabel = input('back');
  readonly isLoading = input(false, { transform: booleanAttribute });
}
