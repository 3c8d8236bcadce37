import { Component, computed, inject, input, Pipe, type PipeTransform } from '@angular/core';
import type { JobShare } from '@domains/jobs/jobs.service';
import { AuthService } from '@core/session';
import { toTitleCase } from '@core/util/title-case';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { IonIcon } from '@shared/icons/icon.component';

type Named = Pick<JobShare, 'fullName'>;

/** The first two people by first name and initial: "Ana T, Tom B". */
@Pipe({ name: 'condensedNamesList' })
export class CondensedNamesListPipe implements PipeTransform {
  transform(matches: readonly Named[]): string {
    const names = matches.slice(0, 2).map(({ fullName }) => {
      const [first = '', second = ''] = (fullName ?? '').split(' ');
      return `${toTitleCase(first)} ${second.charAt(0).toUpperCase()}`.trim();
    });
    return names.join(', ');
  }
}

/** Tells a client with whom a job was shared. */
@Component({
  selector: 'app-job-shared-with-names',
  imports: [CondensedNamesListPipe, IonIcon, UserAvatarGqlComponent],
  template: `
    @if (matches().length) {
      @if (mode() === 'sharePrompt') {
        <ion-icon name="zv-lock-line" aria-hidden="true" />
        <span>Shared only with {{ matches() | condensedNamesList }}{{ others() && ' ' + others() }}</span>
      } @else {
        @if (mode() === 'publicJob') {
          <ion-icon name="zv-lock-line" color="grey-300" aria-hidden="true" />
        }
        <span>{{ mode() === 'publicJob' ? 'Shared with' : 'with' }}</span>
        <span class="faces">
          @for (match of matches().slice(0, 5); track match.id) {
            <user-avatar-gql avatarSize="small" [size]="32" [avatar]="match.avatar" [name]="match.fullName" />
          }
        </span>
        <span>{{ matches() | condensedNamesList }} {{ others() || 'only' }}</span>
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 0.25rem 0.5rem;
    }
    .faces {
      display: flex;
    }
    .faces > * + * {
      margin-inline-start: -0.5rem;
    }
    ion-icon {
      width: 1.25rem;
      height: 1.25rem;
    }
  `,
  host: { '[style.display]': "isConsumer ? null : 'none'" },
})
export class JobSharedWithNamesComponent {
  protected readonly isConsumer = inject(AuthService).userIs('consumer');

  readonly matches = input<JobShare[]>([]);
  readonly mode = input<'sharePrompt' | 'privateJob' | 'publicJob'>('sharePrompt');

  protected readonly others = computed(() => {
    const more = this.matches().length - 2;
    if (more < 1) return '';
    return more === 1 ? 'and 1 other' : `and ${more} others`;
  });
}
