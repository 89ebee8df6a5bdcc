/*
 * Runs the hook against a fake backend whose round is already in its result phase, and checks
 * which haptic and sound the settlement causes. Both mocks push into one array, so the assertion
 * also covers their order.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { renderHook } from '@testing-library/react-native';
import { storage } from '@/lib/mmkv';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { until } from '@/scripts/jest/waiting';
import { useDeza } from './use-deza';

/**
 * Jest lifts the `jest.mock` calls above the imports, and their factories may only use outer
 * variables whose names start with `mock`.
 */
const mockEffects: string[] = [];
jest.mock('../use-game-haptics', () => ({
  useGameHaptics: () => ({ trigger: (kind: string) => mockEffects.push(kind) }),
}));
jest.mock('../use-round-game-sounds', () => ({
  // The proxy answers any method name: `playMixedWin()` is recorded as 'MixedWin'.
  useRoundGameSounds: () =>
    new Proxy({}, { get: (_, sound: string) => () => void mockEffects.push(sound.replace('play', '')) }),
  useRoundPhaseSounds: () => {},
}));

test.each([
  ['less than was staked', 'plum', 3_000, 2_300, ['stop', 'Lose']],
  ['only the stake again', 'plum', 2_300, 2_300, ['stop', 'Lose']],
  ['more than was staked', 'plum', 1_000, 2_300, ['super_prize', 'Win']],
  ['five times the stake', 'plum', 1_000, 5_000, ['super_prize', 'MixedWin']],
  ['a little more with the 77', '77', 6_000, 7_000, ['super_prize', 'MixedWin']],
])('plays the right effects when a round pays %s', async (_, winningSymbol, totalBet, netPayout, effects) => {
  // Emptied in place, because the mocks keep pushing to this same array.
  mockEffects.length = 0;
  storage.clearAll();
  const lastSettlement = { roundId: 'r1', winningSymbol, totalBet, netPayout };
  fakeBackend({
    'POST /games/spin77/round/subscribe': () => ({}),
    'GET /games/spin77/round': () => ({
      body: { roundId: 'r1', phase: 'result', endsAt: Date.now() + 5_000, lastSettlement },
    }),
  });
  const { result, unmount } = await renderHook(() => useDeza(50_000), {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  // Each case expects a haptic and a sound, so one entry is not enough.
  await until(() => mockEffects.length > 1);
  expect(result.current.result).toMatchObject({ won: netPayout, bet: totalBet });
  expect(mockEffects).toEqual(effects);
  await unmount();
});
