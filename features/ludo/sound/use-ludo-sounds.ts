import { useEffect } from 'react';
import { playSfx, prepareSfx } from '@/lib/assets/sounds';
import { currentAppState } from '@/lib/platform/app-state';
import { useRoomStore } from '@/store/room.store';
import { LUDO_SOUND_ASSET_KEYS, ludoSounds } from './ludo-sounds';

const USUAL_VOLUME = 0.7;
/** The volume while somebody speaks. */
const SOFT_VOLUME = 0.25;

function playLudoSound(sound: string): void {
  const { isSpeakerMuted, speakingUsers } = useRoomStore.getState();
  if (isSpeakerMuted || currentAppState() !== 'active' || !Object.hasOwn(ludoSounds, sound)) return;
  const { asset, feel } = ludoSounds[sound]!;
  playSfx(asset, Object.values(speakingUsers).some(Boolean) ? SOFT_VOLUME : USUAL_VOLUME);
  feel?.();
}

const sounds = { playSound: playLudoSound };

/** The sounds of the board. They are prepared when the board is first shown. */
export function useLudoSounds(): typeof sounds {
  useEffect(() => {
    for (const key of LUDO_SOUND_ASSET_KEYS) prepareSfx(key).catch(() => {});
  }, []);
  return sounds;
}
