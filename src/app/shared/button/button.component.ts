import {
  booleanAttribute,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  numberAttribute,
  type OnInit,
  output,
  SecurityContext,
} from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { tellDropped } from '@core/util/dropped-press';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@shared/icons/icon.component';

type Size = 'small' | 'default' | 'large';
type Fill = 'solid' | 'outline' | 'clear';

interface Look {
  color: string;
  fill: Fill | undefined;
  size?: Size;
  shape?: 'round';
}

/** Where a category leaves its size out, a block button has the size that the screen asks for. */
const looks: Record<string, Look> = {
  'orange-500': { color: 'orange-500', fill: 'solid' },
  'purple-500': { color: 'purple-500', fill: 'solid' },
  link: { color: 'purple-400', fill: 'clear', size: 'small' },
  'header-detailed': { color: 'purple-500', fill: 'clear', size: 'small' },
  'clear-purple': { color: 'purple-500', fill: 'clear', size: 'default' },
  outline: { color: 'purple-500', fill: 'outline', size: 'default' },
  rounded: { color: 'purple-500', fill: 'outline', size: 'small', shape: 'round' },
};

/** The one button of the app. */
@Component({
  selector: 'zelvo-button',
  imports: [IonButton, IonIcon],
  templateUrl: './button.component.html',
  styleUrl: './button.component.scss',
})
export class ButtonComponent implements OnInit {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly sanitizer = inject(DomSanitizer);

  readonly category = input('orange-500');
  readonly buttonType = input<'button' | 'submit' | 'reset'>('button');
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly color = input('orange-500');
  readonly ariaLabel = input<string>();
  /** Of what it opens and closes, for screen readers. */
  readonly isExpanded = input<boolean>();
  readonly icon = input<string>();
  readonly iconSlot = input<'start' | 'end'>('start');
  readonly expand = input<'block' | 'full'>();
  readonly alignLeft = input(false, { transform: booleanAttribute });
  readonly alignTop = input(false, { transform: booleanAttribute });
  readonly size = input<Size>('default');
  /** Followed by the router's own directive on this element; the inner button only repeats it. */
  readonly routerLink = input<unknown>();
  readonly href = input<string>();
  readonly fill = input<Fill | ''>('');
  /** Presses within this time after one that counted are dropped, as slips. Read once. */
  readonly throttleTime = input(0, { transform: numberAttribute });
  readonly onClick = output();

  protected readonly isIconOnly = computed(() => this.category() === 'icon-only');
  protected readonly look = computed(() => this.findLook());
  protected readonly address = computed(
    () => this.sanitizer.sanitize(SecurityContext.URL, this.href() ?? null) ?? undefined,
  );

  private throttleMs = 0;
  private lastPress = -Infinity;

  constructor() {
    // Before the press reaches anything on this element: what is dropped neither submits a form nor follows a link.
    this.element.addEventListener('click', press => this.dropRepeated(press), { capture: true });
    // The router's directive would make this element a second stop for the keyboard.
    effect(() => {
      this.routerLink();
      this.element.removeAttribute('tabindex');
    });
  }

  ngOnInit(): void {
    this.throttleMs = this.throttleTime();
  }

  private findLook(): Look {
    const { shape, ...look } = this.findCategoryLook();
    return this.disabled() ? { color: 'grey-300', fill: 'outline', size: 'default', shape } : { shape, ...look };
  }

  private findCategoryLook(): Look {
    const fill = this.fill() || undefined;
    const look = looks[this.category()];
    if (look) return { size: this.expand() === 'block' ? this.size() : 'default', ...look };
    if (this.isIconOnly()) return { color: this.color(), fill: fill ?? 'clear', size: 'default' };
    return { color: this.color(), fill, size: this.size() };
  }

  private dropRepeated(press: Event): void {
    const now = performance.now();
    const isSlip = now - this.lastPress < this.throttleMs;
    if (!this.disabled() && !isSlip) {
      this.lastPress = now;
      return;
    }
    if (isSlip) tellDropped('zelvo-button', `one counts each ${this.throttleMs} ms`, this.element);
    press.preventDefault();
    press.stopImmediatePropagation();
  }
}
