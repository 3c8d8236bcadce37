import { Validators } from '@angular/forms';

/** No digits, accents or curly apostrophes. */
export const letters = Validators.pattern(/^[a-zA-Z '-]*$/);

/** What a person's names must be like. Screens say it in words of their own. */
export const firstNameRules = [Validators.required, Validators.maxLength(40), letters];
export const lastNameRules = [Validators.required, Validators.minLength(2), letters];
