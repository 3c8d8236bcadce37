import { Service } from '@angular/core';
import { type Observable, of } from 'rxjs';

@Service()
export class SoftBanService {
  readonly isSoftBanActive$: Observable<boolean> = of(false);

  openSoftBanModal(): void {}
}
