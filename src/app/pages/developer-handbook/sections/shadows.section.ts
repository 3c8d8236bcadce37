import { Component } from '@angular/core';

@Component({
  selector: 'app-shadows-section',
  template: `
    <p>Box shadows use these CSS variables:</p>
    @for (strength of [20, 40, 60, 80, 100]; track strength) {
      <p>
        <code>--shadow-light-{{ strength }}</code>
      </p>
    }
  `,
})
export default class ShadowsSection {}
