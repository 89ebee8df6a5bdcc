// The frames of the performer levels, called "popularity frames" in files. The server grants them under different
// keys: their own, those of the matching gifter frames, and short ones.

import type { InventoryItem } from '@/shared/wire/store';
import { hues } from '@/ui/theme';

const FOLDER = 'frames/popularity_frames_svga/';

/** The style of each frame, by the performer's level. */
const STYLES: Record<number, string> = {
  10: 'lv10_bronze',
  20: 'lv20_teal_platinum',
  30: 'lv30_platinum_blue',
  40: 'lv40_orange_gold',
  50: 'lv50_platinum',
  60: 'lv60_purple_platinum',
  70: 'lv70_purple_gold',
  80: 'lv80_red_gold',
  90: 'lv90_blue_gold',
  100: 'lv100_purple_gold_swords',
  110: 'lv110_green_gold_bear',
  120: 'lv120_pink_gold_wolf',
  130: 'lv130_purple_gold_tiger',
  140: 'lv140_blue_gold_lion',
  150: 'lv150_red_gold_dragon',
  160: 'lv160_gold_dragon',
  170: 'lv170_gold_purple_dragon',
  180: 'purple_gold_flame_heart',
};

export const PERFORMER_LEVEL_TO_FRAME: Record<number, string> = Object.fromEntries(
  Object.entries(STYLES).map(([level, style]) => [level, `${FOLDER}pop_frame_${style}`]),
);

/** The pink style for cards with these frames. */
export const PINK_PERFORMER_STYLE = {
  accentColor: hues.pink[400],
  badgeBg: 'rgba(244, 114, 182, 0.25)',
  badgeBorder: 'rgba(244, 114, 182, 0.6)',
  cardBg: 'rgba(131, 24, 67, 0.12)',
  cardBorder: 'rgba(244, 114, 182, 0.35)',
  cardBorderEquipped: hues.pink[400],
  cardBgEquipped: 'rgba(244, 114, 182, 0.2)',
};

type FrameItem = Partial<Pick<InventoryItem, 'source' | 'assetKey' | 'name' | 'asset' | 'previewUrl'>>;

export const isPerformerFrame = ({ source, assetKey, name }: FrameItem): boolean =>
  source === 'performer' ||
  /^performer[_/]|popularity_frames_svga|pop_frame_/.test(assetKey ?? '') ||
  /performer|popularity/i.test(name ?? '');

/** The asset to draw for an item or a key. Other kinds of keys are returned unchanged. */
export function resolvePerformerFrameAsset(item: FrameItem | string | null | undefined): string {
  if (!item) return '';
  const key = typeof item === 'string' ? item : item.asset?.id || item.assetKey || item.previewUrl || '';
  const gifterFrame = 'frames/level_frames_svga/level_frame_';
  if (key.includes(gifterFrame)) return key.replace(gifterFrame, `${FOLDER}pop_frame_`);
  const level = /^(?:performer_(\d+)_frame|performer\/frames\/(\d+))$/i.exec(key);
  return (level && PERFORMER_LEVEL_TO_FRAME[Number(level[1] ?? level[2])]) ?? key;
}
