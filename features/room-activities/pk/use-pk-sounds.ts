import { createAudioPlayer } from 'expo-audio';
import { useAsset } from '@/lib/assets';
import { isEncryptedAsset } from '@/lib/assets/manifest';
import { playSfx } from '@/lib/assets/sounds';
import { currentAppState } from '@/lib/platform/app-state';
import { endSound } from '@/modules/end-sound';
import { useRoomStore } from '@/store/room.store';

/** After this time a player is released, even if it hasn't reported the end of its sound. */
const MAX_SOUND_MS = 15_000;
/** The volume while somebody speaks. */
const LOW_VOLUME = 0.25;
const VOLUME = 0.85;

function playOnce(url: string, volume: number): void {
  let release = () => {};
  try {
    const player = createAudioPlayer(url);
    let isReleased = false;
    release = () => {
      if (isReleased) return;
      isReleased = true;
      clearTimeout(timer);
      endSound(player);
    };
    const timer = setTimeout(() => release(), MAX_SOUND_MS);
    player.addListener('playbackStatusUpdate', ({ didJustFinish }) => {
      if (didJustFinish) release();
    });
    player.volume = volume;
    player.play();
  } catch {
    release();
  }
}

/** The sounds for a battle that this room has won or lost. */
export function usePkSounds() {
  const win = useAsset('sounds/reward_super_prize');
  const lose = useAsset('sounds/ludo_lose');
  return {
    playSound(name: 'win' | 'lose') {
      const asset = name === 'win' ? win : lose;
      const { isSpeakerMuted, speakingUsers } = useRoomStore.getState();
      if (!asset?.url || isSpeakerMuted || currentAppState() !== 'active') return;
      const volume = Object.values(speakingUsers).some(Boolean) ? LOW_VOLUME : VOLUME;
      // Encrypted sounds can't be played from their URL.
      if (isEncryptedAsset(asset)) playSfx(asset.id, volume);
      else playOnce(asset.url, volume);
    },
  };
}
