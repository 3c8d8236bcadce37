import { Directive, inject } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import { AccountService, type AccountUser } from '@core/account/account.service';
import { GraphQlErrorCode, hasGraphQlErrorCode } from '@core/api';
import type { UserAccountUpdateAttributes } from '@core/api/schema.generated';
import { getStateNameMap } from '@core/options/option-lists';
import { BasePage } from '@core/overlays/base-page';
import { notice } from '@core/overlays/plain-alerts';
import { actionFailed, fillInFields } from '@core/overlays/texts';
import { injectOwnPage } from '@core/routes/own-page';
import { SingleFlight } from '@core/util/single-flight';
import { injectShowFirstError } from '@shared/forms/show-first-error';

/** The base of the dialogs in which people change their own account record: all of them save by one rule. */
@Directive()
export abstract class AccountBasePage extends BasePage {
  protected readonly accountService = inject(AccountService);
  private readonly ownPage = injectOwnPage();
  private readonly showFirstError = injectShowFirstError();
  private readonly saving = new SingleFlight<boolean>();

  abstract readonly form: FormGroup;
  readonly category?: string;
  /** The names of the states and their abbreviations, both ways. */
  protected readonly states = getStateNameMap();
  /** As it was when the page opened. */
  protected user: AccountUser | null = null;

  protected readonly close = () => this.closeModal(undefined);

  /** The page's name is its key, and begins the message of success; without one, the category does. */
  constructor(pageName: string, category?: string) {
    super();
    this.pageName = pageName;
    this.category = category;
  }

  loadAccountData(): void {
    this.user = this.accountService.user;
  }

  /** True when the back end has taken the changes. A silent save leaves it to the page to say so, and to close. */
  save(isSilent = false, invalidMessage = fillInFields): Promise<boolean> {
    return this.saving.run(() => this.saveOnce(isSilent, invalidMessage));
  }

  /** What the back end gets of the form's values. */
  protected attributesOf({ confirmPassword, ...values }: Record<string, unknown>): UserAccountUpdateAttributes {
    const { email, password } = values as { email?: string; password?: string };
    if (email) values['email'] = email.toLowerCase();
    if (!password) delete values['password'];
    if (confirmPassword) values['passwordConfirmation'] = confirmPassword;
    return values;
  }

  /** What the form needs to know from the back end before it can be saved. */
  protected async check(): Promise<void> {}

  private async saveOnce(isSilent: boolean, invalidMessage: string): Promise<boolean> {
    try {
      await this.check();
    } catch (failure) {
      await this.overlays.tellFailure(failure, actionFailed);
      return false;
    }
    // Not "invalid": a form whose password is still being checked is neither.
    if (!this.form.valid) {
      this.form.markAllAsTouched();
      this.showFirstError();
      await this.overlays.alert(notice('Invalid Data', invalidMessage));
      return false;
    }
    const { email, password } = this.form.value as { email?: string; password?: string };
    if (email && email === password) {
      const message = "Password and email address can't be the same. Please use a different password.";
      await this.overlays.alert(notice('Invalid Data', message));
      return false;
    }
    try {
      const attributes = this.attributesOf(this.form.getRawValue());
      const result = await this.overlays.busy('', () => this.accountService.update(attributes));
      if (!isSilent && this.ownPage.isOnTop()) await this.tellSuccess(result);
      return true;
    } catch (failure) {
      await this.tellRefusal(failure);
      return false;
    }
  }

  private async tellSuccess(result: unknown): Promise<void> {
    const name = this.pageName || (this.category ?? '');
    await this.overlays.alert(notice('Success', `${name.charAt(0).toUpperCase()}${name.slice(1)} updated.`));
    await this.closeModal(result);
  }

  private async tellRefusal(failure: unknown): Promise<void> {
    if (!hasGraphQlErrorCode(failure, GraphQlErrorCode.BANNED_EMAIL)) {
      return this.overlays.tellFailure(failure, undefined, this.form);
    }
    this.form.get('email')?.setErrors({ bannedEmail: true });
    this.form.get('email')?.markAsTouched();
    this.showFirstError();
  }
}
