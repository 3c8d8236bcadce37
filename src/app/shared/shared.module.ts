import { NgModule } from '@angular/core';
import { FormsModule, ReactiveFormsModule } from '@angular/forms';
import { RouterLink } from '@angular/router';
import { AriaHiddenDirective } from './aria-hidden/aria-hidden.directive';
import { AutoCompleteModalComponent } from './auto-complete/auto-complete-modal.component';
import { SuburbSelectorModalInputComponent } from './auto-complete/suburb-selector-modal-input.component';
import { UserAvatarGqlComponent } from './avatars/user-avatar-gql.component';
import { BannerComponent } from './banner/banner.component';
import { SessionDismissibleButtonDirective } from './banner/session-dismissible-button.directive';
import { ButtonComponent } from './button/button.component';
import { CheckboxGroupComponent } from './checkbox-group/checkbox-group.component';
import { CleanSlateContainerComponent } from './clean-slate/clean-slate-container.component';
import { CollapsibleComponent } from './collapsible/collapsible.component';
import { DateComponent } from './date-fields/date.component';
import { TimeComponent } from './date-fields/time.component';
import { DateTextPipe } from './date-text/date-text.pipe';
import { RemoveTimezoneFromDatePipe } from './date-text/remove-timezone-from-date.pipe';
import { UserExperienceConfirmationModalComponent } from './experience-feedback/user-experience-confirmation-modal.component';
import { UserExperienceFeedbackModalComponent } from './experience-feedback/user-experience-feedback-modal.component';
import { UserExperienceImprovementFeedbackModalComponent } from './experience-feedback/user-experience-improvement-feedback-modal.component';
import { FeatureTileComponent } from './feature-tile/feature-tile.component';
import { ViewFormattedEditorTextComponent } from './formatted-editor-text/view-formatted-editor-text.component';
import { HeadingComponent } from './heading/heading.component';
import { HowItWorksComponent } from './how-it-works/how-it-works.component';
import { InputComponent } from './input/input.component';
import { ModalBackComponent } from './modal-back/modal-back.component';
import { MomentDisplayComponent } from './moment-display/moment-display.component';
import { NdisPriceLimitAlertComponent } from './ndis-price-limit-alert/ndis-price-limit-alert.component';
import { NumericInputComponent } from './numeric-input/numeric-input.component';
import { OpenLinkButtonDirective } from './open-link/open-link-button.directive';
import { ConfirmationPopoverComponent } from './popovers/confirmation-popover.component';
import { ViewOtherUserProfileDirective } from './profile-links/view-other-user-profile.directive';
import { RadioGroupComponent } from './radio-group/radio-group.component';
import { StarRatingComponent } from './star-rating/star-rating.component';
import { AgrStatusMapPipe } from './status-chips/agr-status-map.pipe';
import { AgreementStatusChipIconPipe } from './status-chips/agreement-status-chip-icon.pipe';
import { AgreementStatusChipComponent } from './status-chips/agreement-status-chip.component';
import { AgreementStatusColorPipe } from './status-chips/agreement-status-color.pipe';
import { JobStatusChipsComponent } from './status-chips/job-status-chips.component';
import { TermsAndConditionsModalComponent } from './terms-and-conditions/terms-and-conditions-modal.component';
import { WorkerServiceTermsComponent } from './worker-services/worker-service-terms.component';
import { WorkerServiceComponent } from './worker-services/worker-service.component';
import { WorkerServicesComponent } from './worker-services/worker-services.component';

/** The branded kit with the forms and directives that screens need beside it. The compiler drops what none uses. */
const kit = [
  AgreementStatusChipComponent,
  AgreementStatusChipIconPipe,
  AgreementStatusColorPipe,
  AgrStatusMapPipe,
  AriaHiddenDirective,
  AutoCompleteModalComponent,
  BannerComponent,
  ButtonComponent,
  CheckboxGroupComponent,
  CleanSlateContainerComponent,
  CollapsibleComponent,
  ConfirmationPopoverComponent,
  DateComponent,
  DateTextPipe,
  FeatureTileComponent,
  FormsModule,
  HeadingComponent,
  HowItWorksComponent,
  InputComponent,
  JobStatusChipsComponent,
  ModalBackComponent,
  MomentDisplayComponent,
  NdisPriceLimitAlertComponent,
  NumericInputComponent,
  OpenLinkButtonDirective,
  RadioGroupComponent,
  ReactiveFormsModule,
  RemoveTimezoneFromDatePipe,
  RouterLink,
  SessionDismissibleButtonDirective,
  StarRatingComponent,
  SuburbSelectorModalInputComponent,
  TermsAndConditionsModalComponent,
  TimeComponent,
  UserAvatarGqlComponent,
  UserExperienceConfirmationModalComponent,
  UserExperienceFeedbackModalComponent,
  UserExperienceImprovementFeedbackModalComponent,
  ViewFormattedEditorTextComponent,
  ViewOtherUserProfileDirective,
  WorkerServiceComponent,
  WorkerServicesComponent,
  WorkerServiceTermsComponent,
];

@NgModule({ imports: kit, exports: kit })
export class SharedModule {}
