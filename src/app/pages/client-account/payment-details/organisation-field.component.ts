import { Component, inject, input, type TemplateRef } from '@angular/core';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { OverlaysService } from '@core/overlays/overlays.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonInput } from '@ionic/angular/ion-input';
import { AutoCompleteModalComponent } from '@shared/auto-complete/auto-complete-modal.component';
import { type FundingOrganisation, SearchDataSource } from '@shared/auto-complete/auto-complete.service';
import { InputComponent } from '@shared/input/input.component';

/** A field for the organisation that pays. Pressing it, or typing into it, opens a search over the page. */
@Component({
  selector: 'app-organisation-field',
  imports: [InputComponent, IonInput, ReactiveFormsModule],
  template: `
    <zelvo-input icon="zv-lookup" [label]="label()" [size]="size()">
      @if (description()) {
        <p class="description">{{ description() }}</p>
      }
      <ion-input
        [formControl]="control()"
        (beforeinput)="beforeTyping = control().value"
        (click)="search()"
        (input)="search($event)"
      />
      <p class="warn">Select an organisation name</p>
    </zelvo-input>
  `,
})
export class OrganisationFieldComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly searching = new SingleFlight();
  protected beforeTyping = '';

  readonly control = input.required<FormControl<string>>();
  readonly label = input.required<string>();
  readonly size = input<'default' | 'large'>('default');
  readonly description = input('');
  readonly placeholder = input.required<string>();
  readonly fundingSourceCode = input.required<string>();
  /** What the search shows when there is no such organisation. */
  readonly nothingFound = input.required<TemplateRef<unknown>>();

  protected search(event?: Event): void {
    void this.searching.run(async () => {
      const held = event ? this.beforeTyping : this.control().value;
      const modal = await this.overlays.modal<FundingOrganisation>({
        component: AutoCompleteModalComponent,
        cssClass: 'fullpage-modal',
        componentProps: {
          dataSource: SearchDataSource.PARTNER_FUNDING_ORGANISATION,
          displayField: 'businessName',
          searchString: (event as InputEvent | undefined)?.data ?? '',
          fundingSourceCode: this.fundingSourceCode(),
          placeholder: this.placeholder(),
          projectedContent: this.nothingFound(),
          emptyScreenOnNoRecordsOnly: true,
          title: 'Payment details',
        },
      });
      const { data } = await modal.closed;
      // Invoices go to whoever stands here: what was only typed is no organisation.
      this.control().setValue(data?.businessName ?? held);
    });
  }
}
