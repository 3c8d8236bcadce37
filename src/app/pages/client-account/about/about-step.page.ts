import { Directive } from '@angular/core';
import type { CheckboxOption } from '@shared/checkbox-group/checkbox-group.component';
import type { ServiceOption } from '@domains/client-account/consumer-account.service';
import { ParticipantStepPage } from '../frame/participant-step.page';

export const readers =
  'Your interests and hobbies, languages, and cultural background will only be visible to a support worker once you’re in an agreement with them.';

@Directive()
export abstract class AboutStepPage<Loaded> extends ParticipantStepPage<Loaded> {
  readonly start = '/client-account/about';
  readonly steps = this.consumerAccountService.aboutSteps;
  protected readonly readers = readers;

  get title(): string {
    return `About ${this.firstName()}`;
  }
}

/** "Other" comes last, wherever the back end has it. */
export function toTicks(
  list: ServiceOption[],
  ticked?: string[] | null,
  icons: Record<string, string> = {},
): CheckboxOption<string>[] {
  const isOther = ({ sortValue }: ServiceOption) => sortValue === 'Other';
  return [...list.filter(option => !isOther(option)), ...list.filter(isOther)].map(({ sortValue, name }) => ({
    id: sortValue,
    name,
    icon: icons[sortValue],
    isChecked: !!ticked?.includes(sortValue),
  }));
}

export const ticked = (options: CheckboxOption<string>[]) =>
  options.filter(({ isChecked }) => isChecked).map(({ id }) => id);
