import { Component } from '@angular/core';
import { ViewFormattedEditorTextComponent } from '@shared/formatted-editor-text/view-formatted-editor-text.component';
import { AboutJob } from './about-job';
import { SharedJobComponent } from './shared-job.component';

/** A job that a client has shared, below what they wrote about it. */
@Component({
  selector: 'app-job-card',
  imports: [SharedJobComponent, ViewFormattedEditorTextComponent],
  template: `
    @if (message().message; as text) {
      <div class="bubble"><app-view-formatted-editor-text [content]="text" /></div>
    }
    <div class="card">
      <app-shared-job [job]="job()" [isDisabled]="state.isBlocked()" (open)="openJob()" />
    </div>
  `,
  styleUrl: './message-card.scss',
})
export class JobCardComponent extends AboutJob {}
