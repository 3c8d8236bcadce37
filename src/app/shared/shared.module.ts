import { NgModule } from '@angular/core';
import { FormsModule, ReactiveFormsModule } from '@angular/forms';
import { RouterLink } from '@angular/router';
import { AriaHiddenDirective } from './aria-hidden/aria-hidden.directive';
import { ButtonComponent } from './button/button.component';
import { CheckboxGroupComponent } from './checkbox-group/checkbox-group.component';
import { DateComponent } from './date-fields/date.component';
import { TimeComponent } from './date-fields/time.component';
import { WhitespaceRequiredDirective } from './forms/whitespace-required.directive';
import { HeadingComponent } from './heading/heading.component';
import { InputComponent } from './input/input.component';
import { ModalBackComponent } from './modal-back/modal-back.component';
import { MomentDisplayComponent } from './moment-display/moment-display.component';
import { NumericInputComponent } from './numeric-input/numeric-input.component';
import { OpenLinkButtonDirective } from './open-link/open-link-button.directive';
import { RadioGroupComponent } from './radio-group/radio-group.component';
import { ViewOtherUserProfileDirective } from './profile-links/view-other-user-profile.directive';

/** The branded kit with the forms and directives that screens need beside it. The compiler drops what none uses. */
const kit = [
  AriaHiddenDirective,
  ButtonComponent,
  CheckboxGroupComponent,
  DateComponent,
  FormsModule,
  HeadingComponent,
  InputComponent,
  ModalBackComponent,
  MomentDisplayComponent,
  NumericInputComponent,
  OpenLinkButtonDirective,
  RadioGroupComponent,
  ReactiveFormsModule,
  RouterLink,
  TimeComponent,
  ViewOtherUserProfileDirective,
  WhitespaceRequiredDirective,
];

@NgModule({ imports: kit, exports: kit })
export class SharedModule {}
