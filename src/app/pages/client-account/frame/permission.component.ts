import { booleanAttribute, Component, inject, input } from '@angular/core';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { ButtonComponent } from '@shared/button/button.component';

/** Whether a person of the account is called or told something, with what that means as its content. */
@Component({
  selector: 'app-permission',
  imports: [ButtonComponent, IonToggle, ReactiveFormsModule],
  template: `
    <ion-toggle justify="space-between" [formControl]="control()">{{ label() }}</ion-toggle>
    <p><ng-content /></p>
    @if (isUnderPolicy()) {
      <zelvo-button category="link" icon="zv-external-link" iconSlot="end" (onClick)="openPrivacyPolicy()"
        >View privacy policy</zelvo-button
      >
    }
  `,
  styles: `
    :host {
      display: block;
      padding: 0.5rem min(1rem, 4vw);
      border: 1px solid var(--zv-grey-200);
      border-radius: 0.5rem;
    }
    :host:has(.toggle-checked) {
      border-color: var(--zv-purple-400);
      background: var(--zv-purple-25);
    }
    ion-toggle {
      width: 100%;
      min-height: 2.75rem;
      font-weight: 600;
    }
    p {
      margin: 0;
    }
  `,
})
export class PermissionComponent {
  private readonly utilityService = inject(UtilityService);

  readonly control = input.required<FormControl<boolean>>();
  readonly label = input.required<string>();
  readonly isUnderPolicy = input(false, { transform: booleanAttribute });

  protected openPrivacyPolicy(): void {
    void this.utilityService.openExternalLink(`${AppConfig.links.website}/privacy-policy/`);
  }
}
