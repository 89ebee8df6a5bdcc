/*
 * Derives from an item's key whether to draw a level, a picture or a tier. No key is rejected:
 * whatever has neither of the first two prefixes becomes a tier badge, by default VIP 1.
 */
import type { CosmeticPreviewItem } from './item';

export type PreviewedBadge =
  | { kind: 'level'; variant: 'gifter' | 'performer'; level: number }
  | { kind: 'picture'; assetKey: string }
  | { kind: 'tier'; track: 'vip' | 'svip'; tier: number };

/** The badge that a key such as "level_pink_30", "badge_level_5" or "svip_7" stands for. */
export function badgeOf({ assetUrl, track, minTier }: CosmeticPreviewItem): PreviewedBadge {
  const key = assetUrl ?? '';
  if (key.startsWith('level_')) {
    const variant = /pink|popular/.test(key) ? 'performer' : 'gifter';
    // `||` replaces NaN, from a suffix such as "x", as well as 0.
    return { kind: 'level', variant, level: Number(key.split('_').at(-1)) || 10 };
  }
  if (key.startsWith('badge_')) return { kind: 'picture', assetKey: `badges/special/${key}` };
  return {
    kind: 'tier',
    track: track === 'svip' || key.startsWith('svip') ? 'svip' : 'vip',
    tier: minTier ?? (Number(key.split('_')[1]) || 1),
  };
}
