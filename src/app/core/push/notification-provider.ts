import { Service } from '@angular/core';

@Service()
export class NotificationProvider {
  init(): void {}
}
