import { AsyncPipe } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { AccountService } from '@core/account/account.service';
import { ConsumersService } from '@domains/clients/consumers.service';
import { brandImage } from '@core/config/app-config';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { LogoHeaderComponent } from './logo-header.component';

@Component({
  selector: 'app-phone-verification-success',
  imports: [AsyncPipe, ButtonComponent, HeadingComponent, IonContent, IonFooter, IonToolbar, LogoHeaderComponent],
  templateUrl: './phone-verification-success.component.html',
  styleUrl: './phone-verification-success.component.scss',
})
export class PhoneVerificationSuccessComponent {
  private readonly accountService = inject(AccountService);
  private readonly navController = inject(NavController);

  protected readonly picture = brandImage('successful-phone-verification.svg');
  protected readonly firstName = computed(() => this.accountService.user?.firstName);
  protected readonly suburb = computed(() => this.accountService.user?.addressLine2);
  protected readonly enoughCarersInSuburb$ = inject(ConsumersService).getEnoughCarersInSuburb();

  protected async navigateToAccountSettings(): Promise<void> {
    this.accountService.markContactPhoneVerified();
    await this.navController.navigateRoot('/tabs/home', { replaceUrl: true }); // congratulations come once
  }
}
