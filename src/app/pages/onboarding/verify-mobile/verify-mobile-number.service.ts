import { inject, Service } from '@angular/core';
import { answered, ApiService } from '@core/api';

export interface SmsErrors {
  errors?: { title: string; detail: string[] }[];
}

/** Sends codes to the worker's contact number and checks them. */
@Service()
export class VerifyMobileNumberService {
  private readonly api = inject(ApiService);

  sendSMSVerificationCode(): Promise<{ response?: string }> {
    return answered(this.api.get('/sms_verification/new.json', { auth: true }));
  }

  checkSMSVerification(code: string): Promise<SmsErrors & { verified?: boolean }> {
    return answered(this.api.get('/sms_verification/create.json', { auth: true, params: { verification_code: code } }));
  }
}
