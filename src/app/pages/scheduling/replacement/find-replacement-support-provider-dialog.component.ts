import { Component, input } from '@angular/core';
import type { SessionReplacementJobBannerType } from '../session-names';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-find-replacement-support-provider-dialog',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Find support" />',
})
export class FindReplacementSupportProviderDialogComponent {
  readonly isCancellationDateEnabled = input(false);
  readonly replacementType = input<SessionReplacementJobBannerType>('create_lmj');
}
