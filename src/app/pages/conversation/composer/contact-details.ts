/*
 * Checks a message text for a phone number or an email address anywhere in it.
 */
import { PHONE_NUMBER_REGEX } from '@shared/phone-numbers/phone-patterns';

const email = /\b[A-Za-z0-9._%+-]+@[A-Za-z0-9.-]+\.[A-Za-z]{2,}\b/;

export const isPhoneNumberSharingDetected = (text: string) => text.search(PHONE_NUMBER_REGEX) >= 0;
export const isEmailSharingDetected = (text: string) => email.test(text);
