import type { PushMessage } from './phone';

/** What a test, or a person at the console, can do to the pretended phone: `window.phone`. */
export interface PhoneControls {
  resume(): void;
  network(isConnected: boolean): void;
  /** A link is followed outside the app, which the system hands to the app. */
  link(url: string): void;
  push(message: PushMessage): void;
  /** Lays out a live update, which the app finds at its start and at each resume. */
  offerUpdate(): void;
  /** Moves the update's download, and after its 100 the installation. */
  progress(percent: number): void;
  /** Ends the running step of the update with a failure, as a bundle does whose signature is wrong. */
  failUpdate(): void;
  /** What the camera gives next: the picture at this address, or nothing when it is "refused" or "closed". */
  camera: string;
  /** Whether the person lets the app show push messages. */
  mayNotify: boolean;
  /** The outside addresses and settings that the app opened, oldest first. */
  readonly opened: string[];
  /** What the app told the phone's analytics, oldest first. */
  readonly events: { name: string; parameters: unknown }[];
  /** What the native road sent, oldest first. */
  readonly requests: { method: string; url: string; serializer?: string }[];
}

declare global {
  interface Window {
    phone: PhoneControls;
  }
}
