import { NgTemplateOutlet } from '@angular/common';
import {
  afterRenderEffect,
  Component,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  type OnInit,
  signal,
  untracked,
} from '@angular/core';
import { describeFailure } from '@core/api';
import { dateText } from '@core/dates';
import { Phone } from '@core/device/phone';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { injectOwnPage } from '@core/routes/own-page';
import { Latest } from '@core/util/latest';
import { dollarsIn } from '@core/util/money';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { ButtonComponent } from '@shared/button/button.component';
import { DateTextPipe } from '@shared/date-text/date-text.pipe';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { TitleCasePipe } from '@shared/words/title-case.pipe';
import { BsbNumberPipe, formatBsbNumber } from '../bsb-number';
import { CentsPipe } from '@shared/money/cents.pipe';
import { injectIsEligibleForSameDayPayout } from '../payout-flow';
import { TaxAndSuperSyncService } from '../tax-and-super-sync.service';
import type { Wallet, WalletKind, WalletTransaction, WalletWithTransactions } from '../wallet';
import { type CsvRow, csvText } from './csv-file';

/** As it was loaded for a wallet. */
interface History {
  kind: WalletKind;
  wallet: Wallet;
  record: WalletWithTransactions;
}

/** More than a screen shows. The others follow, so many in one frame that the list can be scrolled meanwhile. */
const entriesAtOnce = 20;
const entriesPerFrame = 3;

/** The history of one wallet at a time, to read and to save. */
@Component({
  selector: 'app-tax-and-super-sync-wallet-transactions',
  imports: [
    BsbNumberPipe,
    ButtonComponent,
    CentsPipe,
    DateTextPipe,
    HeadingComponent,
    IonChip,
    IonIcon,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    NgTemplateOutlet,
    NotLoadedComponent,
    TitleCasePipe,
  ],
  templateUrl: './wallet-transactions.component.html',
  styleUrl: './wallet-transactions.component.scss',
})
export class TaxAndSuperSyncWalletTransactionsComponent implements OnInit {
  private readonly overlays = inject(OverlaysService);
  private readonly ownPage = injectOwnPage();
  private readonly phone = inject(Phone);
  private readonly taxAndSuperSyncService = inject(TaxAndSuperSyncService);
  private readonly loading = new Latest();

  readonly superWallet = input<Wallet | null>();
  readonly taxWallet = input<Wallet | null>();

  protected readonly isEligibleForSameDayPayout = injectIsEligibleForSameDayPayout();
  protected readonly selectedWalletKind = signal<WalletKind>('super');
  protected readonly history = signal<History | undefined>(undefined);
  protected readonly hasFailed = signal(false);
  protected readonly entries = computed(() => this.history()?.record.walletTransactions ?? []);
  private readonly drawn = linkedSignal<History | undefined, number>({
    source: this.history,
    computation: (history, previous) =>
      previous && previous.source?.kind === history?.kind ? previous.value : entriesAtOnce,
  });
  protected readonly drawnEntries = computed(() => this.entries().slice(0, this.drawn()));

  private readonly selectedWallet = computed(() =>
    this.selectedWalletKind() === 'super' ? this.superWallet() : this.taxWallet(),
  );

  constructor() {
    // A list that was loaded anew may have new entries, such as a balance that was asked back.
    effect(() => {
      const kind = this.selectedWalletKind();
      const wallet = this.selectedWallet();
      if (wallet) untracked(() => this.show(kind, wallet));
    });
    afterRenderEffect(() => {
      const drawn = this.drawn();
      if (drawn < this.entries().length) requestAnimationFrame(() => this.drawn.set(drawn + entriesPerFrame));
    });
  }

  ngOnInit(): void {
    if (!this.superWallet()) this.selectedWalletKind.set('tax');
  }

  protected setWalletKind({ detail }: Event & { detail?: { value?: unknown } }): void {
    this.selectedWalletKind.set(detail?.value as WalletKind);
  }

  protected async downloadWalletTransactionCSV(): Promise<void> {
    try {
      await this.phone.saveFile(this.getCSVDownloadFileName(), csvText(this.getTransactionCSVRows()), 'text/csv');
    } catch (failure) {
      console.error('The history could not be saved.', describeFailure(failure));
      const message = 'An error has occurred. Please try again later.';
      await this.overlays.alert({ ...notice('Something went wrong', message), mood: 'error' });
    }
  }

  getTransactionCSVRows(): CsvRow[] {
    const isPlan = this.isEligibleForSameDayPayout();
    return this.entries().map(entry => {
      const isCredit = entry.transactionType === 'credit';
      const amount = dollarsIn(entry.amount);
      return {
        Date: dateText(entry.createdAt, 'walletHistory'),
        Identifier: entry.identifier,
        Descriptor: isPlan ? this.getSameDayPayoutDescription(entry) : entry.description,
        [isPlan ? 'Paid in' : 'Contributed']: isCredit ? amount : 0,
        'Paid out': isCredit ? 0 : amount,
      };
    });
  }

  getSameDayPayoutDescription({ invoiceNumber, description, account, reference }: WalletTransaction): string {
    const lines = [
      `Contribution from Invoice ${invoiceNumber ?? ''}`,
      description,
      account!.name,
      reference,
      `${formatBsbNumber(account!.bsbNumber) ?? ''} ${account!.number ?? ''}`,
    ];
    return lines.filter(line => line?.trim()).join('\n');
  }

  getCSVDownloadFileName(): string {
    return `${this.history()?.kind}-wallet-transaction-${new Date().toLocaleDateString()}`;
  }

  private show(kind: WalletKind, wallet: Wallet): void {
    if (this.history()?.wallet === wallet) this.loading.drop();
    else void this.getWalletTransaction(kind, wallet);
  }

  protected readonly tryAgain = async (): Promise<void> => {
    const wallet = this.selectedWallet();
    if (wallet) await this.getWalletTransaction(this.selectedWalletKind(), wallet);
  };

  private async getWalletTransaction(kind: WalletKind, wallet: Wallet): Promise<void> {
    this.hasFailed.set(false);
    try {
      const record = await this.loading.ask(() => this.taxAndSuperSyncService.getWalletTransaction(wallet.id));
      if (record) this.history.set({ kind, wallet, record });
    } catch (failure) {
      // No list stands under the name of the other wallet.
      const shown = this.history();
      if (shown) this.selectedWalletKind.set(shown.kind);
      else this.hasFailed.set(true);
      if (this.ownPage.isOnTop()) await this.overlays.tellFailure(failure);
    }
  }
}
