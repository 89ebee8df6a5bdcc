// Finds the sounds for a change of the table. "Umo" in these names means this game, Viru.
import type { ViruState } from '@/shared/wire/party-games';

export const UMO_SOUND_ASSETS = {
  play: 'sounds/zaz/play_card',
  draw: 'sounds/zaz/draw_card',
  plus2: 'sounds/zaz/draw_plus2',
  plus4: 'sounds/zaz/draw_plus4',
  skip: 'sounds/zaz/skip',
  reverse: 'sounds/zaz/reverse',
  myTurn: 'sounds/zaz/turn_switch',
  /** A player has only one card left. */
  zaz: 'sounds/zaz/call_zaz',
  wrong: 'sounds/zaz/wrong_card_played',
  win: 'sounds/zaz/win',
  lose: 'sounds/zaz/lose',
  red: 'sounds/zaz/color_red',
  blue: 'sounds/zaz/color_blue',
  green: 'sounds/zaz/color_green',
  yellow: 'sounds/zaz/color_yellow',
} as const;

export type UmoSound = keyof typeof UMO_SOUND_ASSETS;

const SOUND_OF_VALUE: Record<string, UmoSound> = {
  wild_draw4: 'plus4',
  draw2: 'plus2',
  skip: 'skip',
  reverse: 'reverse',
};

/** Each sound with its delay in milliseconds, so that none covers another. */
export function soundsBetween(before: ViruState, now: ViruState, userId: string): [UmoSound, number][] {
  const sounds: [UmoSound, number][] = [];
  const { topCard, cardCounts = {}, currentColor } = now;
  const countBefore = (id: string) => before.cardCounts?.[id] ?? 0;
  const counts = Object.entries(cardCounts);
  if (topCard && topCard.id !== before.topCard?.id) {
    sounds.push([SOUND_OF_VALUE[topCard.value] ?? 'play', 0]);
    if (topCard.color === 'wild' && currentColor && Object.hasOwn(UMO_SOUND_ASSETS, currentColor))
      sounds.push([currentColor, 350]);
  } else if (
    counts.some(([id, count]) => count > countBefore(id)) ||
    (now.myHand?.length ?? 0) > (before.myHand?.length ?? 0)
  )
    sounds.push(['draw', 0]);
  if (counts.some(([id, count]) => count === 1 && countBefore(id) !== 1)) sounds.push(['zaz', 500]);
  if (now.currentTurnUserId === userId && before.currentTurnUserId !== userId) sounds.push(['myTurn', 250]);
  return sounds;
}
