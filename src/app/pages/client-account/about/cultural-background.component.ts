import { Component, ElementRef, inject, signal } from '@angular/core';
import type { Details, ServiceOption } from '@domains/client-account/consumer-account.service';
import { CheckboxGroupComponent, type CheckboxOption } from '@shared/checkbox-group/checkbox-group.component';
import { InputComponent } from '@shared/input/input.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { OptionalAnswerComponent } from '../frame/optional-answer.component';
import { AboutStepPage, ticked, toTicks } from './about-step.page';

/** The cultures that have a list of their own, in the order in which their answers are kept. */
const regions = [
  { id: 'Asian', label: 'Asian', code: 'asian_background' },
  { id: 'MiddleEastern', label: 'Middle Eastern', code: 'middle_east_background' },
  {
    id: 'SouthernAndEasternEuropean',
    label: 'Southern & Eastern European',
    code: 'south_east_europe_background',
  },
  { id: 'WesternEuropean', label: 'Western European', code: 'west_europe_background' },
] as const;

interface Region {
  id: string;
  label: string;
  options: CheckboxOption<string>[];
}

@Component({
  selector: 'app-cultural-background',
  imports: [AccountStepComponent, CheckboxGroupComponent, InputComponent, OptionalAnswerComponent],
  template: `
    <app-account-step [page]="this" heading="Cultural background">
      <app-optional-answer [readers]="readers" />
      <p>Select your cultural background. It’ll help find support workers who share a similar background to you.</p>
      @for (region of opened(); track region.id) {
        <zelvo-input noBorder [label]="region.label">
          <app-checkbox-group checkboxStyle="oval" [options]="region.options" />
        </zelvo-input>
      } @empty {
        <app-checkbox-group checkboxStyle="oval" aria-label="Cultural background" [options]="cultures()" />
      }
    </app-account-step>
  `,
})
export class CulturalBackgroundComponent extends AboutStepPage<[Details<'about'>, ...ServiceOption[][]]> {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly step = 'culturalBackground';
  protected readonly cultures = signal<CheckboxOption<string>[]>([]);
  private regions: Region[] = [];
  /** The lists of the ticked regions, which take the place of the main list. */
  protected readonly opened = signal<Region[]>([]);

  protected load() {
    const { consumerAccountService: account } = this;
    return Promise.all([
      account.getConsumerDetails('about'),
      account.getServicesList('cultures'),
      ...regions.map(({ code }) => account.getServicesList(code)),
    ]);
  }

  protected fill([user, cultures = [], ...lists]: [Details<'about'>, ...ServiceOption[][]]): void {
    const stored = user?.profile?.participantAttributes?.culturalBackgrounds;
    this.keep(user);
    this.cultures.set(toTicks(cultures, stored));
    this.regions = regions.map(({ id, label }, index) => ({ id, label, options: toTicks(lists[index] ?? [], stored) }));
    this.opened.set([]);
  }

  next(): Promise<void> {
    const chosen = this.opened().length ? [] : this.chosenRegions();
    if (chosen.length) return this.submit({ then: () => this.open(chosen) });
    const lists = () => [this.cultures(), ...this.regions.map(({ options }) => options)];
    return this.saveAnswer(() => ({ culturalBackgrounds: lists().flatMap(ticked) }));
  }

  override async back(): Promise<unknown> {
    return this.opened().length ? this.open([]) : this.toStart();
  }

  protected override openNextSection(): Promise<unknown> {
    return this.consumerAccountService.redirectToSpecificPath('/client-account/supportneeds-details');
  }

  private chosenRegions(): Region[] {
    return ticked(this.cultures()).flatMap(culture =>
      this.regions.filter(({ id, options }) => id === culture && options.length),
    );
  }

  private open(chosen: Region[]): Promise<void> | undefined {
    this.opened.set(chosen);
    return this.element.querySelector('ion-content')?.scrollToTop();
  }
}
