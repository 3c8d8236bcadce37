import { Component } from '@angular/core';
import { ArrayToStringPipe } from '@shared/array-to-string/array-to-string.pipe';
import { participants } from '../demo-data';

@Component({
  selector: 'app-array-to-string-section',
  imports: [ArrayToStringPipe],
  template: `
    <p>
      The array-to-string pipe makes a text of an array, with commas. It hands the last value back apart, so that the
      words before it can follow the design: its two texts are start and end.
    </p>
    <h3>Example: String array:</h3>
    @let strings = names | arrayToString;
    <p>
      <strong>{{ strings.start }}</strong> and <strong>{{ strings.end }}</strong>
    </p>
    <h3>Object Array:</h3>
    @let objects = participants | arrayToString: 'nickname';
    <p>
      <strong>{{ objects.start }}</strong> and <strong>{{ objects.end }}</strong>
    </p>
  `,
})
export default class ArrayToStringSection {
  protected readonly participants = participants;
  protected readonly names = participants.map(({ nickname }) => nickname);
}
