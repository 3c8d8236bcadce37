/*
 * Lists the names of five shadow variables, from --shadow-light-20 to --shadow-light-100, without
 * drawing the shadows.
 */
import { Component } from '@angular/core';

@Component({
  selector: 'app-shadows-section',
  template: `
    <p>Box shadows use these CSS variables:</p>
    <ul>
      @for (strength of [20, 40, 60, 80, 100]; track strength) {
        <li>
          <code>--shadow-light-{{ strength }}</code>
        </li>
      }
    </ul>
  `,
})
export default class ShadowsSection {}
