import type { HttpResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { answered, ApiService } from '@core/api';
import type { ResourceDocument } from '@core/rest/rest-api-client';
import { NavController } from '@ionic/angular/nav-controller';
import { type AccountType, type Answers, RegisterUser, type Voucher } from './register-user';
import { getNextStep } from './step-graph';

/**
 * Holds what a visitor answers on the way to an account. The answers, a password among them, live in memory alone until
 * one request creates the account.
 */
@Service()
export class RegisterService {
  private readonly api = inject(ApiService);
  private readonly navController = inject(NavController);
  private registerUser = new RegisterUser();

  /** A copy of the answers. The records inside it are the stored ones. */
  get(): Answers {
    return { ...this.registerUser.answers };
  }

  getRegisterUser(): RegisterUser {
    return this.registerUser;
  }

  resetUser(fields: Answers = {}): void {
    this.registerUser = new RegisterUser({ ...fields });
  }

  updateProperties(fields: Answers): void {
    this.registerUser.updateProperties(fields);
  }

  /** Stores a step's answers and moves on. Another kind of account begins with a new record. */
  async updateUserAndContinue(fields: Answers, step: string): Promise<void> {
    const { account_type } = this.registerUser.answers;
    if (fields.account_type && fields.account_type !== account_type) this.resetUser(fields);
    else this.updateProperties(fields);
    await this.next(step);
  }

  async next(step: string): Promise<void> {
    this.removePropertyFromRegisterUserObject(step);
    const { account_type: type, userAlreadyExist } = this.registerUser.answers;
    const address = ['/register', type!, getNextStep(this.registerUser, type!, step)];
    // Nothing leads back into a sign-up that has made an account.
    if (userAlreadyExist === false) await this.navController.navigateRoot(address);
    else await this.navController.navigateForward(address);
  }

  /** False when the answers are of another kind of account, or none; then they are gone, and the person starts again. */
  resetDataOnIncorrectRedirection(type: AccountType): boolean {
    if (this.registerUser.answers.account_type === type) return true;
    void this.resetUserAndRedirect();
    return false;
  }

  async resetUserAndRedirect(): Promise<void> {
    this.resetUser();
    await this.navController.navigateRoot('/login');
  }

  /** Another kind of support asks anew whether a provider may call. */
  removePropertyFromRegisterUserObject(step: string): void {
    if (step === 'support-type')
      delete this.registerUser.answers.consumer_profile_attributes?.request_call_from_quillby;
  }

  /** The status tells a new account, 201, from an address that has one already. */
  signup(body: ReturnType<RegisterUser['getAPIPostData']>): Promise<HttpResponse<unknown>> {
    return answered(this.api.postForResponse('/users.json', body));
  }

  /** Null for a code that the back end doesn't know, and when it can't be asked. */
  async checkVoucherValidity(code: string): Promise<Voucher | null> {
    try {
      const path = '/api/v1/vouchers/validate_voucher.json';
      const answer = await this.api.get<ResourceDocument<Voucher>>(path, { params: { voucher_code: code } });
      return answer?.data.attributes ?? null;
    } catch {
      return null;
    }
  }
}
