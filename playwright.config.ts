import { defineConfig } from '@playwright/test';
import { findChromium } from './scripts/chromium.mjs';

process.env['PLAYWRIGHT_JSON_OUTPUT_NAME'] ??= 'reports/e2e.json';

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  workers: '50%',
  reporter: 'list',
  // Slow machines load slowly; a test that hangs still ends.
  timeout: 90_000,
  expect: { timeout: 20_000 },
  use: {
    viewport: { width: 360, height: 740 },
    hasTouch: true,
    launchOptions: {
      executablePath: findChromium(),
      args: ['--disable-quic', '--disable-background-networking', '--disable-component-update', '--disable-sync'],
    },
  },
});
