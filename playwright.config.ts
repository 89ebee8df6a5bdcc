import { execFileSync } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { defineConfig } from '@playwright/test';
import { chromiumPath, quietChromium } from './e2e/support/chromium';

const FREE_PORT =
  "const s = require('net').createServer().listen(0, () => s.close(console.log(s.address().port)))";
// Playwright's workers read this file, too. They inherit the variable, so all use the same port.
process.env.E2E_PORT ??= execFileSync(process.execPath, ['-e', FREE_PORT], { encoding: 'utf8' }).trim();
const PORT = Number(process.env.E2E_PORT);

export default defineConfig<{ dialect: string }>({
  testDir: 'e2e',
  outputDir: 'test-results',
  fullyParallel: true,
  // Pages are rendered without a graphics card, so more workers than cores would only wait for each other. All share one
  // sandbox, which serves about eight at a time.
  workers: Number(process.env.E2E_WORKERS) || Math.min(8, availableParallelism()),
  forbidOnly: Boolean(process.env.CI),
  // A test that fails only once has probably met a busy machine.
  retries: 1,
  timeout: 180_000,
  // A machine that runs many tests at once is slow, which must not fail them.
  expect: { timeout: 30_000 },
  reporter: [['list']],
  projects: [
    { name: 'sandbox' },
    {
      name: 'another backend',
      // Gifts, seats, stakes, chats and payments must also work with a backend that uses other names.
      // `E2E_OTHER=1` runs all journeys there.
      grep: process.env.E2E_OTHER ? undefined : /@any-backend/,
      use: { dialect: 'other', contextOptions: { reducedMotion: 'reduce' } },
    },
  ],
  use: {
    baseURL: `http://localhost:${PORT}`,
    viewport: { width: 393, height: 852 },
    locale: 'en-IN',
    timezoneId: 'Asia/Kolkata',
    // Tracing every journey takes as much time as running it.
    trace: 'on-first-retry',
    launchOptions: { executablePath: chromiumPath(), args: quietChromium },
  },
  webServer: {
    command: 'npx tsx sandbox/main.ts',
    env: { PORT: String(PORT) },
    url: `http://localhost:${PORT}/sandbox/health`,
    reuseExistingServer: Boolean(process.env.E2E_REUSE),
  },
});
