import 'fake-indexeddb/auto';
import { setAssetPath } from 'ionicons/components';
import './app/shared/forms/control-state';

// Icons find no drawings here, and say nothing of it.
setAssetPath(document.baseURI);
