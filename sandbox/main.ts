/*
 * Starts the sandbox on PORT, or 4200 if that is unset, then prints its address and the demo
 * accounts.
 */
import { resolve } from 'node:path';
import { startSandbox } from './server';

const { address, control } = await startSandbox({
  port: Number(process.env['PORT'] ?? 4200),
  distDir: resolve('dist'),
});

console.log(`\nZuKavo: ${address}\nSwitches of the sandbox servers: ${address}/sandbox\n\nDemo accounts:`);
for (const { kind, mobileNo, mpin } of control.state.accounts) {
  console.log(`  ${kind.padEnd(10)} ${mobileNo}  ${mpin ? `MPIN ${mpin}` : 'to sign up'}`);
}
