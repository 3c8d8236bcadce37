import { TestBed } from '@angular/core/testing';
import { UtilityService } from '@core/overlays/utility.service';
import { ServicesProvider } from '@core/rest/services-provider';
import { InternalLinksService } from '@shared/open-link/internal-links.service';
import { expect, it } from 'vitest';
import { BoosterReminderComponent } from './booster-reminder.component';

it.each([
  ['Not now', 'Read more', ['close', 'Not now', 'Read more']],
  [null, 'Read more', ['Read more']],
  // Nobody is shut in by a reminder without buttons.
  [null, null, ['close']],
])('with the buttons "%s" and "%s" there is a way out', (closeCta, confirmCta, ways) => {
  const providers = [UtilityService, ServicesProvider, InternalLinksService].map(provide => ({
    provide,
    useValue: {},
  }));
  TestBed.configureTestingModule({ providers });
  const fixture = TestBed.createComponent(BoosterReminderComponent);
  const reminder = { title: 'Booster', body: '<p>Due</p>', closeCta, confirmCta, confirmCtaLink: null };
  fixture.componentRef.setInput('boosterDialogDetails', reminder);
  fixture.detectChanges();
  const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('ion-button')];
  expect(buttons.map(button => button.getAttribute('aria-label') ?? button.textContent.trim())).toEqual(ways);
});
