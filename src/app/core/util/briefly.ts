import { pause } from './pause';

/**
 * Waits for what mostly comes at once, so that nothing jumps under a finger; but no longer than a second, since people want
 * to see what is there. The work goes on.
 */
export const briefly = (work: Promise<unknown>): Promise<unknown> => Promise.race([work, pause(1000)]);
