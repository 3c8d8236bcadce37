import {
  type AfterViewInit,
  booleanAttribute,
  Component,
  ElementRef,
  inject,
  input,
  type OnDestroy,
  output,
} from '@angular/core';
import { LoaderService } from '@core/overlays/loader.service';
import { PlatformBackButtonService } from '@core/overlays/platform-back-button.service';
import { injectOwnPage } from '@core/routes/own-page';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@shared/icons/icon.component';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '../button/button.component';

/**
 * The frame of every page of a wizard. Its content is the page's; what carries `slot="footer"` stands between the two
 * buttons of the footer.
 */
@Component({
  selector: 'app-step-frame',
  imports: [
    ButtonComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonProgressBar,
    IonRefresher,
    IonRefresherContent,
    IonTitle,
    IonToolbar,
  ],
  templateUrl: './step-frame.html',
  styleUrl: './step-frame.scss',
})
export class StepFrame implements AfterViewInit, OnDestroy {
  private readonly ownPage = injectOwnPage();
  private readonly platformBackButtonService = inject(PlatformBackButtonService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly loaderService = inject(LoaderService);
  private hasPhone = false;

  readonly title = input.required<string>();
  /** Only for screen readers, where the page begins with its question. */
  readonly isTitleHidden = input(false, { transform: booleanAttribute });
  /** Such as "2 of 6". */
  readonly progress = input<string>();
  /** Such as "Step 1 of 4", on a line below the toolbar. What carries `slot="end"` ends that line. */
  readonly step = input<string>();
  /** How far the bar over the footer's buttons is filled, from 0 to 1. */
  readonly share = input<number>();
  readonly isSaved = input(false, { transform: booleanAttribute });

  /** Where back leads when no page lies below this one. */
  readonly start = input('/');
  readonly backLabel = input('back');
  /** What the header's back button does in place of going one page back. */
  readonly back = input<() => unknown>();
  /** The phone's back button does the same, once no overlay is open. Read once. */
  readonly holdsPhoneBack = input(false, { transform: booleanAttribute });
  /** What the phone's back button does, where that is something else. */
  readonly phoneBack = input<() => unknown>();
  /** Makes the page one that is pulled down to load again. */
  readonly refresh = input<() => Promise<unknown>>();

  /** The labels of the footer's buttons; one without a label isn't there. */
  readonly previousLabel = input<string>();
  readonly nextLabel = input<string>();
  readonly previousIcon = input<string>();
  /** Presses within this time after one that counted are dropped. */
  readonly previousThrottleTime = input(0);
  readonly isNextDisabled = input(false);
  /** By which tests outside this house find the button that leads on. */
  readonly nextId = input<string>();
  readonly previous = output();
  readonly next = output();

  /** The kit tells only the page's own element that the page comes or goes. */
  ngAfterViewInit(): void {
    const page = this.element.closest('ion-router-outlet > *');
    if (!page || !(this.holdsPhoneBack() || this.phoneBack())) return;
    const phone = this.platformBackButtonService;
    page.addEventListener('ionViewDidEnter', () => {
      this.hasPhone = true;
      phone.addForcedRedirection(this.phoneBack() ?? (() => this.goBack()));
    });
    page.addEventListener('ionViewWillLeave', () => this.releasePhone());
  }

  /** Also when something else takes the frame's place on its page. */
  ngOnDestroy(): void {
    this.releasePhone();
  }

  private releasePhone(): void {
    if (this.hasPhone) this.platformBackButtonService.removeForcedRedirection();
    this.hasPhone = false;
  }

  protected async goBack(): Promise<void> {
    const back = this.back() ?? (() => this.ownPage.leave(this.start()));
    await back();
  }

  protected async onPull(gesture: HTMLIonRefresherElement): Promise<void> {
    try {
      await this.refresh()?.();
    } finally {
      await gesture.complete();
    }
  }
}
