import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AuthService } from '@core/session';
import { NavController } from '@ionic/angular/nav-controller';
import { expect, it, vi } from 'vitest';
import { ViewMyProfileDirective } from './view-my-profile.directive';
import { ViewOtherUserProfileDirective } from './view-other-user-profile.directive';

@Component({
  imports: [ViewMyProfileDirective, ViewOtherUserProfileDirective],
  template: `
    <button appViewMyProfile>Me</button>
    <button appViewOtherUserProfile userId="ana/t">Ana</button>
    <button appViewOtherUserProfile>Nobody</button>
  `,
})
class HostComponent {}

it.each([
  ['carer', 'none', [['/search/view', 7]]],
  ['consumer', 'block', [['/search/view', 'ana/t']]],
])('a %s sees links to others as "%s" and gets to a profile', async (type, display, opened) => {
  const navigateForward = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: NavController, useValue: { navigateForward } },
      {
        provide: AuthService,
        useValue: { userIs: (asked: string) => asked === type, getUser: () => ({ custom: { id: 7 } }) },
      },
    ],
  });
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  const buttons: HTMLElement[] = [...fixture.nativeElement.querySelectorAll('button')];
  expect(buttons.map(button => button.style.display)).toEqual(['', display, display]);
  for (const button of buttons) if (button.style.display !== 'none') button.click();
  expect(navigateForward.mock.calls.map(([commands]) => commands)).toEqual(opened);
});
