import { Component, PendingTasks } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, type Route, Router, RouterPreloader, withPreloading } from '@angular/router';
import { firstValueFrom, ReplaySubject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { AuthService } from '../session';
import { FirstScreen } from './first-screen';
import { userGuard } from './guards';
import { IdlePreloading } from './idle-preloading';

@Component({ template: '' })
class Page {}

it('loads one screen after the other, none while somebody waits, those behind the sign-in after it, the catalogue never', async () => {
  let isSignedIn = false;
  const loads = new Map<string, ReplaySubject<typeof Page>>();
  const screen = (path: string, canActivate: Route['canActivate'] = []): Route => ({
    path,
    canActivate,
    loadComponent: () => {
      if (!loads.has(path)) loads.set(path, new ReplaySubject(1));
      return firstValueFrom(loads.get(path)!);
    },
  });
  TestBed.configureTestingModule({
    providers: [
      { provide: FirstScreen, useValue: { shown: Promise.resolve() } },
      { provide: AuthService, useValue: { isUserLoggedIn: () => isSignedIn } },
      provideRouter(
        [
          { path: 'login', component: Page },
          { path: 'home', component: Page },
          screen('developer-handbook'),
          screen('tabs', [userGuard]),
          screen('search', [userGuard]),
          screen('register'),
        ],
        withPreloading(IdlePreloading),
      ),
    ],
  });
  const rest = () => new Promise(resolve => setTimeout(resolve, 50));
  TestBed.inject(RouterPreloader).setUpPreloading();
  const router = TestBed.inject(Router);
  const endRequest = TestBed.inject(PendingTasks).add();
  await router.navigateByUrl('/login');
  await rest();
  expect([...loads.keys()]).toEqual([]);
  endRequest();
  await vi.waitFor(() => expect([...loads.keys()]).toEqual(['tabs']));
  await rest();
  expect([...loads.keys()]).toEqual(['tabs']);
  loads.get('tabs')!.next(Page);
  await vi.waitFor(() => expect([...loads.keys()]).toEqual(['tabs', 'register']));
  loads.get('register')!.next(Page);

  isSignedIn = true;
  await router.navigateByUrl('/home');
  await vi.waitFor(() => expect([...loads.keys()]).toEqual(['tabs', 'register', 'search']));
});
