import { Component, ElementRef, inject } from '@angular/core';
import { injectIntoSight } from '@core/util/into-sight';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { SharedModule } from '@shared/shared.module';
import { howItWorksItems } from '../demo-data';
import { DeveloperHandbookComponent } from '../developer-handbook.component';

@Component({
  selector: 'app-clean-slate-section',
  imports: [CleanSlateComponent, IonItem, IonLabel, IonList, SharedModule],
  template: `
    <p>The clean slate shows that a screen is empty, and what to do about it.</p>
    <ul>
      <li>
        Wrap the screen in a <code>zelvo-clean-slate-container</code> and put a <code>zelvo-clean-slate</code> into it:
        the message stands in the centre.
      </li>
      <li>An <code>&#64;if</code> around the <code>zelvo-clean-slate</code> shows or hides it.</li>
      <li>What else the screen shows beside the empty state goes into the container, too.</li>
      <li>
        It takes a heading, a body (the sub-heading) and an action button. What is put inside it stands under the
        button.
      </li>
    </ul>
    <h3>Example</h3>
    <zelvo-button class="half-margin-bottom" (onClick)="toggle()">Hide/Show clean slate</zelvo-button>
    <zelvo-clean-slate-container class="example slate">
      @if (!page.cleanSlateDemoItems().length) {
        <zelvo-clean-slate
          class="clean-slate"
          cHeading="Empty screen heading"
          cBody="Message will get display here (body/sub-heading)"
          cActionText="Reset search (action/button)"
          notFoundImage="no-results-timesheets"
          (cAction)="toggle()"
        >
          <zelvo-heading heading="h2" headingStyle="h3">This is injected content</zelvo-heading>
          <zelvo-how-it-works [items]="howItWorksItems" />
        </zelvo-clean-slate>
      }
      @if (page.cleanSlateDemoItems().length) {
        <div class="slate-bottom grey-100">
          <zelvo-heading heading="h4" class="ion-padding ion-no-margin">Demo content</zelvo-heading>
          <ion-list>
            @for (item of page.cleanSlateDemoItems(); track item.name) {
              <ion-item [lines]="$last ? 'none' : 'inset'"
                ><ion-label>{{ item.name }}</ion-label></ion-item
              >
            }
          </ion-list>
        </div>
      }
    </zelvo-clean-slate-container>
  `,
  styles: `
    .slate {
      padding: 0;
      overflow: hidden;
    }
  `,
})
export default class CleanSlateSection {
  protected readonly page = inject(DeveloperHandbookComponent);
  protected readonly howItWorksItems = howItWorksItems;
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly bringIntoSight = injectIntoSight();

  protected toggle(): void {
    this.page.toggleCleanSlate();
    this.bringIntoSight(() => this.element.querySelector('zelvo-clean-slate, .slate-bottom'));
  }
}
