import { provideControlKit } from './app/core/start/kit.providers';

export default [provideControlKit()];
