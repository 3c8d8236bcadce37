import { type AfterViewInit, Component, ElementRef, signal, viewChild } from '@angular/core';
import { once } from '@core/util/once';
import { environment } from '@env';
import { ValueAccessor } from '../forms/value-accessor';

interface Recaptcha {
  ready(callback: () => void): void;
  render(
    place: HTMLElement,
    settings: {
      sitekey: string;
      size: 'normal' | 'compact';
      callback: (response: string) => void;
      'expired-callback': () => void;
    },
  ): number;
}

declare global {
  var grecaptcha: Recaptcha | undefined;
}

const address = 'https://www.google.com/recaptcha/api.js?render=explicit';
/** The normal widget is 304 px wide. */
const narrowPx = 360;

/** Asks whether the person is human. The control holds the response, and is empty again when that has expired. */
@Component({
  selector: 'app-recaptcha',
  template: `
    <div #place></div>
    @if (isMissing()) {
      <p role="alert">The robot check can't be loaded. Please check your connection, then open this page again.</p>
    }
  `,
})
export class RecaptchaComponent extends ValueAccessor<string> implements AfterViewInit {
  private readonly place = viewChild.required<ElementRef<HTMLElement>>('place');
  protected readonly isMissing = signal(false);

  async ngAfterViewInit(): Promise<void> {
    try {
      const recaptcha = await loadRecaptcha();
      recaptcha.render(this.place().nativeElement, {
        sitekey: environment.recaptchaKey,
        size: innerWidth < narrowPx ? 'compact' : 'normal',
        callback: response => this.takeValue(response),
        'expired-callback': () => this.takeValue(null),
      });
    } catch {
      this.isMissing.set(true);
    }
  }

  writeValue(value: string | null): void {
    this.value.set(value);
  }
}

const loadRecaptcha = once(
  () =>
    new Promise<Recaptcha>((resolve, reject) => {
      const script = document.createElement('script');
      script.src = address;
      script.onload = () => grecaptcha!.ready(() => resolve(grecaptcha!));
      script.onerror = () => {
        script.remove();
        reject(new Error('The reCAPTCHA script could not be loaded'));
      };
      document.head.append(script);
    }),
);
