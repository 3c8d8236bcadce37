import { Component, type Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { CleanSlateComponent } from './clean-slate.component';

@Component({ imports: [CleanSlateComponent], template: '<zelvo-clean-slate />' })
class PlainComponent {}

@Component({
  imports: [CleanSlateComponent],
  template: '<zelvo-clean-slate cBody="" (cAction)="presses = presses + 1" />',
})
class SearchComponent {
  presses = 0;
}

@Component({
  imports: [CleanSlateComponent],
  template: '<zelvo-clean-slate cHeading="No jobs" cBody="Post one" cActionText="Post" (cAction)="(0)" />',
})
class OwnTextsComponent {}

const textsOf = (element: HTMLElement) =>
  [...element.querySelectorAll('zelvo-heading, p, zelvo-button')].map(({ textContent }) => textContent!.trim());

it('says by itself that a tab is empty or a search found nothing', async () => {
  const show = async (type: Type<unknown>) => {
    const fixture = TestBed.createComponent(type);
    await fixture.whenStable();
    return fixture;
  };
  expect(textsOf((await show(PlainComponent)).nativeElement)).toEqual(['Your tab is empty']);
  expect(textsOf((await show(OwnTextsComponent)).nativeElement)).toEqual(['No jobs', 'Post one', 'Post']);
  const search = await show(SearchComponent);
  expect(textsOf(search.nativeElement)).toEqual([
    'No results found',
    "We couldn't find exact matches for your search.",
    'Adjust search',
  ]);
  search.nativeElement.querySelector('ion-button').click();
  expect((search.componentInstance as SearchComponent).presses).toBe(1);
});
