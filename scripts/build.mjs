// Builds the app as it ships.
import { spawnSync } from 'node:child_process';
import { readFileSync, rmSync, writeFileSync } from 'node:fs';

// Few files in place of many small ones: each costs a slow network a round trip.
const env = { ...process.env, NG_BUILD_OPTIMIZE_CHUNKS: '1' };
const { status } = spawnSync(process.execPath, ['node_modules/@angular/cli/bin/ng.js', 'build'], {
  env,
  stdio: 'inherit',
});
if (status !== 0) {
  process.exit(status ?? 1);
}

// One small stylesheet: within the page it costs no round trip, and no script has to switch it on.
const page = 'dist/index.html';
const html = readFileSync(page, 'utf8').replace(/<link rel="stylesheet" href="([^"]+)">/, (_, file) => {
  const styles = readFileSync(`dist/${file}`, 'utf8');
  rmSync(`dist/${file}`);
  return `<style>${styles}</style>`;
});
if (!html.includes('<style>')) throw new Error(`No stylesheet found in ${page}`);
writeFileSync(page, html);
await import('./compress.mjs');
