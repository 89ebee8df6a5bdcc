// Keeps the voice of a muted user out of the microphone track, which stays open for the music.
import { waitForVoiceTeardown } from '@/lib/room-teardown';
import { musicMixer } from '@/modules/tavrio-music-mixer';
import { useRoomStore } from '@/store/room.store';

const MAX_TEARDOWN_MS = 60_000;

const reasons = { isMicMuted: false, isDroppedByConnection: false };
/** True outside rooms. Blind dates use the same microphone, and mute its track instead. */
let isFree = false;

/** How often `keepVoice` was called. */
let departures = 0;

const isInRoom = () => Boolean(useRoomStore.getState().activeRoomId);

function apply(): void {
  if (isInRoom()) isFree = false;
  musicMixer.setDropVoice(!isFree && (reasons.isMicMuted || reasons.isDroppedByConnection));
}

export function setMicMutedForMixer(isMicMuted: boolean): void {
  reasons.isMicMuted = isMicMuted;
  apply();
}

/** Called by the voice connection, which also drops the voice of users who may not speak. */
export function setMusicMixerDropVoice(isDropped: boolean): void {
  reasons.isDroppedByConnection = isDropped;
  apply();
}

/**
 * Lets the voice through again after the user has left the room. Until its connection has ended, the room would still
 * hear a muted user.
 */
export async function keepVoice(): Promise<void> {
  departures += 1;
  const departure = departures;
  await waitForVoiceTeardown(MAX_TEARDOWN_MS);
  // Meanwhile the user may have entered another room, and may even be leaving that one.
  if (isInRoom() || departure !== departures) return;
  isFree = true;
  apply();
}
