import { TestBed } from '@angular/core/testing';
import { ExpressionOfInterestInteractionService } from '@domains/applications/expression-of-interest-interaction.service';
import { ExpressionOfInterestService } from '@domains/applications/expression-of-interest.service';
import { ChatService } from '@domains/chat/chat.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { ShortlistingService } from '@domains/shortlist/shortlisting.service';
import { NavController } from '@ionic/angular/nav-controller';
import { expect, it } from 'vitest';
import { WorkerActionsComponent } from './worker-actions.component';

const services = [
  AnalyticsService,
  ChatService,
  ExpressionOfInterestInteractionService,
  ExpressionOfInterestService,
  NavController,
  OverlaysService,
  ShortlistingService,
];

it.each<[occasion: string, client: object, inputs: object, buttons: string[]]>([
  ['a worker from a search', {}, {}, ['Add to shortlist', 'Contact']],
  ['a shortlisted worker', { shortlisted: true }, {}, ['Shortlisted', 'Contact']],
  ['a worker to review', { shortlisted: true, hasReviewableAgreement: true }, {}, ['Review', 'Contact']],
  ['a job to share', { shortlisted: true }, { isSharingJob: true }, []],
  [
    'an application, whatever else there is',
    { hasLmj: true, shortlisted: true },
    { expressionOfInterestUuid: 'a1', isSharingJob: true },
    ['Start a conversation', 'Decline application'],
  ],
  ['an offer', { hasLmj: true }, { job: { status: { clientStatus: 'open' } } }, ['Message', 'Instant book']],
  ['a booked offer', { hasLmj: true }, { job: { status: { clientStatus: 'fulfilled' } } }, ['Message']],
  ['an offer that has run out', { hasLmj: true }, { job: { status: { clientStatus: 'expired' } } }, []],
  ['an offer for an unknown job', { hasLmj: true }, {}, ['Contact']],
])('offers a client, for %s, what fits', (_, clientFields, inputs, buttons) => {
  TestBed.configureTestingModule({ providers: services.map(provide => ({ provide, useValue: {} })) });
  const fixture = TestBed.createComponent(WorkerActionsComponent);
  fixture.componentRef.setInput('profile', { clientFields, user: {} });
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  fixture.detectChanges();
  const shown = [...(fixture.nativeElement as HTMLElement).querySelectorAll('ion-button')];
  expect(shown.map(({ textContent }) => textContent!.trim())).toEqual(buttons);
});
