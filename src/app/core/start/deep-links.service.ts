import { inject, Service } from '@angular/core';
import { environment } from '@env';
import { NavController } from '@ionic/angular/nav-controller';
import { type IncomingLink, Phone } from '../device/phone';
import { OverlaysService } from '../overlays/overlays.service';
import { UtilityService } from '../overlays/utility.service';
import { AuthService } from '../session';
import { pause } from '../util/pause';

const jobPath = /^(?:\/2)?\/jobs\/search\/view\/([^/]+)\/?$/;
const conversationPath = /^(?:\/2)?\/conversation\/([^/]+)\/?$/;
const navigationDelayMs = 800;

/** Links that open the app from outside: a screen shows them, or the system's browser. */
@Service()
export class DeepLinks {
  private readonly phone = inject(Phone);
  private readonly auth = inject(AuthService);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly utilityService = inject(UtilityService);

  /** A link that starts the app waits until the app knows who is signed in and shows its first screen. */
  listen(started: Promise<void>): void {
    if (!this.phone.isNative) return;
    this.phone.links$.subscribe(link => void started.then(() => this.open(link)));
  }

  private async open({ host, path, url }: IncomingLink): Promise<void> {
    const jobId = argumentOf(jobPath, path);
    const conversationId = argumentOf(conversationPath, path);
    if (host !== environment.baseUrl || !(jobId || conversationId)) await this.utilityService.openExternalLink(url);
    else if (conversationId) await this.show('/conversation', conversationId);
    else if (this.auth.userIs('carer')) await this.show('/jobs/view', jobId!);
    else await this.refuse(url);
  }

  private async show(page: string, id: string): Promise<void> {
    await pause(navigationDelayMs);
    if (!(await this.overlays.makeRoom())) return;
    await this.navController.navigateForward([page, id]);
  }

  private async refuse(url: string): Promise<void> {
    await this.overlays.alert({
      message:
        'The link you are trying to open is not available for you. Please log in using different user or open in browser.',
      buttons: [
        { text: 'Ok' },
        { text: 'Open in browser', handler: () => void this.utilityService.openExternalLink(url) },
      ],
    });
  }
}

/** Undefined when the link has another form, or an argument that nobody can read. */
function argumentOf(pattern: RegExp, path: string): string | undefined {
  const [, argument] = pattern.exec(path) ?? [];
  try {
    return argument && decodeURIComponent(argument);
  } catch {
    return undefined;
  }
}
