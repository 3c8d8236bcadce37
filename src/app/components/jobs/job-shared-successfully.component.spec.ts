import { TestBed } from '@angular/core/testing';
import { PlatformBackButtonService } from '@core/overlays/platform-back-button.service';
import { NavController } from '@ionic/angular/nav-controller';
import { expect, it, vi } from 'vitest';
import { JobSharedSuccessfullyComponent } from './job-shared-successfully.component';

it.each([
  ['private', true, 'navigateRoot', '/private-jobs/recommended-workers/7'],
  ['private', false, 'navigateForward', '/private-jobs/recommended-workers/7'],
  ['public', false, 'navigateForward', '/jobs/view/7/consumer'],
] as const)(
  'leads from a %s job to more workers, and never back into its wizard',
  (jobType, endsWizard, way, address) => {
    const navController = { navigateRoot: vi.fn(), navigateForward: vi.fn() };
    const phone = { addForcedRedirection: vi.fn(), removeForcedRedirection: vi.fn() };
    TestBed.configureTestingModule({
      providers: [
        { provide: NavController, useValue: navController },
        { provide: PlatformBackButtonService, useValue: phone },
      ],
    });
    const fixture = TestBed.createComponent(JobSharedSuccessfullyComponent);
    for (const [name, value] of Object.entries({ jobId: '7', jobType, endsWizard }))
      fixture.componentRef.setInput(name, value);
    fixture.detectChanges();
    (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('ion-button')!.click();
    expect(navController[way].mock.calls[0]![0]).toBe(address);
  },
);
