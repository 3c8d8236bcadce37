import { NgTemplateOutlet } from '@angular/common';
import { Component, type ElementRef, input, type OnInit, signal, viewChild } from '@angular/core';
import { ButtonComponent } from '@shared/button/button.component';
import { ViewFormattedEditorTextComponent } from '@shared/formatted-editor-text/view-formatted-editor-text.component';
import { IonIcon } from '@shared/icons/icon.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import type { Dashboard } from '../dashboard/dashboard.service';

type Checklist = NonNullable<NonNullable<Dashboard['dashboardChecklist']>['data']>;
export type ChecklistStep = NonNullable<Checklist['steps']>[number];

/** The way to a first agreement, a few steps at a time. What it shows is settled when it is made. */
@Component({
  selector: 'app-checklist',
  imports: [ButtonComponent, IonIcon, NgTemplateOutlet, OpenLinkButtonDirective, ViewFormattedEditorTextComponent],
  templateUrl: './checklist.component.html',
  styleUrl: './checklist.component.scss',
})
export class ChecklistComponent implements OnInit {
  private readonly slides = viewChild<ElementRef<HTMLElement>>('slides');

  readonly checklistSteps = input<ChecklistStep[] | null>();
  /** Part of the back end's record; the steps say it all. */
  readonly checklistProgress = input<Checklist['progress']>();
  readonly showImage = input(true);

  protected readonly pageSize = 6;
  protected readonly checklistWithPages = signal<ChecklistStep[][]>([]);
  /** On each slide, the step that stands open. */
  protected readonly openSteps = signal<(ChecklistStep | undefined)[]>([]);
  protected readonly slide = signal(0);

  ngOnInit(): void {
    const pages = this.sortPaginateChecklist(this.checklistSteps(), this.pageSize);
    const next = this.getNextStepNumber(pages);
    this.checklistWithPages.set(pages);
    this.openSteps.set(pages.map(steps => steps.find(step => next && step.stepNumber === next)));
  }

  sortPaginateChecklist(steps: ChecklistStep[] | null | undefined, pageSize: number): ChecklistStep[][] {
    const sorted = [...(steps ?? [])].sort((one, other) => Number(one.stepNumber) - Number(other.stepNumber));
    const pages = Math.ceil(sorted.length / pageSize);
    return Array.from({ length: pages }, (_, page) => sorted.slice(page * pageSize, (page + 1) * pageSize));
  }

  /** The first that is still to do; empty when all is done. */
  getNextStepNumber(pages: ChecklistStep[][]): ChecklistStep['stepNumber'] | '' {
    return pages.flat().find(({ completed, stepNumber }) => !completed && stepNumber)?.stepNumber ?? '';
  }

  protected hasMore({ body, buttons }: ChecklistStep): boolean {
    return !!body || !!buttons?.length;
  }

  protected toggle(page: number, step: ChecklistStep): void {
    this.openSteps.update(steps =>
      steps.map((open, index) => (index !== page ? open : open === step ? undefined : step)),
    );
  }

  protected show(page: number): void {
    const slides = this.slides()!.nativeElement;
    slides.scrollTo({ left: page * slides.clientWidth, behavior: 'smooth' });
  }

  protected followSwipe({ scrollLeft, clientWidth }: HTMLElement): void {
    this.slide.set(Math.round(scrollLeft / clientWidth));
  }
}
