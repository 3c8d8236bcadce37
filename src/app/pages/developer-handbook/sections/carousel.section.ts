import { Component } from '@angular/core';
import { carouselLibrary } from '../addresses';
import { CarouselComponent } from '../carousel.component';
import { carouselDemoOptions } from '../demo-data';

@Component({
  selector: 'app-carousel-section',
  imports: [CarouselComponent],
  template: `
    <p>The carousel shows a row of cards to swipe through.</p>
    <p>
      The swiping comes from the <a [href]="library" target="_blank" rel="noopener">carousel library</a>, at major
      version 14.
    </p>
    <app-carousel [carouselOptions]="options">
      <ng-template #carouselSlide><div class="slide">Slide 1</div></ng-template>
      <ng-template #carouselSlide><div class="slide">Slide 2</div></ng-template>
      <ng-template #carouselSlide><div class="slide">Slide 3</div></ng-template>
    </app-carousel>
    <h3>Content Children</h3>
    <p>
      <code>#carouselSlide</code> marks each slide. Every slide is a template with that mark, so that it can be handed
      on to the library.
    </p>
    <h3>Inputs</h3>
    <p>
      <code>carouselOptions</code> (optional) takes the place of the default options:
      <a [href]="library + '#parameters'" target="_blank" rel="noopener">all options</a>.
    </p>
    <h3>Outputs</h3>
    <p>
      <code>carousel</code> gives the library's carousel once it is made:
      <a [href]="library + '#methods-and-properties'" target="_blank" rel="noopener">its methods and properties</a>.
    </p>
  `,
  styles: `
    app-carousel {
      margin-bottom: 1rem;
    }
    .slide {
      width: min(9rem, 35vw);
      text-align: center;
    }
  `,
})
export default class CarouselSection {
  protected readonly library = carouselLibrary;
  protected readonly options = carouselDemoOptions;
}
