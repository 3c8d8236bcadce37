/** The stores, the monitoring and the phone projects know the app by this one number. */
export { version } from '../../package.json';
