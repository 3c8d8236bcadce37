import { type EnvironmentProviders, makeEnvironmentProviders } from '@angular/core';

export const developerTools: EnvironmentProviders = makeEnvironmentProviders([]);
