/*
 * Checks both ways back out of a step frame: the button in its header and the back button of the
 * phone. Navigation and the phone's service are replaced by mocks, and the page events of the kit
 * are sent by hand. The frame listens on the direct child of an `ion-router-outlet`, so each test
 * has to provide such a parent.
 */
import { Component, CUSTOM_ELEMENTS_SCHEMA, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { PlatformBackButtonService } from '@core/overlays/platform-back-button.service';
import { NavController } from '@ionic/angular/nav-controller';
import { expect, it, vi } from 'vitest';
import { StepFrame } from './step-frame';

/**
 * The schema lets the template hold a bare `ion-router-outlet` without importing it. The `section`
 * plays the page that receives the events.
 */
@Component({
  imports: [StepFrame],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  template: `
    <ion-router-outlet>
      <section><app-step-frame title="Support needs" start="/login" holdsPhoneBack [back]="back()" /></section>
    </ion-router-outlet>
  `,
})
class PageComponent {
  readonly back = signal<(() => unknown) | undefined>(undefined);
}

it('lets the phone lead back another way than the header', async () => {
  const phone = { addForcedRedirection: vi.fn(), removeForcedRedirection: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: NavController, useValue: {} },
      { provide: PlatformBackButtonService, useValue: phone },
    ],
  });
  // Here the frame's own element is the page. It has to be in the outlet before the first
  // rendering, because the frame looks for its page once, after its view is ready.
  const outlet = document.createElement('ion-router-outlet');
  const fixture = TestBed.createComponent(StepFrame);
  outlet.append(fixture.nativeElement as HTMLElement);
  const toPreviousStep = vi.fn();
  fixture.componentRef.setInput('title', 'Post a Job');
  fixture.componentRef.setInput('phoneBack', toPreviousStep);
  await fixture.whenStable();
  (fixture.nativeElement as HTMLElement).dispatchEvent(new CustomEvent('ionViewDidEnter'));
  // `phoneBack` is enough to claim the phone, without `holdsPhoneBack`, and is handed over as it
  // is.
  expect(phone.addForcedRedirection).toHaveBeenCalledWith(toPreviousStep);
  // No leave event is sent: destroying the frame must release the phone by itself.
  fixture.destroy();
  expect(phone.removeForcedRedirection).toHaveBeenCalledOnce();
});

it('leads back by the header and, while the page is shown, by the phone', async () => {
  const navController = { pop: vi.fn().mockResolvedValue(true), navigateBack: vi.fn() };
  const phone = { addForcedRedirection: vi.fn(), removeForcedRedirection: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: NavController, useValue: navController },
      { provide: PlatformBackButtonService, useValue: phone },
    ],
  });
  const fixture = TestBed.createComponent(PageComponent);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  const goBack = () => element.querySelector<HTMLElement>('ion-header ion-button')!.click();

  goBack();
  await vi.waitFor(() => expect(navController.pop).toHaveBeenCalledOnce());
  expect(navController.navigateBack).not.toHaveBeenCalled();
  // False stands for a page with nothing below it, so the frame's `start` is used.
  navController.pop.mockResolvedValue(false);
  goBack();
  await vi.waitFor(() => expect(navController.navigateBack).toHaveBeenCalledWith('/login'));

  const page = element.querySelector('section')!;
  page.dispatchEvent(new CustomEvent('ionViewDidEnter'));
  const [press] = phone.addForcedRedirection.mock.calls[0] as [() => Promise<void>];
  const askFirst = vi.fn();
  // Set after the phone was claimed, yet it must count: the handler reads `back` at the press. The
  // count of pops therefore stays at the two from the header.
  fixture.componentInstance.back.set(askFirst);
  await fixture.whenStable();
  await press();
  expect(askFirst).toHaveBeenCalledOnce();
  expect(navController.pop).toHaveBeenCalledTimes(2);
  page.dispatchEvent(new CustomEvent('ionViewWillLeave'));
  // Leaving releases the phone.
  expect(phone.removeForcedRedirection).toHaveBeenCalledOnce();
});
