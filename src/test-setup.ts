import { vi } from 'vitest';
import 'fake-indexeddb/auto';
import { setAssetPath } from '@ionic/core/components';
import './app/shared/forms/control-state';

// Icons find no drawings here, and say nothing of it.
setAssetPath(document.baseURI);

// On a busy machine the first test of a file waits long for what the app loads late.
vi.setConfig({ testTimeout: 20_000 });

// Nothing scrolls here, and nobody asks for less motion.
Element.prototype.scrollIntoView = () => {};
globalThis.matchMedia ??= () => ({ matches: false }) as MediaQueryList;

// The photo cropper asks for an address as soon as it is loaded, and the simulated browser has none to give.
URL.createObjectURL = () => 'blob:none';
URL.revokeObjectURL = () => {};
