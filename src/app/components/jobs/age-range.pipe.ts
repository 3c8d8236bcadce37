import { Pipe, type PipeTransform } from '@angular/core';
import { personFacts } from '@domains/clients/person-facts';

const bands = [
  [5, '0-5'],
  [12, '6-12'],
  [17, '13-17'],
  [25, '18-25'],
  [45, '26-45'],
  [65, '46-65'],
] as const;

/** Workers learn only the band in which the person's age lies. */
@Pipe({ name: 'ageRange' })
export class AgeRangePipe implements PipeTransform {
  transform(age: number): string {
    return bands.find(([last]) => age <= last)?.[1] ?? '66+';
  }
}

/** What workers read about the person, such as "66+ years old" and "Female". */
@Pipe({ name: 'personFacts' })
export class PersonFactsPipe implements PipeTransform {
  transform(person: Parameters<typeof personFacts>[0]): string[] {
    return personFacts(person, age => `${new AgeRangePipe().transform(age)} years old`);
  }
}
