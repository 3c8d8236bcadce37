import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import type { UpdateWorkerAvailabilityInput } from '@core/api/schema.generated';
import { dateText, fromTwentyFourHours } from '@core/dates';
import { toTitleCase } from '@core/util/title-case';
import type { ListedDay } from '@shared/week-times/week-list.component';
import {
  availibilityDesiredHoursDocument,
  isAvailableDocument,
  isAvailableForJobOpportunitiesDocument,
  updateWorkerAvailabilityDocument,
  type UpdateWorkerAvailabilityMutation,
  workersAvailabilityDocument,
  type WorkersAvailabilityQuery,
} from './availability.generated';

export type WorkersAvailability = NonNullable<NonNullable<WorkersAvailabilityQuery['workerProfile']>['availability']>;
export type AvailabilityToggle = 'available' | 'availableForJobOpportunities';

const clockTime = (time: string | null) => dateText(fromTwentyFourHours(time), 'weeklySlot');

/** When the signed-in worker can work, and what they want to hear about. */
@Service()
export class AvailabilityService {
  private readonly api = inject(ApiService);

  readonly availableDaysHoursOptions = [
    { shortDay: 'Mon', day: 'monday', hour: 'mondayTimes' },
    { shortDay: 'Tues', day: 'tuesday', hour: 'tuesdayTimes' },
    { shortDay: 'Wed', day: 'wednesday', hour: 'wednesdayTimes' },
    { shortDay: 'Thu', day: 'thursday', hour: 'thursdayTimes' },
    { shortDay: 'Fri', day: 'friday', hour: 'fridayTimes' },
    { shortDay: 'Sat', day: 'saturday', hour: 'saturdayTimes' },
    { shortDay: 'Sun', day: 'sunday', hour: 'sundayTimes' },
  ] as const;

  /** A worker's week in words. While no times are given, the days have room for their whole names. */
  listWeek(availability: Partial<WorkersAvailability>): ListedDay[] {
    const hasTimes = this.availableDaysHoursOptions.some(({ hour }) => availability[hour]?.length);
    return this.availableDaysHoursOptions.map(({ day, shortDay, hour }) => ({
      name: hasTimes ? shortDay : toTitleCase(day),
      isOn: !!availability[day],
      times: (availability[hour] ?? []).map(({ startTime, endTime }) => [clockTime(startTime), clockTime(endTime)]),
    }));
  }

  async getWorkersAvailability(): Promise<WorkersAvailability | null | undefined> {
    return (await this.api.gqlQuery(workersAvailabilityDocument, {})).workerProfile?.availability;
  }

  /** A week; null while the worker has set no goal. */
  async getAvailibilityDesiredHours(): Promise<number | null | undefined> {
    return (await this.api.gqlQuery(availibilityDesiredHoursDocument, {})).workerProfile?.availability?.desiredHours;
  }

  async getWorkerAvailabilityToggleStatus(field: AvailabilityToggle): Promise<boolean | null | undefined> {
    if (field === 'available') {
      return (await this.api.gqlQuery(isAvailableDocument, {})).workerProfile?.availability?.available;
    }
    const { workerProfile } = await this.api.gqlQuery(isAvailableForJobOpportunitiesDocument, {});
    return workerProfile?.availability?.availableForJobOpportunities;
  }

  /** Sends only what changes. */
  async updateWorkersAvailability(
    input: UpdateWorkerAvailabilityInput,
  ): Promise<UpdateWorkerAvailabilityMutation['updateWorkerAvailability']> {
    const variables = { UpdateWorkerAvailabilityInput: input };
    return (await this.api.gqlMutation(updateWorkerAvailabilityDocument, variables)).updateWorkerAvailability;
  }
}
