import type { OverlaysService } from '@core/overlays/overlays.service';
import type { CodeOfConductContent } from './code-of-conduct-modal.component';

/** Whoever reads it for a conversation is not shown it there again. */
export async function showCodeOfConduct(
  overlays: OverlaysService,
  modalContentType: CodeOfConductContent,
  conversationId?: string,
): Promise<void> {
  const { CodeOfConductModalComponent } = await import('./code-of-conduct-modal.component');
  await overlays.modal({
    component: CodeOfConductModalComponent,
    componentProps: { conversationId, modalContentType },
    cssClass: 'fullpage-modal',
  });
}
