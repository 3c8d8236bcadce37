import type { CapacitorConfig } from '@capacitor/cli';

/** The phone app around `www`. `cap add android` or `cap add ios` makes its project, `cap sync` brings it up to date. */
function setting(name: string): string {
  const value = process.env[`ZELVO_${name}`];
  if (!value) throw new Error(`ZELVO_${name} is missing`);
  return value;
}

const config: CapacitorConfig = {
  appId: setting('APP_ID'),
  appName: 'Zelvo',
  webDir: 'www',
  plugins: {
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
