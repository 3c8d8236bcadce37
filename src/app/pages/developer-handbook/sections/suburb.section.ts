/*
 * Shows the suburb samples and hands the handbook page a template for empty results.
 */
import { Component, effect, inject, type TemplateRef, viewChild } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { SharedModule } from '@shared/shared.module';
import { DeveloperHandbookComponent } from '../developer-handbook.component';

@Component({
  selector: 'app-suburb-section',
  imports: [CleanSlateComponent, IonCheckbox, SharedModule],
  templateUrl: './suburb.section.html',
})
export default class SuburbSection {
  protected readonly page = inject(DeveloperHandbookComponent);
  private readonly noResults = viewChild.required<TemplateRef<unknown>>('noResults');

  constructor() {
    // The required query throws when read before the view exists, so the constructor can't read it
    // directly; the effect runs later.
    effect(() => (this.page.noResultFoundContent = this.noResults()));
  }
}
