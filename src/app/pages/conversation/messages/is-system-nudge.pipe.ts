import { Pipe, type PipeTransform } from '@angular/core';
import { kindOf, messageKinds, type Nudge } from '@domains/chat/message-kinds';

/** Whether the marketplace itself says it; with a flag, whether that holds for it, too. */
@Pipe({ name: 'isSystemNudge' })
export class IsSystemNudgePipe implements PipeTransform {
  transform(customType: string, flag?: keyof Nudge): boolean {
    const { nudge } = messageKinds[kindOf({ customType })];
    return !!nudge && (!flag || !!nudge[flag]);
  }
}
