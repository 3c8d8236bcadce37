export interface Photo {
  /** Of a photo that the back end keeps. */
  id?: string | null;
  /** Of one that was picked here and isn't sent yet. */
  file?: File;
  asset?: { url?: string | null } | null;
  /** It is being looked at, and may not leave the phone yet. */
  rekognizing?: boolean;
  /** Why it may not leave the phone at all. */
  error?: string;
}
