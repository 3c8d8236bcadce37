/*
 * Asks Rekognition for moderation labels in a worker thread, away from the page. One message
 * brings the photo and credentials, and one goes back with either a verdict or a failure. A
 * rejection is turned into an answer too, since the page waits for a message.
 */
import { DetectModerationLabelsCommand, RekognitionClient } from '@aws-sdk/client-rekognition';
import type { ServiceFailure, Verdict } from './aws-rekognition.service';
import type { Answer, Look } from './look-at-photo';

/** Labels that the service is less sure of don't count. */
const leastConfidence = 50;

addEventListener('message', async ({ data }: MessageEvent<Look>) => {
  const answer = await ask(data).then(
    ({ ModerationLabels }): Answer => ({ verdict: { ModerationLabels } }),
    // What is more than text doesn't reach the page.
    ({ name, message, Code }: ServiceFailure): Answer => ({ failure: { name, message, Code } }),
  );
  postMessage(answer);
});

/**
 * The expiration is taken out because it travels as text, while the client wants a Date.
 */
async function ask({ photo, credentials: { expiration, ...keys }, address }: Look): Promise<Verdict> {
  const client = new RekognitionClient({
    region: 'ap-southeast-2',
    endpoint: address || undefined,
    credentials: { ...keys, expiration: new Date(expiration) },
  });
  const Bytes = new Uint8Array(await photo.arrayBuffer());
  return client.send(new DetectModerationLabelsCommand({ Image: { Bytes }, MinConfidence: leastConfidence }));
}
