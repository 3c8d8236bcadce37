export { AccountVerificationComponent } from './account-verification.component';
export { ContactUsComponent } from './contact-us.component';
export { CreditCardConfirmationComponent } from './credit-card-confirmation.component';
