// Finds the look of a chat bubble by any key that the server uses for it.
import { type BubbleStyle, SKINS } from './bubble-skins';

export type { BubbleStyle } from './bubble-skins';

/** Bubbles from rewards and the store, with the `zefa_bubble_…` look that each uses. */
const ALIASES: Record<string, string> = {
  gifter_30: 'wood_leaves',
  gifter_30_bubble: 'wood_leaves',
  gifter_60: 'gold_red_roses',
  gifter_60_bubble: 'gold_red_roses',
  performer_30: 'lavender_heart',
  performer_30_bubble: 'lavender_heart',
  performer_60: 'pink_gold_hearts',
  performer_60_bubble: 'pink_gold_hearts',
  store_bubble_a1: 'lavender_heart',
  store_bubble_a2: 'wood_leaves',
  store_bubble_a3: 'pink_gold_hearts',
  store_bubble_better_1: 'pink_gold_hearts',
  starter_bubble: 'pink_gold_hearts',
  gold_patron_bubble: 'gold_green_leaves',
  sovereign_bubble: 'gold_red_roses',
  heirloom_bubble_royal_seal: 'lavender_heart',
  trial_bubble_royal_court: 'wood_leaves',
};

function buildTable(): Record<string, BubbleStyle> {
  const table: Record<string, BubbleStyle> = {};
  for (const style of SKINS) table[style.id] = style;
  const add = (id: string, keys: string[]) => {
    for (const key of keys) table[key] = table[id]!;
  };
  for (const [kind, tiers] of [
    ['vip', 6],
    ['svip', 10],
  ] as const) {
    for (let n = 1; n <= tiers; n++)
      add(`${kind}_${n}`, [
        `${kind}${n}_bubble`,
        `${kind}_${n}_bubble`,
        `code:${kind}_${n}`,
        `code:${kind}${n}`,
      ]);
  }
  for (let n = 1; n <= 5; n++)
    add(`rocket_${n}`, [`rocket_${n}_chat_bubble`, `rocket_${n}_bubble`, `code:rocket_${n}`]);
  for (const [alias, id] of Object.entries(ALIASES)) add(`zefa_bubble_${id}`, [alias, `code:${alias}`]);
  return table;
}

/** All looks, by every key that they are known by. */
export const BUBBLE_STYLES: Readonly<Record<string, BubbleStyle>> = buildTable();

const find = (key: string): BubbleStyle | null =>
  Object.hasOwn(BUBBLE_STYLES, key) ? BUBBLE_STYLES[key]! : null;

/** Other spellings of the keys for tiers, in capital or small letters. */
const SPELLINGS: [RegExp, string][] = [
  [/^svip_?(\d+)(?:_bubble)?$/i, 'svip_'],
  [/^vip_?(\d+)(?:_bubble)?$/i, 'vip_'],
  [/^rocket_?(\d+)(?:_chat_bubble|_bubble)?$/i, 'rocket_'],
];

/** Finds the look for a cosmetic key. */
export function resolveBubbleStyle(key?: string | null): BubbleStyle | null {
  if (!key) return null;
  const plain = key.replace(/^code:/, '');
  const known = find(key) ?? find(plain);
  if (known) return known;
  for (const [spelling, prefix] of SPELLINGS) {
    const tier = spelling.exec(plain)?.[1];
    const style = tier === undefined ? null : find(prefix + tier);
    if (style) return style;
  }
  return null;
}

/** Finds the look whose colours a tier's badge uses. Tiers without a look use that of the nearest tier. */
export function badgeStyle(kind: string, tier: number): BubbleStyle | null {
  const highest = kind === 'svip' ? 10 : 6;
  return find(`${kind}_${Math.min(highest, Math.max(1, Math.round(tier)))}`);
}
