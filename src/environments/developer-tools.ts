import { provideStoreDevtools } from '@ngrx/store-devtools';

/** Shows the state store in the browser's own tools. */
export const developerTools = provideStoreDevtools({ maxAge: 25, connectInZone: false });
