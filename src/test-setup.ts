import { vi } from 'vitest';
import 'fake-indexeddb/auto';
import './app/shared/forms/control-state';
import { registerIcons } from './app/shared/icons/register-icons';

registerIcons();

// On a busy machine the first test of a file waits long for what the app loads late.
vi.setConfig({ testTimeout: 20_000 });

// Nothing scrolls here, and nobody asks for less motion.
Element.prototype.scrollIntoView = () => {};
globalThis.matchMedia ??= () => ({ matches: false }) as MediaQueryList;

// The photo cropper asks for an address as soon as it is loaded, and the simulated browser has none to give.
URL.createObjectURL = () => 'blob:none';
URL.revokeObjectURL = () => {};
