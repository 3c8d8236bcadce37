import { Component, inject, signal } from '@angular/core';
import { FormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { ProfileSearchService } from '@domains/workers/profile-search.service';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InfiniteScrollMigratedComponent } from '@shared/infinite-scroll/infinite-scroll-migrated.component';
import { InputComponent } from '@shared/input/input.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { ShortlistButtonComponent } from '../shortlist-button.component';
import { WorkerCardsComponent } from '../worker-cards.component';
import { WorkerResults } from '../worker-results';

/** Finds the worker whom a client knows by their first name. */
@Component({
  selector: 'app-worker-search-by-name',
  imports: [
    ButtonComponent,
    CleanSlateComponent,
    HeadingComponent,
    InfiniteScrollMigratedComponent,
    InputComponent,
    IonButtons,
    IonContent,
    IonInput,
    PageHeaderComponent,
    ReactiveFormsModule,
    ShortlistButtonComponent,
    WorkerCardsComponent,
  ],
  templateUrl: './worker-search-by-name.component.html',
  styleUrl: './worker-search-by-name.component.scss',
})
export class WorkerSearchByNameComponent {
  private readonly profileSearchService = inject(ProfileSearchService);
  private readonly showFirstError = injectShowFirstError();

  protected readonly form = inject(FormBuilder).nonNullable.group({ firstName: ['', Validators.required] });
  /** Of the last press on "Search": all pages of its list belong to it, whatever is typed meanwhile. */
  private readonly workerFirstName = signal('');
  protected readonly searchResult = new WorkerResults(after =>
    this.profileSearchService.searchByName(this.workerFirstName(), after),
  );

  protected search(): void {
    const firstName = this.form.getRawValue().firstName.trim();
    if (!firstName || !this.form.valid) {
      this.form.markAllAsTouched();
      this.showFirstError();
      return;
    }
    this.workerFirstName.set(firstName);
    void this.searchResult.search();
  }
}
