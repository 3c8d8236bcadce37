import { enableProdMode } from '@angular/core';
import { platformBrowser } from '@angular/platform-browser';
import { environment } from '@env';
import { AppModule } from './app/app.module';
import { choosePhone } from './app/core/device/choose-phone';
import { Phone } from './app/core/device/phone';
import './app/shared/forms/control-state';
import { registerIcons } from './app/shared/icons/register-icons';

if (environment.production) enableProdMode();

registerIcons();

choosePhone()
  .then(phone => platformBrowser([{ provide: Phone, useValue: phone }]).bootstrapModule(AppModule))
  .catch(error => console.error(error));
