// Runs every check and sums them in one last line. Uses Node's own modules only: it also installs all others.
import { spawn } from 'node:child_process';
import { readFileSync, rmSync } from 'node:fs';
import { dirname } from 'node:path';

process.chdir(dirname(import.meta.dirname));
rmSync('reports', { recursive: true, force: true });

let passed = 0;
let failed = 0;
/** @type {string[]} */
let triedAgain = [];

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
  const { stats, suites } = report('e2e.json');
  triedAgain = suites.flatMap(flakyIn);
  return { passed: stats.expected + stats.flaky, failed: stats.unexpected };
}

/**
 * Names the tests that passed at another try.
 *
 * @param {import('@playwright/test/reporter').JSONReportSuite} suite
 * @returns {string[]}
 */
function flakyIn({ title, specs, suites = [] }) {
  const flaky = specs.filter(({ tests }) => tests.some(({ status }) => status === 'flaky'));
  return [...flaky.map((spec) => spec.title), ...suites.flatMap(flakyIn)].map((name) => `${title} › ${name}`);
}

async function browserTests() {
  const [browser, built] = await Promise.all([
    step('Chromium', 'node scripts/chromium.mjs'),
    step('production build', 'npm run -s build'),
  ]);
  if (browser && built) {
    // A busy machine may draw something under a press that lasts.
    await step('browser tests', 'npm run -s e2e -- --forbid-only --retries=2 --reporter=list,json', browserCounts);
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

if (triedAgain.length) console.log(`\nPassed at another try:\n  ${triedAgain.join('\n  ')}`);
console.log(`\n${passed} passed, ${failed} failed`);
process.exitCode = failed ? 1 : 0;
