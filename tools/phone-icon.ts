import { readFileSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { findChromium } from './chromium.js';

/** Draws the icon of the iPhone's app from the one of the web app. Apple rounds the corners itself. */
const target = 'ios/App/App/Assets.xcassets/AppIcon.appiconset/icon.png';
const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage({ viewport: { width: 1024, height: 1024 } });
await page.setContent(
  `<style>body { margin: 0; background: #d14700 } svg { display: block }</style>${readFileSync('src/assets/favicon.svg', 'utf8')}`,
);
await page.screenshot({ path: target, omitBackground: false });
await browser.close();
