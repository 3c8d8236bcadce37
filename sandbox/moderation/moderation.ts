import { randomUUID } from 'node:crypto';
import { Answer, type Domain, type RestRequest, signedIn } from '../domain.ts';

const largestBytes = 5 * 1024 * 1024;
/** JPEG and PNG. */
const beginnings = ['ffd8ff', '89504e47'];
/** Nobody looks at the photos here: one that holds these words stands for what may not be shared. */
const forbidden = 'NOT FOR SHARING';

/** The keys that were lent, by session token. */
class LentKeys {
  readonly keys = new Map<string, { id: string; expiration: Date }>();
}

/** Who sends a photo has it looked at by an outside service first, with credentials that last an hour. */
export const domain: Domain = {
  routes: {
    'GET /api/v1/aws_credentials': caller => {
      const [access_key_id, session_token] = [`sandbox-${signedIn(caller).id}`, randomUUID()];
      const expiration = new Date(caller.world.now().getTime() + 60 * 60 * 1000);
      caller.world.get(LentKeys).keys.set(session_token, { id: access_key_id, expiration });
      return { access_key_id, secret_access_key: randomUUID(), session_token, expiration: expiration.toISOString() };
    },
    /** The outside service. It speaks as its maker publishes it. */
    'POST /photo-checks/': caller => {
      if (!isSigned(caller)) return refuse('UnrecognizedClientException', 'The security token is invalid.');
      const bytes = Buffer.from(caller.body.Image.Bytes, 'base64');
      if (bytes.length > largestBytes) {
        const rule = `Member must have length less than or equal to ${largestBytes}`;
        return refuse('ValidationException', `Value at 'image.bytes' failed to satisfy constraint: ${rule}`);
      }
      if (!beginnings.some(beginning => bytes.toString('hex', 0, 8).startsWith(beginning))) {
        return refuse('InvalidImageFormatException', 'Request has invalid image format');
      }
      const isForbidden = bytes.includes(forbidden);
      return { ModerationLabels: isForbidden ? [{ Name: 'Violence', Confidence: 97.5, ParentName: '' }] : [] };
    },
  },
};

function isSigned({ headers, world }: RestRequest): boolean {
  const lent = world.get(LentKeys).keys.get(headers['x-amz-security-token'] ?? '');
  const signature = `AWS4-HMAC-SHA256 Credential=${lent?.id}/`;
  return !!lent && lent.expiration > world.now() && !!headers['authorization']?.startsWith(signature);
}

const refuse = (__type: string, Message: string) =>
  new Answer(400, { __type, Code: __type, Message, message: Message });
