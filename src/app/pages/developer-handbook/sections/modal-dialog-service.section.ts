/*
 * Documents the dialog queue and lets the reader try it with a chosen number of dialogs. The
 * section keeps no state: the number and the method that shows the dialogs both belong to the
 * handbook page, which it injects.
 */
import { Component, inject } from '@angular/core';
import { SharedModule } from '@shared/shared.module';
import { DeveloperHandbookComponent } from '../developer-handbook.component';

/**
 * The two-way binding gets the signal itself, without a call, so that Angular can write to it; the
 * button's label calls it to read the number, and so follows the input.
 */
@Component({
  selector: 'app-modal-dialog-service-section',
  imports: [SharedModule],
  template: `
    <p>
      This service of the whole app keeps dialogs accessible: modals and alerts that different components open don't lie
      over one another.
    </p>
    <p>It queues them, and hands back by subscription what the person did once the dialog is closed.</p>
    <p>To use it, import <strong>ModalDialogService</strong> and inject it.</p>
    <p>This service currently has 3 public methods</p>
    <ul>
      <li>
        <code>addDialogToQueue(options: ModalOptions | AlertOptions)</code>: adds the dialog to the queue, and starts to
        work through the queue at once.
      </li>
      <li><code>emptyDialogQueue()</code>: empties the whole queue, but leaves the dialog open that shows.</li>
      <li><code>dismissAll()</code>: like <code>emptyDialogQueue</code>, and closes the open dialogs, too.</li>
    </ul>
    <h3 class="h4">Usage example</h3>
    <div class="example flush">
      <zelvo-input label="Desired number of Dialogs to be added into queue">
        <app-numeric-input [(ngModel)]="page.sampleDialogsToShow" />
      </zelvo-input>
    </div>
    <zelvo-button category="purple-500" (onClick)="page.showSampleDialogs()"
      >Show {{ page.sampleDialogsToShow() }} dialogs (see the console's info)</zelvo-button
    >
  `,
})
export default class ModalDialogServiceSection {
  /**
   * Without the optional flag, inject throws when no handbook page is found above this section.
   */
  protected readonly page = inject(DeveloperHandbookComponent);
}
