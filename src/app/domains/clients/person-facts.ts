import { isKnownAge } from '@core/account/ages';
import { toTitleCase } from '@core/util/title-case';

interface Person {
  age?: number | null;
  gender?: string | null;
}

/** What is known of the person who receives support, such as "66+ years old" and "Female". */
export const personFacts = ({ age, gender }: Person, ageText: (age: number) => string): string[] => [
  ...(isKnownAge(age) ? [ageText(age)] : []),
  ...(gender && gender !== 'NotDisclosed' ? [toTitleCase(gender)] : []),
];
