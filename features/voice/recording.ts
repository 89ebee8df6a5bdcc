// Recordings beside the voices of a room: notes in chats, greetings on profiles. Who speaks in a room cannot record.
import { configureAppAudioMode } from '@/features/start-up/audio-mode';
import { t } from '@/lib/i18n/i18n';
import { ensureMicrophonePermission } from '@/lib/permissions';
import {
  allowRecording,
  type SoundQuality,
  type SoundRecorder,
  startRecorder,
} from '@/lib/platform/recorder';
import { useRoomStore } from '@/store/room.store';
import { mediaClient } from './media-client';

interface RoomState {
  activeRoomId?: string | null;
  room?: { _id?: string } | null;
  isSeated?: boolean;
  isMicMuted?: boolean;
}

const isInRoom = ({ activeRoomId, room }: RoomState) => Boolean(activeRoomId || room?._id);
const isHeard = ({ activeRoomId, isSeated, isMicMuted }: RoomState) =>
  Boolean(activeRoomId && isSeated && !isMicMuted);

type Guard = { allowed: true } | { allowed: false; reason: string };

export const canStartVoiceMessageRecording = (room: RoomState): Guard =>
  isHeard(room) ? { allowed: false, reason: t('chat:mute_mic_room_body') } : { allowed: true };

/** Hands the phone's audio back to the room, or to ordinary playback. Never fails. */
export async function cleanupRecordingAudioMode(isUserInRoom: boolean): Promise<void> {
  try {
    await (isUserInRoom ? mediaClient.audio.configure() : configureAppAudioMode());
  } catch {
    // The audio stays as it is.
  }
}

export interface Recording {
  /** Ends it; gives the file, or null when there is none. */
  stop: () => Promise<string | null>;
}

export type RecordingRefusal = { refusal: 'heard-in-room'; reason: string } | { refusal: 'no-permission' };

/**
 * Fails where the recorder does. `onHeard` tells that the room's microphone went live meanwhile: the recording has to
 * be thrown away.
 */
export async function startRecording(
  quality: SoundQuality,
  onHeard: () => void,
): Promise<Recording | RecordingRefusal> {
  const { getState, subscribe } = useRoomStore;
  const guard = canStartVoiceMessageRecording(getState());
  if (!guard.allowed) return { refusal: 'heard-in-room', reason: guard.reason };
  if (!(await ensureMicrophonePermission(true))) return { refusal: 'no-permission' };

  const handBack = () => cleanupRecordingAudioMode(isInRoom(getState()));
  let recorder: SoundRecorder;
  try {
    if (!isInRoom(getState())) await allowRecording();
    recorder = await startRecorder(quality);
  } catch (error) {
    await handBack();
    throw error;
  }

  let stopped: Promise<string | null> | null = null;
  const unsubscribe = subscribe((room) => {
    if (!isHeard(room)) return;
    unsubscribe();
    onHeard();
  });
  const stop = () => {
    unsubscribe();
    stopped ??= recorder.stop().finally(handBack);
    return stopped;
  };
  // The user may have begun to speak while the phone asked for the microphone.
  const late = canStartVoiceMessageRecording(getState());
  if (late.allowed) return { stop };
  await stop();
  return { refusal: 'heard-in-room', reason: late.reason };
}
