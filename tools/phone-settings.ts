import { readFileSync, writeFileSync } from 'node:fs';

/**
 * Runs after each `cap sync` and writes phone.xcconfig, from which both phone projects read who they are. Xcode knows the
 * names; Gradle reads the lines as properties.
 */
const { version } = JSON.parse(readFileSync('package.json', 'utf8')) as { version: string };
const [major = 0, minor = 0, patch = 0] = version.split('.').map(Number);
const setting = (name: string) => process.env[`ZELVO_${name}`] ?? '';
const settings = {
  PRODUCT_BUNDLE_IDENTIFIER: setting('APP_ID'),
  MARKETING_VERSION: version,
  CURRENT_PROJECT_VERSION: major * 10_000 + minor * 100 + patch,
  LINK_HOST: setting('BASE_URL'),
  DEVELOPMENT_TEAM: setting('APPLE_TEAM'),
};
const lines = Object.entries(settings).map(([name, value]) => `${name} = ${value}\n`);
writeFileSync('phone.xcconfig', lines.join(''));
