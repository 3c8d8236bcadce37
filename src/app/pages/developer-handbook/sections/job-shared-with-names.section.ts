/*
 * Shows app-job-shared-with-names once for each of its three modes, with the same demo matches
 * each time.
 */
import { Component } from '@angular/core';
import { JobSharedWithNamesComponent } from '@components/jobs/job-shared-with-names.component';
import { jobMatches } from '../demo-data';

@Component({
  selector: 'app-job-shared-with-names-section',
  imports: [JobSharedWithNamesComponent],
  template: `
    <ol>
      <li>Add <code>app-job-shared-with-names</code> where the names are to appear.</li>
      <li>
        It needs two inputs: <code>matches</code>, the array of job matches (workers), and <code>mode</code>, one of
        sharePrompt, privateJob and publicJob.
      </li>
    </ol>
    <p>It is for clients only: if you see nothing below, log in as a client.</p>
    @for (mode of modes; track mode) {
      <p>{{ mode }} mode:</p>
      <app-job-shared-with-names [matches]="matches" [mode]="mode" />
    }
  `,
})
export default class JobSharedWithNamesSection {
  /**
   * The spread comes first so that the two fields after it win: an avatar 'a.png' becomes { small:
   * 'a.png' }. The demo objects stay as they are, since map builds new ones.
   */
  protected readonly matches = jobMatches.map(match => ({
    ...match,
    permalink: null,
    avatar: { small: match.avatar },
  }));
  /**
   * The const assertion keeps the literal types, which a plain array would widen to string.
   */
  protected readonly modes = ['sharePrompt', 'privateJob', 'publicJob'] as const;
}
