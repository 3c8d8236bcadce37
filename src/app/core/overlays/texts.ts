/** For the failure of something that the person did, when the server gives no reason that may be shown. */
export const actionFailed = 'Unable to perform action. Please try again later';

export const noConnection = 'No internet connection. Check your data or wifi connection.';
