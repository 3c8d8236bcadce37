import type { EnvironmentProviders } from '@angular/core';

export const developerTools: EnvironmentProviders[] = [];
