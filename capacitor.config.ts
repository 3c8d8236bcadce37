import { readFileSync } from 'node:fs';
import type { CapacitorConfig } from '@capacitor/cli';

/** The phone app around `www`. `npm run phone` builds it and brings both projects up to date. */
function setting(name: string): string {
  const value = process.env[`ZELVO_${name}`];
  if (!value) throw new Error(`ZELVO_${name} is missing`);
  return value;
}

/** It names private addresses of the system, for which Apple refuses apps. */
const androidOnly = 'capacitor-native-settings';
const { dependencies } = JSON.parse(readFileSync('package.json', 'utf8')) as { dependencies: Record<string, string> };

const config: CapacitorConfig = {
  appId: setting('APP_ID'),
  appName: 'Zelvo',
  webDir: 'www',
  backgroundColor: '#ffffff',
  ios: { includePlugins: Object.keys(dependencies).filter(name => name !== androidOnly) },
  experimental: {
    ios: {
      spm: {
        // Its folder and that of a package below it have one name, which Swift's package manager takes for the same thing.
        packageOptions: { '@capacitor-firebase/messaging': { symlink: true } },
        packageTraits: { '@capacitor-firebase/analytics': ['AnalyticsWithoutAdIdSupport'] },
        swiftToolsVersion: '6.1', // the first that knows traits
      },
    },
  },
  plugins: {
    // Dark signs on white, whatever the phone's own colours are.
    SystemBars: { style: 'LIGHT' },
    SplashScreen: { launchAutoHide: false },
    // The app shows the messages that arrive while it is open.
    FirebaseMessaging: { presentationOptions: [] },
    LiveUpdate: {
      appId: setting('LIVE_UPDATE_APP_ID'),
      // With it, only bundles that were signed with its counterpart are installed.
      publicKey: setting('LIVE_UPDATE_PUBLIC_KEY'),
      readyTimeout: 10_000,
      autoBlockRolledBackBundles: true,
      autoDeleteBundles: true,
    },
  },
};
export default config;
