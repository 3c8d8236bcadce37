import { isRequestEnded } from '@core/api';
import type { UserDraftKind } from '@core/api/schema.generated';
import { SingleFlight } from '@core/util/single-flight';
import type { UserDraftService } from './user-draft.service';

interface Outcome {
  saved(): void;
  failed(failure: unknown): void;
}

/** Writes one job's draft: one save at a time, the newest state next, always into the same draft. */
export class DraftKeeper {
  private newest?: string;
  private isPosted = false;
  isSaving = false;
  private readonly writing = new SingleFlight();

  constructor(
    private readonly drafts: UserDraftService,
    private readonly outcome: Outcome,
    readonly kind: UserDraftKind,
    public id?: string,
  ) {}

  save(content: string): void {
    if (this.isPosted) return;
    this.newest = content;
    void this.writing.run(() => this.write());
  }

  /** Once nothing is on its way any more. */
  settled(): Promise<void> {
    return this.writing.run(() => Promise.resolve());
  }

  /** Once the job is posted. A save that still came would bring the draft back. */
  async delete(): Promise<void> {
    this.isPosted = true;
    this.newest = undefined;
    await this.settled();
    const { kind } = this;
    await this.drafts.createUpdateDeleteUserDraft({ action: 'delete', attributes: { id: this.number, kind } });
  }

  private async write(): Promise<void> {
    this.isSaving = true;
    while (this.newest !== undefined) {
      const content = this.newest;
      this.newest = undefined;
      const attributes = { id: this.number, kind: this.kind, content };
      try {
        const draft = await this.drafts.createUpdateDeleteUserDraft({
          action: this.id ? 'update' : 'create',
          attributes,
        });
        if (!draft?.id) continue;
        this.id = draft.id;
        this.outcome.saved();
      } catch (failure) {
        // Whoever has signed out sends nothing more.
        if (isRequestEnded(failure)) this.newest = undefined;
        this.outcome.failed(failure);
      }
    }
    this.isSaving = false;
  }

  private get number(): number | null {
    return this.id ? Number(this.id) : null;
  }
}
