// Runs every check and sums them in one last line. Uses Node's own modules only: it also installs all others.
import { spawn } from 'node:child_process';
import { readFileSync, rmSync } from 'node:fs';
import { dirname } from 'node:path';

process.chdir(dirname(import.meta.dirname));
rmSync('reports', { recursive: true, force: true });

let passed = 0;
let failed = 0;

/**
 * Runs a command and prints what it said once it is done, so that steps side by side stay readable.
 *
 * @param {string} name
 * @param {string} command
 * @param {() => { passed: number, failed: number }} [counts] reads the report of a test runner
 */
async function step(name, command, counts) {
  const started = Date.now();
  /** @type {Buffer[]} */
  const output = [];
  const code = await new Promise((done) => {
    const child = spawn(command, { shell: true, stdio: ['ignore', 'pipe', 'pipe'] });
    child.stdout.on('data', (data) => output.push(data));
    child.stderr.on('data', (data) => output.push(data));
    child.on('error', () => done(1));
    child.on('close', done);
  });
  const result = counts ? reported(counts) : { passed: 0, failed: 0 };
  // A runner that breaks off may have no failed test to show for it.
  const failures = code === 0 ? result.failed : Math.max(result.failed, 1);
  passed += result.passed;
  failed += failures;
  const seconds = ((Date.now() - started) / 1000).toFixed(1);
  console.log(`\n── ${name}: ${failures ? 'FAILED' : 'ok'} (${seconds} s)\n${Buffer.concat(output).toString().trim()}`);
  return failures === 0;
}

/** @param {() => { passed: number, failed: number }} counts */
function reported(counts) {
  try {
    return counts();
  } catch {
    return { passed: 0, failed: 1 };
  }
}

/** @param {string} file */
const report = (file) => JSON.parse(readFileSync(`reports/${file}`, 'utf8'));

function unitCounts() {
  const { numPassedTests, numFailedTests } = report('unit.json');
  return { passed: numPassedTests, failed: numFailedTests };
}

function browserCounts() {
  const { expected, unexpected, flaky } = report('e2e.json').stats;
  if (flaky) console.log(`\n${flaky} browser tests passed at another try: their list says which.`);
  return { passed: expected + flaky, failed: unexpected };
}

async function browserTests() {
  const [browser, built] = await Promise.all([
    step('Chromium', 'node scripts/chromium.mjs'),
    step('production build', 'npm run -s build'),
  ]);
  if (browser && built) {
    await step('browser tests', 'npm run -s e2e -- --reporter=list,json', browserCounts);
  } else {
    failed++;
    console.log('\n── browser tests: FAILED, not started');
  }
}

if (await step('packages', 'node scripts/setup.mjs')) {
  await Promise.all([
    step('lint', 'npm run -s lint'),
    step('type check', 'npm run -s typecheck'),
    step(
      'unit tests',
      'npm run -s unit -- --reporters=json --reporters=default --output-file=reports/unit.json',
      unitCounts,
    ),
    browserTests(),
  ]);
}

console.log(`\n${passed} passed, ${failed} failed`);
process.exitCode = failed ? 1 : 0;
