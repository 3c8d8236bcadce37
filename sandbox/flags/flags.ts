/*
 * Answers which feature flags are on for a person. The values live in `world.flags`, where a key
 * gets its starting value the first time it is asked for and keeps it until something else changes
 * it.
 */
import { Users } from '../accounts/users.ts';
import type { Domain } from '../domain.ts';

interface Question {
  feature_flags: string[];
  attributes: { uid?: string };
}

/**
 * Read only when a key is still unknown to the world; any key not listed here starts off.
 */
const onAtStart = [
  'the_tools_tass_beta_chip_visible',
  'zelvo-saver-contribution-taking',
  'zelvo_saver_adoption_driver_banner_within_super_calculator',
  'zelvo_saver_adoption_driver_banner_within_tax_calculator',
  'zelvo_saver_capture_and_save_payout_details',
];

export const domain: Domain = {
  routes: {
    'POST /service/featureflagproxy/api/feature_flags/check_enabled': ({ world, body }) => {
      const { feature_flags: keys, attributes } = body as Question;
      const person = world.get(Users).all.find(({ uid }) => uid === attributes.uid);
      // A flag that was asked for once can be switched at /_sandbox.
      for (const key of keys) if (!world.flags.has(key)) world.flags.set(key, onAtStart.includes(key));
      const isOn = (key: string) => {
        const on = world.flags.get(key);
        // A flag can hold a list of email addresses, which turns it on for those people alone. Any
        // other value applies to everybody, even when no person was found.
        return Array.isArray(on) ? on.includes(person?.email ?? '') : !!on;
      };
      return { enabled_status: keys.map(key => ({ feature_key: key, status: isOn(key) })) };
    },
  },
};
