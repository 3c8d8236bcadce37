import { inject, Service } from '@angular/core';
import { answered, ApiService } from '@core/api';

/** Sends codes to the worker's contact number and checks them. */
@Service()
export class VerifyMobileNumberService {
  private readonly api = inject(ApiService);

  sendSMSVerificationCode(): Promise<{ response?: string }> {
    return answered(this.api.get('/sms_verification/new.json', { auth: true }));
  }

  checkSMSVerification(code: string): Promise<{ verified?: boolean }> {
    return answered(this.api.get('/sms_verification/create.json', { auth: true, params: { verification_code: code } }));
  }
}
