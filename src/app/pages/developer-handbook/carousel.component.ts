/*
 * Hands the projected slide templates to a Swiper that is created after the first render. The
 * instance then feeds the two edge signals on each move and goes out once through `carousel`, for
 * parents that want to steer it.
 */
import { NgTemplateOutlet } from '@angular/common';
import {
  afterNextRender,
  Component,
  contentChildren,
  DestroyRef,
  ElementRef,
  inject,
  input,
  output,
  signal,
  type TemplateRef,
  viewChild,
} from '@angular/core';
import { IonIcon } from '@shared/icons/icon.component';
import Swiper from 'swiper';
import { A11y, Pagination, Zoom } from 'swiper/modules';
import type { SwiperOptions } from 'swiper/types';

/** Cards side by side, to swipe through. Each is a template of the name "carouselSlide". */
@Component({
  selector: 'app-carousel',
  imports: [IonIcon, NgTemplateOutlet],
  templateUrl: './carousel.component.html',
  styleUrl: './carousel.component.scss',
})
export class CarouselComponent {
  private readonly frame = viewChild.required<ElementRef<HTMLElement>>('frame');
  protected readonly carouselSlides = contentChildren<TemplateRef<unknown>>('carouselSlide');

  /** Read once. */
  readonly carouselOptions = input<SwiperOptions>();
  readonly carousel = output<Swiper>();

  protected carouselInstance?: Swiper;
  protected readonly isBeginning = signal(false);
  protected readonly isEnd = signal(false);

  constructor() {
    // Swiper needs the rendered frame, which doesn't exist yet while the constructor runs.
    afterNextRender(() => {
      const instance = new Swiper(this.frame().nativeElement, {
        modules: [A11y, Pagination, Zoom],
        observer: true,
        ...this.carouselOptionsWithDefaults(),
      });
      // The slides can reach or leave an edge without a change of the active slide, so the edge
      // events are followed as well.
      instance.on('slideChange fromEdge toEdge', () => this.slideChange());
      this.setCarouselInstance(instance);
    });
    // The instance is missing if the component goes before its first render.
    inject(DestroyRef).onDestroy(() => this.carouselInstance?.destroy());
  }

  private carouselOptionsWithDefaults(): SwiperOptions {
    return {
      pagination: false,
      navigation: false,
      zoom: false,
      initialSlide: 0,
      centeredSlides: true,
      spaceBetween: 10,
      slidesPerView: 'auto',
      ...this.carouselOptions(),
    };
  }

  /**
   * The order counts: `slideChange` reads the stored instance, and whoever hears `carousel` finds
   * the edge signals already set.
   */
  private setCarouselInstance(instance: Swiper): void {
    this.carouselInstance = instance;
    this.slideChange();
    this.carousel.emit(instance);
  }

  private slideChange(): void {
    this.isBeginning.set(this.carouselInstance!.isBeginning);
    this.isEnd.set(this.carouselInstance!.isEnd);
  }
}
