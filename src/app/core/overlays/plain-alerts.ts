import { environment } from '@env';
import type { Text } from './markup';
import type { AlertOptions } from './overlays.service';

type Action = () => void;

const okButton = (action?: Action) => ({ text: 'Ok', handler: () => void action?.() });

/** An alert that only wants to be read. */
export const notice = (header: string, message?: Text, action?: Action): AlertOptions => ({
  header,
  message,
  buttons: [okButton(action)],
});

export function success(message: Text, kind?: string, action?: Action): AlertOptions {
  const isTestSms = environment.environmentName !== 'production' && kind === 'SMS';
  return notice(isTestSms ? 'Check your mobile phone' : 'Success', message, action);
}

/** An alert that asks before it acts. */
export const question = (message: Text, action: Action): AlertOptions => ({
  header: 'Confirmation',
  message,
  buttons: [{ text: 'Cancel', role: 'cancel' }, okButton(action)],
});
