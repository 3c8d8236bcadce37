import { Component, computed, input, type OnInit, signal } from '@angular/core';
import { outputFromObservable } from '@angular/core/rxjs-interop';
import { brandImage } from '@core/config/app-config';
import { Subject } from 'rxjs';
import { ButtonComponent } from '../button/button.component';
import { HeadingComponent } from '../heading/heading.component';

/** Says that there is nothing here, and what to do about it. */
@Component({
  selector: 'zelvo-clean-slate',
  imports: [ButtonComponent, HeadingComponent],
  templateUrl: './clean-slate.component.html',
  styleUrl: './clean-slate.component.scss',
  host: { '[class.align-top]': 'alignTop()' },
})
export class CleanSlateComponent implements OnInit {
  private readonly actions = new Subject<void>();

  readonly cHeading = input<string | null>();
  readonly isHeading = input(true);
  readonly cBody = input<string | null>();
  readonly cActionText = input<string | null>();
  readonly cHeadingClasses = input<string>();
  readonly textColor = input<string>();
  readonly notFoundImage = input<string>();
  readonly alignTop = input(false);
  readonly category = input('');
  readonly contactUs = input(false);
  readonly cAction = outputFromObservable(this.actions);

  /** Only who listens to the action gets its button. */
  protected readonly hasAction = signal(false);
  protected readonly color = computed(() => this.textColor() || 'grey-500');
  protected readonly image = computed(() => this.notFoundImage() && brandImage(`${this.notFoundImage()}.svg`));
  protected readonly heading = computed(
    () => this.cHeading() || (this.hasAction() ? 'No results found' : 'Your tab is empty'),
  );
  protected readonly body = computed(
    () => this.cBody() || (this.hasAction() ? "We couldn't find exact matches for your search." : ''),
  );

  ngOnInit(): void {
    this.hasAction.set(this.actions.observed);
  }

  emitEvent(): void {
    this.actions.next();
  }
}
