import { Directive, inject, input, type OnInit, output } from '@angular/core';
import { StorageService } from '@core/storage/storage.service';

/** A button that puts its banner away. With an id the device remembers that until the person signs out. */
@Directive({ selector: '[zelvoSessionDismissibleButton]', host: { '(click)': 'onClick($event)' } })
export class SessionDismissibleButtonDirective implements OnInit {
  private readonly storage = inject(StorageService);

  readonly bannerId = input<string | null>();
  readonly onVisibilityToggle = output<boolean>();
  private isDismissed = false;

  ngOnInit(): void {
    void this.loadVisibilityStatus();
  }

  onClick(event: Event): void {
    event.stopPropagation();
    this.isDismissed = true;
    if (this.bannerId()) this.storeThenRemoveVisibility();
    else this.broadcastVisibility(false);
  }

  storeThenRemoveVisibility(): void {
    this.storage.set(this.bannerId()!, true).catch(() => {}); // then the banner only comes back sooner
    this.broadcastVisibility(false);
  }

  broadcastVisibility(visible = false): void {
    this.onVisibilityToggle.emit(visible);
  }

  async loadVisibilityStatus(): Promise<void> {
    const id = this.bannerId();
    await this.storage.ready();
    const isStored = !!id && !!(await this.storage.get(id));
    if (!this.isDismissed) this.broadcastVisibility(!isStored);
  }
}
