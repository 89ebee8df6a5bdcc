// The faces of all cards.

import type { ImageSource } from 'expo-image';
import type { ViruCard } from '@/shared/wire/party-games';
import { hues } from '@/ui/theme';

/** By colour and value. */
export const VIRU_CARD_IMAGES: Record<string, ImageSource> = {
  red_0: require('@/assets/games/viru/red_0.webp'),
  red_1: require('@/assets/games/viru/red_1.webp'),
  red_2: require('@/assets/games/viru/red_2.webp'),
  red_3: require('@/assets/games/viru/red_3.webp'),
  red_4: require('@/assets/games/viru/red_4.webp'),
  red_5: require('@/assets/games/viru/red_5.webp'),
  red_6: require('@/assets/games/viru/red_6.webp'),
  red_7: require('@/assets/games/viru/red_7.webp'),
  red_8: require('@/assets/games/viru/red_8.webp'),
  red_9: require('@/assets/games/viru/red_9.webp'),
  red_draw2: require('@/assets/games/viru/red_d2.webp'),
  red_skip: require('@/assets/games/viru/red_skip.webp'),
  red_reverse: require('@/assets/games/viru/red_reverse.webp'),
  blue_0: require('@/assets/games/viru/blue_0.webp'),
  blue_1: require('@/assets/games/viru/blue_1.webp'),
  blue_2: require('@/assets/games/viru/blue_2.webp'),
  blue_3: require('@/assets/games/viru/blue_3.webp'),
  blue_4: require('@/assets/games/viru/blue_4.webp'),
  blue_5: require('@/assets/games/viru/blue_5.webp'),
  blue_6: require('@/assets/games/viru/blue_6.webp'),
  blue_7: require('@/assets/games/viru/blue_7.webp'),
  blue_8: require('@/assets/games/viru/blue_8.webp'),
  blue_9: require('@/assets/games/viru/blue_9.webp'),
  blue_draw2: require('@/assets/games/viru/blue_d2.webp'),
  blue_skip: require('@/assets/games/viru/blue_skip.webp'),
  blue_reverse: require('@/assets/games/viru/blue_reverse.webp'),
  green_0: require('@/assets/games/viru/green_0.webp'),
  green_1: require('@/assets/games/viru/green_1.webp'),
  green_2: require('@/assets/games/viru/green_2.webp'),
  green_3: require('@/assets/games/viru/green_3.webp'),
  green_4: require('@/assets/games/viru/green_4.webp'),
  green_5: require('@/assets/games/viru/green_5.webp'),
  green_6: require('@/assets/games/viru/green_6.webp'),
  green_7: require('@/assets/games/viru/green_7.webp'),
  green_8: require('@/assets/games/viru/green_8.webp'),
  green_9: require('@/assets/games/viru/green_9.webp'),
  green_draw2: require('@/assets/games/viru/green_d2.webp'),
  green_skip: require('@/assets/games/viru/green_skip.webp'),
  green_reverse: require('@/assets/games/viru/green_reverse.webp'),
  yellow_0: require('@/assets/games/viru/yellow_0.webp'),
  yellow_1: require('@/assets/games/viru/yellow_1.webp'),
  yellow_2: require('@/assets/games/viru/yellow_2.webp'),
  yellow_3: require('@/assets/games/viru/yellow_3.webp'),
  yellow_4: require('@/assets/games/viru/yellow_4.webp'),
  yellow_5: require('@/assets/games/viru/yellow_5.webp'),
  yellow_6: require('@/assets/games/viru/yellow_6.webp'),
  yellow_7: require('@/assets/games/viru/yellow_7.webp'),
  yellow_8: require('@/assets/games/viru/yellow_8.webp'),
  yellow_9: require('@/assets/games/viru/yellow_9.webp'),
  yellow_draw2: require('@/assets/games/viru/yellow_d2.webp'),
  yellow_skip: require('@/assets/games/viru/yellow_skip.webp'),
  yellow_reverse: require('@/assets/games/viru/yellow_reverse.webp'),
  wild: require('@/assets/games/viru/wild.webp'),
  wild_draw4: require('@/assets/games/viru/wild_draw4.webp'),
  back: require('@/assets/games/viru/back.webp'),
};

export const VIRU_GLOW_COLORS: Record<string, string> = {
  red: '#ff334b',
  blue: '#00d2ff',
  green: hues.green[500],
  yellow: '#ffcc00',
  wild: '#d946ef',
};

/**
 * A card's colour and value as servers send them, in upper or lower case. If there is no such card, its back is
 * shown.
 */
export type Face = { [Field in 'color' | 'value']: ViruCard[Field] | string };

export function faceImage({ color, value }: Face): ImageSource {
  const [suit, sign] = [color.toLowerCase(), value.toLowerCase()];
  if (suit === 'wild' || sign.startsWith('wild'))
    return VIRU_CARD_IMAGES[sign === 'wild_draw4' ? sign : 'wild']!;
  const key = `${suit}_${sign}`;
  return VIRU_CARD_IMAGES[Object.hasOwn(VIRU_CARD_IMAGES, key) ? key : 'back']!;
}

const SIGNS: Record<string, string> = {
  skip: 'Skip',
  reverse: 'Reverse',
  draw2: '+2',
  wild: 'Wild',
  wild_draw4: 'Wild +4',
};

/** The card's name for screen readers. */
export function faceName({ color, value }: Face): string {
  const sign = SIGNS[value] ?? value;
  return color === 'wild' ? sign : `${color[0]?.toUpperCase()}${color.slice(1)} ${sign}`;
}
