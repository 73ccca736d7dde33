import { defineConfig } from 'vitest/config';

// Slow machines render slowly; a test that hangs still ends.
export default defineConfig({ test: { testTimeout: 30_000, hookTimeout: 30_000 } });
