import { Component } from '@angular/core';

/** What the list of a section says that nobody has to fill in. */
@Component({
  selector: 'app-optional-profile',
  template: `
    <p><b>It’s optional to create a profile.</b></p>
    <p>Add information here that can be shared with your support worker when you’re ready to book them.</p>
  `,
  styles: `
    p {
      margin: 0 0 0.5rem;
    }
  `,
})
export class OptionalProfileComponent {}
