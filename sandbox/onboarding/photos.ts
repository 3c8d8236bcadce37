import { randomUUID } from 'node:crypto';
import { type User, Users } from '../accounts/users.ts';
import type { World } from '../world.ts';

const formats = ['image/jpeg', 'image/png'];

/** Nobody looks at the photos here: a word in the name of the file stands for what its picture would show. */
const advice = {
  faces: 'We can see more than one face. Choose a photo with just you in it.',
  sunglasses: 'Your eyes are hidden. Choose a photo without sunglasses.',
  smile: 'A smile helps clients to get a good first impression of you.',
  quality: 'Your photo is a little blurry. A sharper one will look better.',
  drawing: 'This looks like a drawing. Clients would like to see a photo of you.',
};

/** The pictures that people have uploaded. Each has an address that nobody can guess, since everybody's app opens it. */
export class ProfilePhotos {
  private readonly files = new Map<string, File>();
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
  }

  /** Gives the reason when the back end does not take the file. */
  refuse({ type, size }: File): string | undefined {
    if (!formats.includes(type)) return 'You need to upload files in format:jpg | png';
    return size ? undefined : 'The photo is empty. Please choose another one.';
  }

  /** The new picture's address. */
  store(user: User, file: File, host = 'localhost'): string {
    const key = randomUUID();
    this.files.set(key, file);
    const avatar = `http://${host}/app/avatars/${key}/${encodeURIComponent(file.name)}`;
    this.world.get(Users).update(user, { avatar });
    return avatar;
  }

  file(key: string): File | undefined {
    return this.files.get(key);
  }

  analyse({ id: userId, avatar = '' }: User): void {
    const improvements = Object.fromEntries(
      Object.entries(advice).map(([point, text]) => [point, avatar.includes(point) ? text : '']),
    );
    this.world.push({ channel: 'ProfilePhotoChannel', userId, data: { improvements } });
  }
}
