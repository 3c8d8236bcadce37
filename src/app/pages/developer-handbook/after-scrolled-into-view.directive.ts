/*
 * Watches the host element with an IntersectionObserver from init on and emits when it comes into
 * view, then stops watching, so there is no second event. Destroying the directive earlier ends
 * the watch too.
 */
import { Directive, ElementRef, inject, input, type OnDestroy, type OnInit, output } from '@angular/core';

/** Tells once that its element has come into sight. */
@Directive({ selector: '[appAfterScrolledIntoView]' })
export class AfterScrolledIntoViewDirective implements OnInit, OnDestroy {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private observer?: IntersectionObserver;

  readonly intersectionObserverOptions = input<IntersectionObserverInit>();
  readonly appAfterScrolledIntoView = output();

  ngOnInit(): void {
    // The caller's options come last and can replace the threshold. They are read once, here.
    const options = { threshold: 0.9, ...this.intersectionObserverOptions() };
    this.observer = new IntersectionObserver(entries => this.follow(entries), options);
    this.observer.observe(this.element);
  }

  ngOnDestroy(): void {
    this.observer?.disconnect();
  }

  private follow(entries: IntersectionObserverEntry[]): void {
    // The observer also reports right after `observe`, even for an element that is out of sight.
    if (!entries.some(({ isIntersecting }) => isIntersecting)) return;
    this.observer?.disconnect();
    this.appAfterScrolledIntoView.emit();
  }
}
