import type { Prank } from '@/store/room.store';

/** What flies, and how it lands. */
const PRANKS: Record<string, { emoji: string; sound: string }> = {
  slipper: { emoji: '🩴', sound: 'slipper' },
  bomb: { emoji: '💣', sound: 'bomb' },
  egg_splat: { emoji: '🥚', sound: 'tomato' },
  frying_pan: { emoji: '🍳', sound: 'slipper' },
  screaming_chicken: { emoji: '🐔', sound: 'screaming_chicken' },
  angry_fire_face: { emoji: '🔥', sound: 'get_angry' },
  cactus_guitar: { emoji: '🌵', sound: 'cactus' },
  donkey: { emoji: '🫏', sound: 'cool' },
  rose_ring: { emoji: '💍', sound: 'rose' },
  thumbs_up: { emoji: '👍', sound: 'like' },
};

/** A prank that a newer server invented flies as a dart, in silence unless it brings its own sound. */
export function prankLook({ emoteKey = '', soundAsset }: Prank): { emoji: string; sound: string | null } {
  const known = Object.hasOwn(PRANKS, emoteKey) ? PRANKS[emoteKey] : undefined;
  return {
    emoji: known?.emoji ?? '🎯',
    sound: soundAsset || (known ? `sounds/prank_emotes/${known.sound}` : null),
  };
}
