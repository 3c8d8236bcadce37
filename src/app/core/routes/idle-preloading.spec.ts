import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, type Route, Router, RouterPreloader, withPreloading } from '@angular/router';
import { firstValueFrom, ReplaySubject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { IdlePreloading } from './idle-preloading';

@Component({ template: '' })
class Page {}

it('loads one screen after the other, also after one that fails', async () => {
  const loads = new Map<string, ReplaySubject<typeof Page>>();
  const screen = (path: string): Route => ({
    path,
    loadComponent: () => {
      if (!loads.has(path)) loads.set(path, new ReplaySubject(1));
      return firstValueFrom(loads.get(path)!);
    },
  });
  TestBed.configureTestingModule({
    providers: [
      provideRouter(
        [{ path: '', pathMatch: 'full', component: Page }, screen('tabs'), screen('search'), screen('register')],
        withPreloading(IdlePreloading),
      ),
    ],
  });
  TestBed.inject(RouterPreloader).setUpPreloading();
  await TestBed.inject(Router).navigateByUrl('/');
  await new Promise(resolve => setTimeout(resolve, 50));
  expect([...loads.keys()]).toEqual(['tabs']);
  loads.get('tabs')!.error(new Error('offline'));
  await vi.waitFor(() => expect([...loads.keys()]).toEqual(['tabs', 'search']));
  loads.get('search')!.next(Page);
  await vi.waitFor(() => expect([...loads.keys()]).toEqual(['tabs', 'search', 'register']));
});
