import { TestBed } from '@angular/core/testing';
import { environment } from '@env';
import { NavController } from '@ionic/angular/nav-controller';
import { Subject } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { type IncomingLink, Phone, toLink } from '../device/phone';
import { playOverlays } from '../overlays/overlays.fixture';
import { UtilityService } from '../overlays/utility.service';
import { AuthService } from '../session';
import { DeepLinks } from './deep-links.service';

const ours = `https://${environment.baseUrl}`;
let links$: Subject<IncomingLink>;
let accountType: string | undefined;
let seen: [what: string, detail: unknown][];

beforeEach(() => {
  vi.useFakeTimers();
  links$ = new Subject();
  accountType = 'carer';
  seen = [];
  const note = (what: string) => async (detail: unknown) => void seen.push([what, detail]);
  TestBed.configureTestingModule({
    providers: [
      { provide: Phone, useValue: { isNative: true, links$ } },
      { provide: AuthService, useValue: { userIs: (type: string) => type === accountType } },
      { provide: NavController, useValue: { navigateForward: note('screen') } },
      playOverlays({ alert: () => note('alert')('not available'), makeRoom: async () => true }),
      { provide: UtilityService, useValue: { openExternalLink: note('browser') } },
    ],
  });
});
afterEach(() => vi.useRealTimers());

it.each([
  ['carer', `${ours}/2/jobs/search/view/7`, ['screen', ['/jobs/view', '7']]],
  ['carer', `${ours}/jobs/search/view/7?from=mail`, ['screen', ['/jobs/view', '7']]],
  ['consumer', `${ours}/jobs/search/view/7`, ['alert', 'not available']],
  [undefined, `${ours}/2/jobs/search/view/7`, ['alert', 'not available']],
  ['consumer', `${ours}/2/conversation/a%2Fb`, ['screen', ['/conversation', 'a/b']]],
  ['carer', `${ours}/jobs/search/view/7/more`, ['browser', `${ours}/jobs/search/view/7/more`]],
  [
    'carer',
    'https://elsewhere.example/jobs/search/view/7',
    ['browser', 'https://elsewhere.example/jobs/search/view/7'],
  ],
  ['carer', `${ours}/jobs/search/view/%E0%A4%A`, ['browser', `${ours}/jobs/search/view/%E0%A4%A`]],
  ['carer', 'no address', ['browser', 'no address']],
])('for a %s, %s leads to %j', async (type, url, outcome) => {
  accountType = type;
  TestBed.inject(DeepLinks).listen(Promise.resolve());
  links$.next(toLink(url));
  await vi.advanceTimersByTimeAsync(799);
  expect(seen.filter(([what]) => what === 'screen')).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  expect(seen).toEqual([outcome]);
});

it('keeps a link that starts the app until the app knows who is signed in', async () => {
  accountType = undefined;
  let start = () => {};
  TestBed.inject(DeepLinks).listen(new Promise(done => (start = done)));
  links$.next(toLink(`${ours}/jobs/search/view/7`));
  await vi.advanceTimersByTimeAsync(20_000);
  expect(seen).toEqual([]);
  accountType = 'carer';
  start();
  await vi.advanceTimersByTimeAsync(800);
  expect(seen).toEqual([['screen', ['/jobs/view', '7']]]);
});
