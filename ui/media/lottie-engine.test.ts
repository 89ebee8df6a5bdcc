import { readFileSync } from 'node:fs';

test('the engine that browsers fetch belongs to the installed player', () => {
  const installed = require.resolve('@lottiefiles/dotlottie-web/dist/dotlottie-player.wasm');
  expect(readFileSync('public/dotlottie-player.wasm').equals(readFileSync(installed))).toBe(true);
});
