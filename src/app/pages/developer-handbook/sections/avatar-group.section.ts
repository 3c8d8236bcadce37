import { Component } from '@angular/core';
import { AvatarGroupComponent } from '../avatar-group.component';
import { jobMatches } from '../demo-data';

@Component({
  selector: 'app-avatar-group-section',
  imports: [AvatarGroupComponent],
  template: `
    <p>
      <code>app-avatar-group</code> shows a group of avatars. Its input <code>size</code>, such as
      <code>size="48"</code>, changes their height and width.
    </p>
    <div class="example"><app-avatar-group [users]="people" /></div>
  `,
})
export default class AvatarGroupSection {
  protected readonly people = jobMatches;
}
