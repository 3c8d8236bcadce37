import { Component, computed, inject, input } from '@angular/core';
import type { ShortlistEntry } from '@domains/shortlist/shortlist.service';
import { NavController } from '@ionic/angular/nav-controller';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { UserAvatarComponent } from '@shared/avatars/user-avatar.component';
import { IonIcon } from '@shared/icons/icon.component';

/** A worker as the REST resource of searches tells them. */
export interface CarerRecord {
  user_id: string | number;
  name?: string | null;
  avatar?: string | null;
  combined_feedback?: number | null;
  normalized_type?: string | null;
  about?: string | null;
  /** In words. */
  distance?: string | null;
  search_token?: string | null;
  mechanism?: string | null;
}

/** Support workers as cards that open their profiles. */
@Component({
  selector: 'app-carer-list',
  imports: [IonIcon, UserAvatarComponent, UserAvatarGqlComponent],
  templateUrl: './carer-list.component.html',
  styleUrl: './carer-list.component.scss',
})
export class CarerListComponent {
  private readonly navController = inject(NavController);

  readonly profiles = input<(CarerRecord | ShortlistEntry)[]>([]);
  /** All records are entries of the shortlist. */
  readonly isWithGraphQl = input(false);

  protected readonly cards = computed(() =>
    this.profiles().map(record =>
      this.isWithGraphQl() ? cardOfEntry(record as ShortlistEntry) : cardOf(record as CarerRecord),
    ),
  );

  protected viewProfile({ userId, queryParams }: Card): void {
    void this.navController.navigateForward(['/search/view', userId], { queryParams });
  }
}

type Card = ReturnType<typeof cardOf> | ReturnType<typeof cardOfEntry>;

/** Only what the record has is handed to the profile. */
const present = (parameters: Record<string, string | null | undefined>) =>
  Object.fromEntries(Object.entries(parameters).filter(([, value]) => value));

const cardOf = (record: CarerRecord) => ({
  userId: record.user_id,
  record,
  name: record.name,
  rating: record.combined_feedback,
  type: record.normalized_type,
  about: record.about,
  distance: record.distance,
  queryParams: present({ search_token: record.search_token, mechanism: record.mechanism }),
});

const cardOfEntry = ({ mechanism, profile }: ShortlistEntry) => ({
  userId: profile!.user.id,
  avatar: profile!.user.avatar,
  name: profile!.user.truncatedName,
  rating: profile!.combinedFeedback,
  type: profile!.normalizedType,
  about: profile!.about,
  distance: null,
  queryParams: present({ mechanism }),
});
