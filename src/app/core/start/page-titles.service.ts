import { inject, Service } from '@angular/core';
import { Title } from '@angular/platform-browser';
import { type ActivatedRouteSnapshot, NavigationEnd, Router } from '@angular/router';
import { filter, map, pairwise } from 'rxjs';
import { AppConfig } from '../config/app-config';
import { FirebaseAnalyticsService } from '../services/analytics/firebase-analytics.service';

/** After each navigation: names the document, reports the page, and remembers where the person came from. */
@Service()
export class PageTitles {
  private readonly router = inject(Router);
  private readonly title = inject(Title);
  private readonly firebaseAnalyticsService = inject(FirebaseAnalyticsService);

  follow(): void {
    const navigations = this.router.events.pipe(filter(event => event instanceof NavigationEnd));
    navigations.subscribe(() => {
      const title = this.currentTitle();
      this.title.setTitle(title);
      this.firebaseAnalyticsService.logPageEvent(title);
    });
    navigations
      .pipe(
        map(({ urlAfterRedirects }) => urlAfterRedirects),
        pairwise(),
      )
      .subscribe(([previousUrl]) => localStorage.setItem('previousUrl', JSON.stringify(previousUrl)));
  }

  private currentTitle(): string {
    let route = this.router.routerState.snapshot.root;
    while (route.firstChild) route = route.firstChild;
    return titleOf(route);
  }
}

export function titleOf({ data }: ActivatedRouteSnapshot): string {
  return (data['title'] as string | undefined) ?? AppConfig.brand.name;
}
