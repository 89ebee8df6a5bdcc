/*
 * Checks the table of looks, the two ways to search it and the width that a crest needs. A bubble
 * key beyond the last tier finds nothing, whereas a badge takes the nearest tier.
 */
import { SKINS } from './bubble-skins';
import { BUBBLE_STYLES, badgeStyle, resolveBubbleStyle } from './bubble-styles';
import { bubbleMinWidth } from './chat-bubble';

test('has 44 looks under 157 keys, with colours to which an opacity can be appended', () => {
  expect(SKINS).toHaveLength(44);
  // 44 ids, 64 keys for VIP and SVIP, 15 for rockets and 34 for aliases.
  expect(Object.keys(BUBBLE_STYLES)).toHaveLength(157);
  // A set compares objects by identity, so this fails if an alias gets a copy.
  expect(new Set(Object.values(BUBBLE_STYLES)).size).toBe(44);
  for (const { fill, border, text, glow, ornamentColor, crestLabelColor = border, cycle = [] } of SKINS)
    for (const color of [...fill, border, text, glow, ornamentColor, crestLabelColor, ...cycle])
      expect(color).toMatch(/^#[\dA-Fa-f]{6}$/);
});

test.each([
  ['code:SVIP3', 'svip_3'],
  ['VIP_2_BUBBLE', 'vip_2'],
  ['vip2', 'vip_2'],
  ['Rocket4_Chat_Bubble', 'rocket_4'],
  ['rocket_3_chat_bubble', 'rocket_3'],
  ['gifter_30', 'zefa_bubble_wood_leaves'],
  ['code:sovereign_bubble', 'zefa_bubble_gold_red_roses'],
  ['rocket_6', undefined],
  ['svip_11', undefined],
  ['svip_03', undefined],
  ['none', undefined],
  ['constructor', undefined],
  ['', undefined],
])('finds for the key %s the look %s', (key, id) => {
  expect(resolveBubbleStyle(key)?.id).toBe(id);
});

test.each([
  ['svip', 12, 'svip_10'],
  ['vip', 0, 'vip_1'],
  ['vip', 2.5, 'vip_3'],
  ['vip', Number.NaN, undefined],
])('the badge of %s %d uses the colours of %s', (kind, tier, id) => {
  // NaN passes through rounding and limits unchanged, and no look is called `vip_NaN`.
  expect(badgeStyle(kind, tier)?.id).toBe(id);
});

test('keeps the bubble of the shortest message wide enough for its crest', () => {
  const widths = ['vip_1', 'rocket_5', 'svip_10'].map((key) => bubbleMinWidth(BUBBLE_STYLES[key]!));
  expect(widths).toEqual([56, 82, 86]);
});
