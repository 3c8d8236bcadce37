/** For the failure of something that the person did, when the server gives no reason that may be shown. */
export const actionFailed = 'Unable to perform action. Please try again later';
