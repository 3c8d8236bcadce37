export { BrowserPhone as WebPhone } from '../app/core/device/browser-phone';
