/*
 * Joins the shared facts of each chest with what the app needs to draw and time it. Name and cost
 * come from `CHEST_TIERS`; colours, picture and animation times are added here.
 */
import { CHEST_TIERS } from '@/shared/mystery-box';
import type { ChestTier } from '@/shared/wire/minigames';
import { hues } from '@/ui/theme';

export interface BoxTier {
  id: ChestTier;
  name: string;
  /** In gold. */
  cost: number;
  /**
   * Keep to six-digit hex: the tier card appends two alpha digits.
   */
  color: string;
  /** Colours of the button. */
  grad: readonly [string, string];
  /**
   * React Native turns the `require` of an image into a number.
   */
  iconAsset: number;
  /** When the lid opens in the animation, in milliseconds. */
  openAt: number;
  /** The length of the animation, in milliseconds. */
  total: number;
}

/**
 * The order counts where a tier is picked by index. `openAt` must lie before `total`: green opens
 * at 700 of 1,800 ms, which leaves 1,100 ms for the prize.
 */
export const MYSTERY_BOX_TIERS: readonly BoxTier[] = [
  {
    id: 'blue',
    ...CHEST_TIERS.blue,
    color: hues.sky[400],
    grad: ['#0369a1', hues.sky[600]],
    iconAsset: require('@/assets/games/mystery-box/chest_blue.webp'),
    openAt: 1_300,
    total: 3_600,
  },
  {
    id: 'green',
    ...CHEST_TIERS.green,
    color: hues.emerald[400],
    grad: ['#065f46', hues.emerald[600]],
    iconAsset: require('@/assets/games/mystery-box/chest_green.webp'),
    openAt: 700,
    total: 1_800,
  },
  {
    id: 'purple',
    ...CHEST_TIERS.purple,
    color: hues.purple[500],
    grad: ['#581c87', '#7e22ce'],
    iconAsset: require('@/assets/games/mystery-box/chest_purple.webp'),
    openAt: 1_300,
    total: 3_600,
  },
];
