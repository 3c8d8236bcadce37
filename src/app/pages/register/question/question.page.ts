import { Directive } from '@angular/core';
import { type AbstractControl, type FormGroup, Validators } from '@angular/forms';
import type { RadioOption } from '@shared/radio-group/radio-group.component';
import type { AccountType } from '../register-user';
import { RegisterBasePage } from '../register-base.page';

/** The base of the steps that ask one question with a choice of one. */
@Directive()
export abstract class QuestionPage extends RegisterBasePage {
  abstract readonly question: string;
  abstract readonly options: RadioOption[];
  /** The answer is the chosen option, not its id alone. */
  readonly keepsOption: boolean = true;
  readonly answer = this.fb.control<unknown>(null, Validators.required);
  readonly form: FormGroup;

  /** `path` is the place of the answer among the answers, such as "consumer_profile_attributes.type_of_care". */
  constructor(pageName: string, type: AccountType, path: string) {
    super(pageName, type);
    const names = path.split('.');
    const stored = names.reduce<unknown>(
      (value, name) => (value as Record<string, unknown> | null | undefined)?.[name],
      this.account,
    );
    this.answer.reset(stored ?? null);
    this.form = names.reduceRight<AbstractControl>(
      (control, name) => this.fb.group({ [name]: control }),
      this.answer,
    ) as FormGroup;
  }
}
