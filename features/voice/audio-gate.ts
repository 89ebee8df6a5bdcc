// Tells whether the application may play sounds. Every local sound checks it first.
import { useRoomStore } from '@/store/room.store';

/** False while the user has switched the room's sound off. Outside rooms every sound is allowed. */
export const isRoomAudioAllowed = (): boolean => !useRoomStore.getState().isSpeakerMuted;

export function useRoomAudioGate(): { isAudioAllowed: boolean; isSpeakerMuted: boolean } {
  const isSpeakerMuted = useRoomStore((s) => s.isSpeakerMuted);
  return { isAudioAllowed: !isSpeakerMuted, isSpeakerMuted };
}
