import { isRequestEnded } from '../api/graphql-errors';

/** For the failure of something that the person did, when the server gives no reason that may be shown. */
export const actionFailed = 'Unable to perform action. Please try again later';

export const noConnection = 'No internet connection. Check your data or wifi connection.';

/** What an error alert says after a failure. Empty, so that none shows, when the person has been told already. */
export const failureText = (failure: unknown, text = actionFailed) => (isRequestEnded(failure) ? '' : text);
