import { NgComponentOutlet } from '@angular/common';
import { Component, input, type OnInit, signal, type Type, ViewEncapsulation } from '@angular/core';
import type { Section } from './sections';

/** The body of one open section. */
@Component({
  selector: 'app-section-body',
  imports: [NgComponentOutlet],
  template: `<ng-container [ngComponentOutlet]="body()" />`,
  styleUrl: './section-body.component.scss',
  encapsulation: ViewEncapsulation.None,
})
export class SectionBodyComponent implements OnInit {
  readonly load = input.required<Section['load']>();
  protected readonly body = signal<Type<unknown> | null>(null);

  async ngOnInit(): Promise<void> {
    const loaded = await this.load()();
    this.body.set('default' in loaded ? loaded.default : loaded);
  }
}
