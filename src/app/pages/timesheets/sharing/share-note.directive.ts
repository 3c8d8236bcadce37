import { Directive, inject, input, output } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import type { SharedNote } from '@domains/timesheets/timesheet';
import { TimesheetsDialogsService } from '@domains/timesheets/timesheets-dialogs.service';
import { tellDropped } from '@core/util/dropped-press';
import { SingleFlight } from '@core/util/single-flight';

const throttleMs = 900;

/** A button that sends a support note to one of the client's contacts, or tells why that can't be. */
@Directive({ selector: '[appShareNote]', host: { '(click)': 'onClick()' } })
export class ShareNoteDirective {
  private readonly dialogs = inject(TimesheetsDialogsService);
  private readonly overlays = inject(OverlaysService);
  private readonly sharing = new SingleFlight();
  private lastPress = -Infinity;

  readonly shiftNote = input.required<SharedNote>();
  readonly onNoteShare = output();

  protected onClick(): void {
    const now = performance.now();
    if (now - this.lastPress < throttleMs) return tellDropped('appShareNote', `one counts each ${throttleMs} ms`);
    this.lastPress = now;
    void this.sharing.run(() => this.share());
  }

  private async share(): Promise<void> {
    const note = this.shiftNote();
    if (!note.shiftNote?.canShareShiftNote) return this.tellWhyNot(note.state);
    if (await this.dialogs.shareNote(note)) this.onNoteShare.emit();
  }

  private async tellWhyNot(state: string | null): Promise<void> {
    if (state === 'rejected' || state === 'voided') {
      const message = "Currently, we don't allow you to share notes on rejected or voided support hours.";
      await this.overlays.alert(notice('Unable to share notes', message));
    } else {
      const message = 'Share your notes with your contacts once support hours are approved.';
      await this.overlays.alert(notice('Support hours require approval', message));
    }
  }
}
