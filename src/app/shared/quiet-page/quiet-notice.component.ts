import { Component } from '@angular/core';

@Component({
  selector: 'app-quiet-notice',
  template: `
    <img src="assets/img/zelvo/maintenance.svg" alt="" />
    <h2>We are still building this page</h2>
    <p>Everything else works as before.</p>
  `,
  styles: `
    :host {
      display: block;
      text-align: center;
    }

    img {
      width: min(100%, 18rem);
      margin-top: 15vh;
    }
  `,
})
export class QuietNoticeComponent {}
