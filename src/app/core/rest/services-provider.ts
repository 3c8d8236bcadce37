import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { environment } from '@env';
import { firstValueFrom, switchMap, timeout } from 'rxjs';
import { ApiService } from '../api';
import { AppConfig } from '../config/app-config';

/** The back end's single addresses, which belong to no resource of their own. */
@Service()
export class ServicesProvider {
  private readonly http = inject(HttpClient);
  private readonly api = inject(ApiService);

  /** Whether the answer's status was 200. */
  async backendGetCall(path: string): Promise<boolean> {
    const answer = await firstValueFrom(
      this.api.generateHeaders$(true).pipe(
        switchMap(headers => this.http.get(environment.apiUrl + path, { headers, observe: 'response' })),
        timeout(AppConfig.http.timeoutMs),
      ),
      { defaultValue: undefined },
    );
    if (!answer) throw { requestEnded: true };
    return answer.status === 200;
  }
}
