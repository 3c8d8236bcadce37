import { Service } from '@angular/core';

@Service()
export class DatePickerService {
  /** One calendar at a time, whatever field it belongs to. */
  isModalOpen = false;
}
