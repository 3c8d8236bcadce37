interface Standing {
  ms: number;
  zone: string;
}

let standing: Standing | undefined;

/** For tests: it is this time, on a phone in this zone. Without a time the clock runs again. */
export function setClock(time?: string, zone = 'Australia/Sydney'): void {
  standing = time ? { ms: Date.parse(time), zone } : undefined;
}

export const clock = {
  now: () => standing?.ms ?? Date.now(),
  /** Absent when it is the phone's own. */
  zone: () => standing?.zone,
};
