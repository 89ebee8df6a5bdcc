/*
 * Checks the rule texts and the daily countdown through the real English translations, so a
 * changed template in the rooms namespace fails here too. Times are given in UTC, with a faked
 * clock.
 */
import i18n from '@/lib/i18n/i18n';
import { buildRocketRules, calculateISTDiff, FALLBACK_TIERS } from './rocket-tiers';

const rules = (tiers: Parameters<typeof buildRocketRules>[0]) =>
  buildRocketRules(tiers, i18n.getFixedT('en', 'rooms'));

test('writes one rule per tier, with its greatest perk', () => {
  const lines = rules(FALLBACK_TIERS);
  expect(lines[0]).toBe(
    'Tier 1 (1,000,000 Coins): Top 3 win Tier 1 Frame, Bubble & Entry plus 80,000 / 60,000 / 40,000 Gold and the same EXP. Everyone else wins 1,000 – 10,000 Gold.',
  );
  const perks = [
    'EXP. Everyone',
    'EXP. Everyone',
    'Page Pin (30m)',
    'Elite Room Tag (24h)',
    'Global App Takeover',
  ];
  for (const [index, perk] of perks.entries()) expect(lines[index]).toContain(perk);
  expect(lines[3]).not.toContain('Pin');
  expect(lines[4]).not.toContain('Tag');
  expect(rules([{ tier: 7, targetCoins: 5 }])[0]).toContain('plus 0 / 0 / 0 Gold');
  expect(rules(undefined)).toEqual([]);
});

// India is 5:30 ahead of UTC, so 18:30Z is midnight there. Half a second earlier, 500 ms less 1 ms
// floors to zero seconds; at noon UTC 6:30:00 remain, which show as 06:29:59.
test.each([
  ['2026-05-01T18:30:00.000Z', '23:59:59'],
  ['2026-05-01T18:29:59.500Z', '00:00:00'],
  ['2026-05-01T12:00:00.000Z', '06:29:59'],
])('at %s, %s remain until midnight in India', (now, left) => {
  jest.useFakeTimers({ now: new Date(now) });
  expect(Object.values(calculateISTDiff()).join(':')).toBe(left);
  jest.useRealTimers();
});
