import { COMPACT_PRANKS } from '@/shared/pranks';
import type { Prank } from '@/store/room.store';

/**
 * Unknown pranks from a newer server are shown as a dart. They have no sound, unless the server sends one.
 */
export function prankLook({ emoteKey = '', soundAsset }: Prank): { emoji: string; sound: string | null } {
  const known = COMPACT_PRANKS.find(({ key }) => key === emoteKey);
  return {
    emoji: known?.emoji ?? '🎯',
    sound: soundAsset || (known ? `sounds/prank_emotes/${known.sound}` : null),
  };
}
