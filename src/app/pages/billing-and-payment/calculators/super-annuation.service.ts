import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import { LiveChannels } from '@core/live/live-channels';
import { AuthService } from '@core/session';
import type { Dollars } from '@core/util/money';
import type { Observable } from 'rxjs';
import {
  superannuationFiguresDocument,
  type SuperannuationFiguresQuery,
  superBreakdownCalculationDocument,
  type SuperBreakdownCalculationQuery,
} from './super-annuation.generated';

export const BreakdownChannelEnum = {
  SUPER_BREAKDOWN: 'SuperBreakdownChannel',
  TAX_BREAKDOWN: 'TaxBreakdownChannel',
  PAYMENT_DETAILS: 'SuperPaymentsDataTableChannel',
} as const;

export type CalculationType = 'super' | 'tax';

export interface CalculationParameters {
  /** The first and the last day, such as "2026-07-01". */
  startTime: string;
  endTime: string;
  /** In percent. */
  rate: number;
  type: CalculationType;
}

/** Amounts are in dollars. */
export type Figures = NonNullable<SuperannuationFiguresQuery['superannuationFigures']>;
export type BackgroundJob = NonNullable<SuperBreakdownCalculationQuery['superannuationPayments']>;

export interface FileReady {
  job_id: unknown;
  url_for_download: string;
}

export interface PaymentsTable {
  job_id: unknown;
  data: Record<string, { month: string; support_hours: number; earnings: Dollars; indicative_amount: Dollars }[]>;
}

interface Messages {
  SuperBreakdownChannel: FileReady;
  TaxBreakdownChannel: FileReady;
  SuperPaymentsDataTableChannel: PaymentsTable;
}

/** Has the back end reckon what a worker was paid, and what a percentage of it comes to. */
@Service()
export class SuperAnnuationService {
  private readonly api = inject(ApiService);
  private readonly auth = inject(AuthService);
  private readonly liveChannels = inject(LiveChannels);

  async getSuperannuation(parameters: CalculationParameters): Promise<Figures> {
    return (await this.api.gqlQuery(superannuationFiguresDocument, parameters)).superannuationFigures!;
  }

  /** Starts the work on the file, whose address comes over a channel. */
  async getDownloadCsvJobDetail(parameters: CalculationParameters): Promise<BackgroundJob> {
    return (await this.api.gqlQuery(superBreakdownCalculationDocument, parameters)).superannuationPayments!;
  }

  /**
   * The results of the signed-in person's jobs, for as long as somebody listens. `joined` is told when the channel
   * stands: what was ready before that, or during a break, went unheard.
   */
  getChannelBroadcaster<Name extends keyof Messages>(
    channelName: Name,
    joined: () => void,
  ): Observable<Messages[Name]> {
    const user_uid = this.auth.getUser()?.custom.user_uid;
    return this.liveChannels.messages<Messages[Name]>(channelName, { user_uid }, joined);
  }
}
