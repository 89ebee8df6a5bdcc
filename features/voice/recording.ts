// Records voice messages and profile greetings. Not possible while people in a room or on a date hear the user.
import { configureAppAudioMode } from '@/features/start-up/audio-mode';
import { t } from '@/lib/i18n/i18n';
import { ensureMicrophonePermission } from '@/lib/permissions';
import {
  allowRecording,
  type SoundQuality,
  type SoundRecorder,
  startRecorder,
} from '@/lib/platform/recorder';
import { keepScreenOn } from '@/lib/platform/screen-on';
import { pauseSound } from '@/lib/platform/sound-player';
import { useRoomStore } from '@/store/room.store';
import { dateMicrophone } from './date-microphone';
import { mediaClient } from './media-client';

interface RoomState {
  activeRoomId?: string | null;
  room?: { _id?: string } | null;
  isSeated?: boolean;
  isMicMuted?: boolean;
}

const isInRoom = ({ activeRoomId, room }: RoomState) =>
  Boolean(activeRoomId || room?._id) || dateMicrophone.state !== 'none';
const isHeard = ({ activeRoomId, isSeated, isMicMuted }: RoomState) =>
  Boolean(activeRoomId && isSeated && !isMicMuted);

type Guard = { allowed: true } | { allowed: false; reason: string };

const refuse = (): Guard => ({ allowed: false, reason: t('chat:mute_mic_room_body') });

export const canStartVoiceMessageRecording = (room: RoomState): Guard =>
  isHeard(room) ? refuse() : { allowed: true };

const mayRecord = (): Guard =>
  dateMicrophone.state === 'live' ? refuse() : canStartVoiceMessageRecording(useRoomStore.getState());

/** Restores the audio mode of the room, or of ordinary playback. Never fails. */
export async function cleanupRecordingAudioMode(isUserInRoom: boolean): Promise<void> {
  try {
    await (isUserInRoom ? mediaClient.audio.configure() : configureAppAudioMode());
  } catch {
    // The audio stays as it is.
  }
}

export interface Recording {
  /** Ends the recording. Resolves to the file, or null if there is none. */
  stop: () => Promise<string | null>;
}

export type RecordingRefusal = { refusal: 'heard-in-room'; reason: string } | { refusal: 'no-permission' };

/**
 * Starts a recording. Rejects if the recorder fails. `onHeard` is called if the user's microphone goes live in a room
 * meanwhile: discard the recording then.
 */
export async function startRecording(
  quality: SoundQuality,
  onHeard: () => void,
): Promise<Recording | RecordingRefusal> {
  const { getState, subscribe } = useRoomStore;
  const guard = mayRecord();
  if (!guard.allowed) return { refusal: 'heard-in-room', reason: guard.reason };
  if (!(await ensureMicrophonePermission(true))) return { refusal: 'no-permission' };

  // Otherwise the voice message that the user is answering would be recorded, too.
  pauseSound();
  const restoreAudioMode = () => cleanupRecordingAudioMode(isInRoom(getState()));
  let recorder: SoundRecorder;
  try {
    if (!isInRoom(getState())) await allowRecording();
    recorder = await startRecorder(quality);
  } catch (error) {
    await restoreAudioMode();
    throw error;
  }

  // Users speak for minutes without touching the screen. Once it is off, Android pauses the recording.
  const releaseScreen = keepScreenOn();
  let stopped: Promise<string | null> | null = null;
  const unsubscribe = subscribe((room) => {
    if (!isHeard(room)) return;
    unsubscribe();
    onHeard();
  });
  const stop = () => {
    unsubscribe();
    releaseScreen();
    stopped ??= recorder.stop().finally(restoreAudioMode);
    return stopped;
  };
  // The room's microphone may have gone live during the permission dialog.
  const late = mayRecord();
  if (late.allowed) return { stop };
  await stop();
  return { refusal: 'heard-in-room', reason: late.reason };
}
