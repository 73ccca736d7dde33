// Runs the unit tests: all, or those of the files whose name holds a given word.
import { spawnSync } from 'node:child_process';

const given = process.argv.slice(2).map((word) => {
  if (word.startsWith('-')) {
    return word;
  }
  return `--include=${word.includes('/') ? word : `**/*${word}*.spec.ts`}`;
});
const { status } = spawnSync(process.execPath, ['node_modules/@angular/cli/bin/ng.js', 'test', ...given], {
  stdio: 'inherit',
});
process.exit(status ?? 1);
