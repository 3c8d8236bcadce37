/** For the failure of something that the person did, when the server gives no reason that may be shown. */
export const actionFailed = 'Unable to perform action. Please try again later';

/** For a form that was sent with fields that are empty or wrong. */
export const fillInFields = 'Please fill in highlighted fields';

export const noConnection = 'No internet connection. Check your data or wifi connection.';
