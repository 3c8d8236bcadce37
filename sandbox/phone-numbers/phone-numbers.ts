/*
 * Connects the app to the checks on phone numbers. A query tells whether a typed number is banned,
 * one route sends a code by SMS and another checks the code that comes back, while SmsCodes does
 * the counting of codes and tries.
 */
import { type Domain, signedIn } from '../domain.ts';
import { isBanned } from './numbers.ts';
import { SmsCodes } from './sms-codes.ts';

/**
 * The keys are the outcomes of verify other than 'verified', so a new outcome there needs a text
 * here.
 */
const texts = {
  wrong: 'The verification code is incorrect.',
  'used up': 'Too many verification attempts.',
};

export const domain: Domain = {
  resolvers: {
    Query: {
      validatePhoneBanned: (_, { phoneNumber }) => ({ phoneValid: !isBanned(phoneNumber ?? '') }),
    },
  },
  routes: {
    'GET /sms_verification/new': caller => {
      caller.world.get(SmsCodes).send(signedIn(caller));
      return { response: 'OK' };
    },
    'GET /sms_verification/create': caller => {
      const outcome = caller.world.get(SmsCodes).verify(signedIn(caller), caller.query.get('verification_code'));
      if (outcome === 'verified') return { verified: true };
      return { verified: false, errors: [{ title: 'base', detail: [texts[outcome]] }] };
    },
  },
};
