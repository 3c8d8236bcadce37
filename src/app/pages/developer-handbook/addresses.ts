/** Where the design lives: settings of the people who run the app. */
export const designTool = 'library';
/**
 * The design's own addresses, this one and the channel below, lie on the same domain.
 */
export const designFile = 'https://design.zelvo.example/system';
export const designChannel = 'https://chat.zelvo.example/channels/design-system-team';
export const kitDocumentation = 'https://ionicframework.com/docs/theming/color-generator';
export const nativeHttpPlugin = 'https://github.com/ionic-team/capacitor';
/**
 * Leads to the machine of whoever opens it, so it answers only while a story server runs there on
 * port 6006.
 */
export const storyCatalogue = 'http://localhost:6006/?path=/story/feature-tile';
export const kitPopover = 'https://ionicframework.com/docs/api/popover';
export const carouselLibrary = 'https://swiperjs.com/swiper-api';
export const intersectionObserver = 'https://developer.mozilla.org/docs/Web/API/IntersectionObserver';
