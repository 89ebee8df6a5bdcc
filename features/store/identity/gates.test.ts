import { cutTo, gatesOf, savedIdentity } from './gates';
import { TITLE_GRADIENT_PRESETS } from './presets';

test("uses the server's perks, or the tiers if there are none", () => {
  const vip = gatesOf({ vipTier: 6, perks: { hasColorNickname: false, customTitleEffect: 'glow' } }, {});
  expect(vip).toMatchObject({
    unlockedFrames: ['crystal_fire_palace'],
    hasNameColor: false,
    maxTitleLetters: 8,
    effects: ['none', 'shimmer', 'glow'],
  });
  expect(gatesOf(undefined, { svipTier: 5 })).toMatchObject({
    unlockedFrames: ['pink_crystal_royal'],
    hasNameColor: true,
    effects: ['none'],
  });
});

test('keeps the saved frame selected only while the rank allows it', () => {
  const user = { username: 'asha', customFrame: { frameId: 'custom:pink_crystal_royal' } };
  const frameFor = (vipTier: number, svipTier: number) =>
    savedIdentity(user, gatesOf({ vipTier, svipTier }, {})).frame;
  expect(frameFor(3, 5)).toEqual({ frameId: 'pink_crystal_royal', text: 'asha' });
  expect(frameFor(3, 0).frameId).toBe('crystal_fire_palace');
});

test('begins a first title with the colours of a preset', () => {
  const { color1, color2 } = savedIdentity({}, gatesOf(undefined, {})).title;
  expect(TITLE_GRADIENT_PRESETS[0]).toEqual([expect.any(String), color1, color2]);
});

test('never cuts an emoji in half', () => {
  expect([cutTo('Raja 🦁🦁', 8), cutTo('Raja 🦁🦁', 9), cutTo('Maharaja', 4)]).toEqual([
    'Raja 🦁',
    'Raja 🦁🦁',
    'Maha',
  ]);
});
