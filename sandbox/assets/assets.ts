/*
 * Keeps uploaded documents in memory and offers them over REST. A document fills a slot made of
 * user, asset id and number, and a new upload to that slot replaces the old one. Listing,
 * uploading and deleting work on the slots of the signed-in user, while the file itself is served
 * to whoever has its random key.
 */
import { randomUUID } from 'node:crypto';
import { Answer, type Domain, Refusal, signedIn } from '../domain.ts';

interface Asset {
  key: string;
  userId: string;
  assetId: string;
  assetNumber: number;
  file: File;
}

/** The documents that clients have attached. Each has an address that nobody can guess, since a browser opens it signed out. */
export class Assets {
  all: Asset[] = [];
}

export const domain: Domain = {
  routes: {
    'GET /api/v1/assets': caller => {
      const { id } = signedIn(caller);
      // Without this filter, the answer has the user's documents of all asset ids.
      const slot = caller.query.get('filter[asset_id]');
      const mine = caller.world
        .get(Assets)
        .all.filter(({ userId, assetId }) => userId === id && (!slot || slot === assetId));
      return { data: mine.map(asset => toResource(asset, caller.headers['host'])) };
    },
    'POST /api/v1/assets': caller => {
      const { id: userId } = signedIn(caller);
      const [file, assetId] = [caller.form?.get('file'), caller.form?.get('asset_id')];
      // Also turns down a plain text field sent under the name of the file.
      if (!(file instanceof File) || typeof assetId !== 'string') throw new Refusal('File can’t be blank');
      // The end of the pattern binds the PDF type alone, so any subtype of image passes.
      if (!/^(image\/|application\/pdf$)/.test(file.type)) throw new Refusal('File must be an image or a PDF');
      const asset = {
        key: randomUUID(),
        userId,
        assetId,
        assetNumber: Number(caller.form?.get('asset_number') ?? 0),
        file,
      };
      const assets = caller.world.get(Assets);
      // The replaced document goes together with its key, so its earlier address answers 404 from
      // then on.
      assets.all = [...assets.all.filter(other => !isSameSlot(other, asset)), asset];
      return { data: toResource(asset, caller.headers['host']) };
    },
    'DELETE /api/v1/assets/:id': caller => {
      const { id: userId } = signedIn(caller);
      const number = caller.query.get('asset_number');
      // A missing number stays undefined and matches all files of the id, whereas asset_number=2
      // deletes just the second slot's file, leaving 0 and 1 in place.
      const slot = { userId, assetId: caller.params['id']!, assetNumber: number === null ? undefined : Number(number) };
      const assets = caller.world.get(Assets);
      const kept = assets.all.filter(asset => !isSameSlot(asset, slot));
      // An equal length means that nothing matched, so the list is left as it was.
      if (kept.length === assets.all.length) throw new Refusal('File not found');
      assets.all = kept;
      return { message: 'File deleted' };
    },
    'GET /assets/:key/:name': ({ world, params }) =>
      world.get(Assets).all.find(({ key }) => key === params['key'])?.file ?? new Answer(404),
  },
};

type Slot = Pick<Asset, 'userId' | 'assetId'> & { assetNumber?: number };

/** A slot without a number means all files of its id. */
const isSameSlot = (asset: Asset, { userId, assetId, assetNumber = asset.assetNumber }: Slot) =>
  asset.userId === userId && asset.assetId === assetId && asset.assetNumber === assetNumber;

/**
 * The key serves as id and as part of the address. The name is encoded so that a slash or space in
 * it stays within one path segment; the route finds the file by key alone.
 */
const toResource = ({ key, assetId, assetNumber, file }: Asset, host = 'localhost') => ({
  id: key,
  type: 'asset',
  attributes: {
    asset_id: assetId,
    asset_number: assetNumber,
    file_name: file.name,
    file_url: `http://${host}/app/assets/${key}/${encodeURIComponent(file.name)}`,
  },
});
