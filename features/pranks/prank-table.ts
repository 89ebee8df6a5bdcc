import { COMPACT_PRANKS } from '@/shared/pranks';
import type { Prank } from '@/store/room.store';

/** A prank that a newer server invented flies as a dart, in silence unless it brings its own sound. */
export function prankLook({ emoteKey = '', soundAsset }: Prank): { emoji: string; sound: string | null } {
  const known = COMPACT_PRANKS.find(({ key }) => key === emoteKey);
  return {
    emoji: known?.emoji ?? '🎯',
    sound: soundAsset || (known ? `sounds/prank_emotes/${known.sound}` : null),
  };
}
