import { defineConfig } from '@playwright/test';
import { findChromium } from './scripts/chromium.mjs';

process.env['PLAYWRIGHT_JSON_OUTPUT_NAME'] ??= 'reports/e2e.json';

// Chromium heeds the last list alone, so Playwright's own stands here, too.
const DISABLED_FEATURES = [
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'DestroyProfileOnBrowserClose',
  'HttpsUpgrades',
  'HttpsFirstBalancedModeAutoEnable',
  'LensOverlay',
  'MediaRouter',
  'PaintHolding',
  'SuppressFullscreenFromUnfocusedView',
  'ThirdPartyStoragePartitioning',
  'AvoidCorsURLLoaderRestartOnRedirect',
  'TcpPortRandomizationWin',
  'OptimizationHints',
  'NetworkTimeServiceQuerying',
  'AimEnabled',
  'PreconnectToSearch',
  // For each page Chromium loads a search box that nobody sees, and starts a spare process.
  'WebUIOmniboxPopup',
  'WebUIOmniboxAimPopup',
  'SpareRendererForSitePerProcess',
];

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  workers: '90%',
  reporter: 'list',
  // Slow machines load slowly; a test that hangs still ends.
  timeout: 90_000,
  expect: { timeout: 20_000 },
  use: {
    viewport: { width: 360, height: 740 },
    hasTouch: true,
    launchOptions: {
      executablePath: findChromium(),
      args: [
        '--disable-quic',
        '--disable-background-networking',
        '--disable-component-update',
        '--disable-sync',
        `--disable-features=${DISABLED_FEATURES.join()}`,
      ],
    },
  },
});
