import type { HttpErrorResponse } from '@angular/common/http';
import { inject, Service, signal } from '@angular/core';
import { ApiService, isRequestEnded, type RestErrors } from '@core/api';
import { forgetAtSignOut } from '@core/session';
import { StorageService } from '@core/storage/storage.service';
import { Latest } from '@core/util/latest';
import {
  BehaviorSubject,
  defer,
  filter,
  finalize,
  interval,
  map,
  type Observable,
  startWith,
  type Subscription,
  takeWhile,
  timer,
} from 'rxjs';

export enum ResendState {
  BASE = 'Base',
  SENDING = 'Sending',
  THROTTLED = 'Throttled',
}

interface SendingOptions {
  onlySendFirstTime: boolean;
  changeNumber: boolean;
}

/** "OK", or the back end's words when the person has used up the codes. */
interface SendingAnswer {
  response?: string;
}

type Outcome = SendingAnswer | HttpErrorResponse;

interface CheckAnswer extends RestErrors {
  verified?: boolean;
}

const secondsBetweenCodes = 60;
const sentNoticeMs = 1000;

/** Sends codes to the person's contact number and checks them. The countdown to the next code outlives the pages. */
@Service()
export class VerifyContactNumberService {
  private readonly api = inject(ApiService);
  private readonly storage = inject(StorageService);

  readonly storageKey = 'hasAlreadySentSMSCode';
  readonly resendDelay = 1000;
  private readonly resendState$ = new BehaviorSubject(ResendState.BASE);
  private readonly resendTimer$ = new BehaviorSubject(0);
  /** Whether a code has gone to the present number; "due" while that is not known. */
  readonly delivery = signal<'due' | 'sent' | 'failed'>('due');
  private readonly requests = new Latest();
  private countdown?: Subscription;

  constructor() {
    forgetAtSignOut(() => this.startAnew());
  }

  getResendState(): Observable<ResendState> {
    return this.resendState$.asObservable();
  }

  getResendTimer(): Observable<number> {
    return this.resendTimer$.asObservable();
  }

  /**
   * Gives the answer, or the failure when the code could not be sent. Gives nothing when no code is due, or when nobody
   * waits for the answer any more. A changed number needs its code at once, whatever else is under way.
   */
  sendSMSVerificationCode(options: SendingOptions): Observable<Outcome> {
    return defer(() => this.sendIfDue(options)).pipe(filter(answer => answer !== undefined));
  }

  /** Undefined when the request ended without an answer, about which the person knows. */
  checkSMSVerification(code: string): Promise<CheckAnswer | undefined> {
    const options = { auth: true, params: { verification_code: code } };
    return this.api.get<CheckAnswer>('/sms_verification/create.json', options);
  }

  startTimer(): void {
    this.countdown?.unsubscribe();
    this.resendState$.next(ResendState.THROTTLED);
    this.countdown = interval(this.resendDelay)
      .pipe(
        map(steps => secondsBetweenCodes - 1 - steps),
        startWith(secondsBetweenCodes),
        takeWhile(secondsLeft => secondsLeft >= 0),
        finalize(() => this.resendState$.next(ResendState.BASE)),
      )
      .subscribe(secondsLeft => this.resendTimer$.next(secondsLeft));
  }

  private async sendIfDue({ onlySendFirstTime, changeNumber }: SendingOptions): Promise<Outcome | undefined> {
    if (changeNumber) await this.storage.remove(this.storageKey);
    const wasSent = !!(await this.storage.get(this.storageKey));
    this.delivery.set(wasSent ? 'sent' : 'due');
    if ((wasSent && onlySendFirstTime) || (this.resendState$.value !== ResendState.BASE && !changeNumber)) {
      return undefined;
    }
    this.countdown?.unsubscribe();
    this.resendState$.next(ResendState.SENDING);
    const answer = await this.requests.ask(() => this.send());
    if (answer === undefined) return undefined;
    if (answer && 'response' in answer && answer.response === 'OK') {
      this.delivery.set('sent');
      void this.storage.set(this.storageKey, true);
      this.countdown = timer(sentNoticeMs).subscribe(() => this.startTimer());
    } else {
      if (!wasSent) this.delivery.set('failed');
      this.resendState$.next(ResendState.BASE);
    }
    return answer ?? undefined;
  }

  /** Null when the request ended on its way. */
  private async send(): Promise<Outcome | null> {
    try {
      return (await this.api.get<SendingAnswer>('/sms_verification/new.json', { auth: true })) ?? null;
    } catch (failure) {
      if (isRequestEnded(failure)) return null;
      const reason = ((failure as HttpErrorResponse).error as RestErrors | null)?.errors?.[0];
      return reason?.title === 'base' ? { response: reason.detail?.[0] ?? '' } : (failure as HttpErrorResponse);
    }
  }

  private startAnew(): void {
    this.requests.drop();
    this.countdown?.unsubscribe();
    this.delivery.set('due');
    this.resendState$.next(ResendState.BASE);
    this.resendTimer$.next(0);
  }
}
