import { NgComponentOutlet } from '@angular/common';
import { Component, input, type OnInit, signal, type Type } from '@angular/core';
import type { Section } from './sections';

/** The body of one open section. */
@Component({
  selector: 'app-section-body',
  imports: [NgComponentOutlet],
  template: `<ng-container [ngComponentOutlet]="body()" />`,
})
export class SectionBodyComponent implements OnInit {
  readonly load = input.required<NonNullable<Section['load']>>();
  protected readonly body = signal<Type<unknown> | null>(null);

  async ngOnInit(): Promise<void> {
    const loaded = await this.load()();
    this.body.set('default' in loaded ? loaded.default : loaded);
  }
}
