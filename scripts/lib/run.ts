import { type SpawnOptions, spawn } from 'node:child_process';

/** Settings that keep the bundler quiet, offline and free of prompts. */
export const bundlerEnv: Record<string, string> = {
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
  EXPO_NO_DOTENV: '1',
  CI: '1',
};

/** Runs a command with its output on the terminal; rejects when it fails. */
export function run(
  command: string,
  args: string[],
  options: Omit<SpawnOptions, 'env'> & { env?: Record<string, string> } = {},
): Promise<void> {
  return new Promise((resolve, reject) => {
    const child = spawn(command, args, {
      stdio: 'inherit',
      ...options,
      env: { ...process.env, ...options.env },
    });
    child.on('error', reject);
    child.on('exit', (code) =>
      code === 0 ? resolve() : reject(new Error(`${command} ${args.join(' ')} ended with ${code}`)),
    );
  });
}
