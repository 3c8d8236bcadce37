import { Component } from '@angular/core';
import { ViewFormattedEditorTextComponent } from '@shared/formatted-editor-text/view-formatted-editor-text.component';
import { IonIcon } from '@shared/icons/icon.component';
import { MessageTimeComponent } from '../message-time.component';
import { AboutJob } from './about-job';
import { SharedJobComponent } from './shared-job.component';

/** A job that a client has shared, below what they wrote about it. */
@Component({
  selector: 'app-job-card',
  imports: [IonIcon, MessageTimeComponent, SharedJobComponent, ViewFormattedEditorTextComponent],
  template: `
    @if (message().message; as text) {
      <div class="bubble"><app-view-formatted-editor-text [content]="text" /></div>
    }
    <div class="card">
      <div class="head">
        @switch (job()?.jobKind?.kind) {
          @case ('private') {
            <span><ion-icon name="zv-lock-line" aria-hidden="true" />Privately shared</span>
          }
          @case ('public') {
            <span><ion-icon name="zv-megaphone-line" aria-hidden="true" />Posted to local workers</span>
          }
        }
        <app-message-time [message]="message()" [status]="status()" />
      </div>
      <app-shared-job [job]="job()" [isDisabled]="state.isBlocked()" (open)="openJob()" />
    </div>
  `,
  styleUrl: './message-card.scss',
})
export class JobCardComponent extends AboutJob {}
