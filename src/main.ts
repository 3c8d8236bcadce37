import { platformBrowser } from '@angular/platform-browser';
import { AppModule } from './app/app.module';
import { choosePhone } from './app/core/device/choose-phone';
import { Phone } from './app/core/device/phone';

choosePhone()
  .then(phone => platformBrowser([{ provide: Phone, useValue: phone }]).bootstrapModule(AppModule))
  .catch(error => console.error(error));
