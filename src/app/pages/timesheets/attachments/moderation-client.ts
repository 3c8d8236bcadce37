// Named one by one, since the vendor's package holds a great deal more.
import { DetectModerationLabelsCommand, RekognitionClient } from '@aws-sdk/client-rekognition';
import { environment } from '@env';
import type { ModerationCredentials } from './aws-rekognition.service';

/** Labels that the service is less sure of don't count. */
const leastConfidence = 50;

export type LookAt = ReturnType<typeof createModerationClient>;

/** A function that has a picture looked at. */
export function createModerationClient({ expiration, ...keys }: ModerationCredentials) {
  const client = new RekognitionClient({
    region: 'ap-southeast-2',
    endpoint: environment.photoCheckAddress || undefined,
    credentials: { ...keys, expiration: new Date(expiration) },
  });
  return (bytes: Uint8Array, abortSignal: AbortSignal) =>
    client.send(new DetectModerationLabelsCommand({ Image: { Bytes: bytes }, MinConfidence: leastConfidence }), {
      abortSignal,
    });
}
