import { Component, input } from '@angular/core';
import type { BoosterReminder } from './covid-modal.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import { ViewFormattedEditorTextComponent } from '@shared/formatted-editor-text/view-formatted-editor-text.component';

/** A reminder whose words and buttons come from the back end. */
@Component({
  selector: 'app-booster-reminder',
  imports: [
    DialogFrameComponent,
    ButtonComponent,
    HeadingComponent,
    OpenLinkButtonDirective,
    ViewFormattedEditorTextComponent,
  ],
  templateUrl: './booster-reminder.component.html',
})
export class BoosterReminderComponent {
  protected readonly close = injectCloseOwnModal();

  readonly boosterDialogDetails = input.required<BoosterReminder>();
}
