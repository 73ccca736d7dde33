// Builds the app as it ships.
import { spawnSync } from 'node:child_process';

// Few files in place of many small ones: each costs a slow network a round trip.
const env = { ...process.env, NG_BUILD_OPTIMIZE_CHUNKS: '1' };
const { status } = spawnSync(process.execPath, ['node_modules/@angular/cli/bin/ng.js', 'build'], {
  env,
  stdio: 'inherit',
});
if (status !== 0) {
  process.exit(status ?? 1);
}
await import('./compress.mjs');
