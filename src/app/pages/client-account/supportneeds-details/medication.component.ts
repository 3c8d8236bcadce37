import { Component, ElementRef, signal, viewChildren } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import type { Details } from '@domains/client-account/consumer-account.service';
import { injectIntoSight } from '@core/util/into-sight';
import { IonInput } from '@ionic/angular/ion-input';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { InputComponent } from '@shared/input/input.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { OptionalAnswerComponent } from '../frame/optional-answer.component';
import { SupportNeedsStepPage } from './support-needs-step.page';

type User = Details<'supportNeeds'>;
type Entry = Partial<Record<'medication' | 'dosage' | 'frequency' | 'reasonTaken', string | null>>;

const text = (value?: string | null) => new FormControl(value ?? '', { nonNullable: true });
const entryGroup = ({ medication, dosage, frequency, reasonTaken }: Entry = {}) =>
  new FormGroup({
    medication: text(medication),
    dosage: text(dosage),
    frequency: text(frequency),
    reasonTaken: text(reasonTaken),
  });

@Component({
  selector: 'app-medication',
  imports: [
    AccountStepComponent,
    BannerComponent,
    ButtonComponent,
    InputComponent,
    IonInput,
    OptionalAnswerComponent,
    ReactiveFormsModule,
  ],
  template: `
    <app-account-step [page]="this" heading="Medication">
      <app-optional-answer [readers]="readers" />
      <zelvo-banner category="callout" color="blue-50">
        <div class="content">
          Please check your support worker is qualified to assist with medications. Listed medication is for information
          only.
        </div>
      </zelvo-banner>
      @for (entry of newMedication(); track entry) {
        <div #block>
          <form [formGroup]="entry" [attr.aria-label]="'Medication ' + ($index + 1)">
            @for (field of fields; track field.name) {
              <zelvo-input [label]="field.label"><ion-input [formControlName]="field.name" /></zelvo-input>
            }
          </form>
          <zelvo-button category="link" icon="zv-trash-2-line" (onClick)="delete(entry)"
            >Delete medication</zelvo-button
          >
        </div>
      }
      <zelvo-button category="outline" expand="block" icon="zv-plus" throttleTime="1000" (onClick)="add()"
        >Add another medication</zelvo-button
      >
    </app-account-step>
  `,
  styles: `
    form {
      display: grid;
      gap: 1.25rem;
    }
  `,
})
export class MedicationComponent extends SupportNeedsStepPage<User> {
  private readonly bringIntoSight = injectIntoSight();
  private readonly blocks = viewChildren('block', { read: ElementRef<HTMLElement> });

  readonly step = 'medication';
  protected readonly fields = [
    { name: 'medication', label: 'Medication name' },
    { name: 'dosage', label: 'Dosage' },
    { name: 'frequency', label: 'Frequency' },
    { name: 'reasonTaken', label: 'Reason taken' },
  ];
  readonly newMedication = signal([entryGroup()]);

  protected load(): Promise<User> {
    return this.consumerAccountService.getConsumerDetails('supportNeeds');
  }

  protected fill(user: NonNullable<User>): void {
    this.keep(user);
    const stored = user.profile?.participantAttributes?.medicationJson ?? [];
    this.newMedication.set(stored.length ? stored.map(entry => entryGroup(entry)) : [entryGroup()]);
  }

  protected add(): void {
    this.newMedication.update(entries => [...entries, entryGroup()]);
    this.bringIntoSight(() => this.blocks().at(-1)?.nativeElement);
  }

  protected delete(deleted: ReturnType<typeof entryGroup>): void {
    this.newMedication.update(entries => entries.filter(entry => entry !== deleted));
  }

  next(): Promise<void> {
    return this.saveAnswer(() => ({ medicationJson: this.newMedication().map(entry => entry.getRawValue()) }));
  }
}
