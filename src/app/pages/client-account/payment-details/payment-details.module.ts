import { NgModule, type Type } from '@angular/core';
import { RouterModule } from '@angular/router';
import { CreditCardConfirmationComponent } from '../confirmations';
import { AddFundingOrganizationComponent } from './add-funding-organization.component';
import { PaymentAuthorizationformComponent } from './authorization-form.component';
import { CreditCardComponent } from './credit-card.component';
import { DebitCardComponent } from './debit-card.component';
import { PaymentFundingInformationComponent } from './funding-information.component';
import { PaymentFundingOrganizationsComponent } from './funding-organizations.component';
import { PaymentHomeCarePackageComponent } from './home-care-package.component';
import { PaymentHowToVerifyComponent } from './how-to-verify.component';
import { PaymentInvoiceComponent } from './invoice.component';
import { PaymentNdisLetterComponent } from './ndis-letter.component';
import { PaymentNdisnumberComponent } from './ndis-number.component';
import { PaymentDetailsPage } from './payment-details.page';
import { PowerOfAttorneyStatementComponent } from './power-of-attorney-statement.component';
import { UploadAuthorisationFormComponent } from './upload-authorisation-form.component';

const pages: Record<string, Type<unknown>> = {
  '': PaymentDetailsPage,
  'funding-info': PaymentFundingInformationComponent,
  'power-of-attorney-statement': PowerOfAttorneyStatementComponent,
  'upload-authorisation-form': UploadAuthorisationFormComponent,
  'debit-card': DebitCardComponent,
  'credit-card': CreditCardComponent,
  'credit-card-confirmation': CreditCardConfirmationComponent,
  invoice: PaymentInvoiceComponent,
  'authorization-form': PaymentAuthorizationformComponent,
  'ndis-number': PaymentNdisnumberComponent,
  'home-care-package': PaymentHomeCarePackageComponent,
  'funding-organisation': PaymentFundingOrganizationsComponent,
  'add-organization': AddFundingOrganizationComponent,
  'how-to-verify': PaymentHowToVerifyComponent,
  'upload-ndis-letter': PaymentNdisLetterComponent,
};
const data = { title: 'Payment details' };

@NgModule({
  imports: [RouterModule.forChild(Object.entries(pages).map(([path, component]) => ({ path, component, data })))],
})
export class PaymentDetailsPageModule {}
