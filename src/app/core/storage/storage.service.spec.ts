import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { type KeyValueStore, Phone } from '../device/phone';
import { StorageService } from './storage.service';

const newKey = () => crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']);
const session = { exp: 1, custom: { access_token: 'secret' } };

describe('StorageService', () => {
  let key: CryptoKey;

  const start = (database?: Partial<KeyValueStore>) => {
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({
      providers: [{ provide: Phone, useValue: { database, keys: { getKey: async () => key } } }],
    });
    return TestBed.inject(StorageService);
  };
  beforeEach(async () => {
    key = await newKey();
  });
  afterEach(() => vi.restoreAllMocks());

  const broken = () => {
    throw new Error('There is no such thing here');
  };

  it.each([
    ['IndexedDB', () => {}],
    ['the web view', () => vi.spyOn(indexedDB, 'open').mockImplementation(broken)],
  ])('keeps values in %s when the phone has no better place, and gives them back as they were', async (_, arrange) => {
    arrange();
    localStorage.setItem('previousUrl', 'kept');
    const storage = start({ open: broken });
    await expect(storage.get('list')).rejects.toThrow('not open yet');
    const values = { list: [{ id: 1, at: null }], yes: true, none: null, text: '', auth: session };
    for (const [name, value] of Object.entries(values)) await storage.set(name, value);
    for (const [name, value] of Object.entries(values)) expect(await storage.get(name)).toEqual(value);
    await storage.remove('list');
    expect([await storage.get('list'), await storage.get('yes')]).toEqual([null, true]);
    const hours = { notes: 'We repotted the seedlings. '.repeat(10_000) };
    await storage.set('unsentHours', hours);
    await storage.clear();
    expect([await storage.get('yes'), localStorage.getItem('previousUrl')]).toEqual([null, 'kept']);
    expect(await storage.get('unsentHours')).toEqual(hours);
  });

  it('seals everything: what the device holds tells nothing, and nothing is read with another key', async () => {
    const kept = new Map<string, unknown>();
    const database = {
      open: async () => {},
      get: async (name: string) => kept.get(name),
      set: async (name: string, value: unknown) => void kept.set(name, value),
    };
    const storage = start(database);
    await storage.set('auth', session);
    await storage.set('contacts', [session]);
    expect(JSON.stringify([...kept])).not.toMatch(/secret|token/);
    expect(await storage.get('auth')).toEqual(session);
    key = await newKey();
    expect(await storage.get('auth')).toBeNull();
    kept.set('auth', session); // as an app without sealing left it
    expect(await storage.get('auth')).toBeNull();
  });

  it('tries again when the device had no place at all', async () => {
    const noDatabase = vi.spyOn(indexedDB, 'open').mockImplementation(broken);
    const noStorage = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(broken);
    const storage = start();
    await expect(storage.set('yes', true)).rejects.toThrow('no place');
    noDatabase.mockRestore();
    noStorage.mockRestore();
    await storage.set('yes', true);
    expect(await storage.get('yes')).toBe(true);
  });
});
