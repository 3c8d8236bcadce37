import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { provideEffects } from '@ngrx/effects';
import { provideState, provideStore } from '@ngrx/store';
import { BehaviorSubject, EMPTY, firstValueFrom, type Observable, of, Subject, throwError } from 'rxjs';
import { AccountService } from '../account/account.service';
import { ApiService } from '../api';
import { ModalDialogService } from '../overlays/modal-dialog.service';
import { AuthService } from '../session';
import { SoftBanEffects } from './soft-ban.effects';
import { SoftBanGuard, type SoftBanRouteData } from './soft-ban.guard';
import { SoftBanService } from './soft-ban.service';
import { softBanFeature } from './soft-ban.store';

@Component({ template: '' })
class Page {}

const signedIn = new BehaviorSubject(false);
const records = new Subject<{ hasActiveSoftBan?: boolean | null } | null>();
const answer = (hasActiveSoftBan: boolean) => of({ user: { hasActiveSoftBan } });
let status: () => Observable<unknown>;
let dialogs: Subject<unknown>[] = [];

/** The app with one route that holds restricted people back as `data` says. */
function setUp(data: SoftBanRouteData = {}): SoftBanService {
  signedIn.next(false);
  TestBed.configureTestingModule({
    providers: [
      provideStore(),
      provideState(softBanFeature),
      provideEffects(SoftBanEffects),
      provideRouter([
        { path: '', pathMatch: 'full', component: Page },
        { path: 'other', component: Page },
        { path: 'closed/:id', component: Page, canActivate: [SoftBanGuard], data },
      ]),
      {
        provide: AuthService,
        useValue: { isUserLoggedIn$: signedIn, getUserType: () => 'consumer' },
      },
      { provide: AccountService, useValue: { user$: records } },
      { provide: ApiService, useValue: { gqlQuery$: () => status() } },
      { provide: ModalDialogService, useValue: { addDialogToQueue: () => dialogs.shift() } },
    ],
  });
  return TestBed.inject(SoftBanService);
}

describe('SoftBanService', () => {
  it('follows the session and the changes of the account', () => {
    status = () => answer(true);
    const told: boolean[] = [];
    setUp().isSoftBanActive$.subscribe(isActive => told.push(isActive));
    expect(told).toEqual([]);
    signedIn.next(true);
    records.next({ hasActiveSoftBan: false });
    records.next({});
    records.next(null);
    expect(told).toEqual([true, false]);

    const late = new Subject<unknown>();
    signedIn.next(false);
    status = () => late;
    signedIn.next(true);
    signedIn.next(false);
    status = () => answer(false);
    signedIn.next(true);
    late.next({ user: { hasActiveSoftBan: true } });
    expect(told).toEqual([true, false]);
  });

  it('shows one notice at a time', async () => {
    const service = setUp();
    const [first, second] = (dialogs = [new Subject(), new Subject()]);
    await Promise.all([service.openSoftBanModal(), service.openSoftBanModal()]);
    expect([first!.observed, second!.observed]).toEqual([true, false]);
    first!.complete();
    await service.openSoftBanModal();
    expect(second!.observed).toBe(true);
  });

  it.each([
    ['fails', throwError(() => new Error('offline'))],
    ['is ended on the way', EMPTY],
  ])('counts nobody as restricted when the question %s', async (_, end) => {
    status = () => end;
    const service = setUp();
    signedIn.next(true);
    expect(await firstValueFrom(service.isSoftBanActive$)).toBe(false);
  });
});

describe('SoftBanGuard', () => {
  const once = { softBanShowModalOnce: true, softBanForceRedirectToRoot: true };
  it.each<[string, SoftBanRouteData, string[], string, number]>([
    ['stays where they were', {}, ['/other', '/closed/1'], '/other', 1],
    ['starts at the root', {}, ['/closed/1'], '/', 0],
    ['starts where the route says', { fallbackRedirection: '/other' }, ['/closed/1'], '/other', 0],
    ['is sent to the root', { softBanForceRedirectToRoot: true }, ['/other', '/closed/1'], '/', 0],
    ['sees the notice each time', { softBanPermissive: true }, ['/closed/1', '/other', '/closed/1'], '/closed/1', 2],
    ['sees it once an address', once, ['/closed/1', '/other', '/closed/1', '/closed/2'], '/closed/2', 2],
    ['sees it once a route', { ...once, softBanURLmatching: 'pattern' }, ['/closed/1', '/closed/2'], '/closed/2', 1],
    ['passes in an exempt role', { softBanExemptRoles: ['Consumer'] }, ['/closed/1'], '/closed/1', 0],
  ])('a restricted person %s', async (_, data, path, end, shown) => {
    status = () => answer(true);
    const notice = vi.spyOn(setUp(data), 'openSoftBanModal').mockResolvedValue();
    signedIn.next(true);
    const harness = await RouterTestingHarness.create();
    for (const url of path) await harness.navigateByUrl(url);
    expect(TestBed.inject(Router).url).toBe(end);
    expect(notice).toHaveBeenCalledTimes(shown);
  });
});
