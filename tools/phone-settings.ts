import { readFileSync, writeFileSync } from 'node:fs';

/**
 * Runs after each `cap sync` and writes phone.xcconfig, from which both phone projects read who they are. Xcode knows the
 * names; Gradle reads the lines as properties.
 */
const { version } = JSON.parse(readFileSync('package.json', 'utf8')) as { version: string };
const [major = 0, minor = 0, patch = 0] = version.split('.').map(Number);
const settings = {
  PRODUCT_BUNDLE_IDENTIFIER: process.env['ZELVO_APP_ID'],
  MARKETING_VERSION: version,
  CURRENT_PROJECT_VERSION: major * 10_000 + minor * 100 + patch,
  LINK_HOST: process.env['ZELVO_BASE_URL'],
  DEVELOPMENT_TEAM: process.env['ZELVO_APPLE_TEAM'],
};
const lines = Object.entries(settings).map(([name, value]) => `${name} = ${value ?? ''}\n`);
writeFileSync('phone.xcconfig', lines.join(''));
