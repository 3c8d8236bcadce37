/** A browser that can pretend to be a phone, for tests and for trying things out. */
export { PretendPhone as WebPhone } from '../app/core/device/pretend-phone';
