import { TestBed } from '@angular/core/testing';
import { UtilityService } from '@core/overlays/utility.service';
import { expect, it, vi } from 'vitest';
import { EmailCallContactComponent } from './email-call-contact.component';

it('opens the mail or the phone app, and then tells its screen', () => {
  const calls: string[] = [];
  const openExternalLink = vi.fn(async (address: string) => void calls.push(`open ${address}`));
  TestBed.configureTestingModule({ providers: [{ provide: UtilityService, useValue: { openExternalLink } }] });
  const fixture = TestBed.createComponent(EmailCallContactComponent);
  fixture.componentInstance.handleClick.subscribe(address => calls.push(`tell ${address}`));
  fixture.detectChanges();
  for (const row of fixture.nativeElement.querySelectorAll('ion-item')) row.click();
  expect(calls).toEqual([
    'open mailto:support@zelvo.example',
    'tell mailto:support@zelvo.example',
    'open tel:+611300555016',
    'tell tel:+611300555016',
  ]);
});
