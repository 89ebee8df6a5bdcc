// Mixes the current song into this phone's microphone track.
import { useEffect, useRef, useState } from 'react';
import { audioSourceRegistry } from '@/features/voice/audio-source-registry';
import { AppAlert } from '@/lib/alert';
import { nativeVoiceLog } from '@/lib/native-logger';
import { musicFiles } from '@/lib/platform/media-library';
import { useEvent } from '@/lib/use-event';
import { musicMixer } from '@/modules/tavrio-music-mixer';
import { seatUserId } from '@/shared/seat-user-id';
import { useRoomStore } from '@/store/room.store';
import { useLocalMusicStore } from './local-music.store';
import { isQueueTaken } from './playback/queue-holder';
import { useMusicInStep } from './playback/use-music-in-step';
import { keepVoice, setMicMutedForMixer } from './playback/voice-drop';
import { advanceRoomMusic } from './room-music';

export { setMusicMixerDropVoice } from './playback/voice-drop';

const POLL_MS = 250;
/** Smaller changes of the position are not stored. */
const POSITION_STEP_MS = 250;
/** The mixer is moved to the stored position if its own differs by more. */
const MAX_DRIFT_MS = 1000;
/** After this many attempts to attach the mixer, the pauses between them become long. */
const SHORT_RETRIES = 20;
const SHORT_RETRY_MS = 500;
const LONG_RETRY_MS = 3000;
/** If the audible player hasn't started the next song after this time, the mixer does. */
const MAX_SILENCE_MS = 3000;

const library = () => useLocalMusicStore.getState();

/** Whether the room's music comes from this phone. */
export function useIsPlayingRoomMusicHere(userId: string): boolean {
  const isNamed = useRoomStore(({ room }) => {
    const music = room?.syncedMusic;
    return userId !== '' && Boolean(music?.isPlaying) && String(music?.playedByUserId) === userId;
  });
  const shouldPlay = useLocalMusicStore((s) => s.isPlaying && Boolean(s.tracks[s.currentIndex]?.uri));
  return isNamed && shouldPlay;
}

function applyGain(): void {
  const { volume } = library();
  const isSilent = audioSourceRegistry.isSpeakerMuted();
  musicMixer.setGain(isSilent ? 0 : (audioSourceRegistry.getMasterVolume() * volume) / 100);
}

function useGain(): void {
  const volume = useLocalMusicStore((s) => s.volume);
  // biome-ignore lint/correctness/useExhaustiveDependencies: `applyGain` reads the volume itself
  useEffect(applyGain, [volume]);
  useEffect(
    () =>
      audioSourceRegistry.register({
        id: 'room-music-mixer',
        type: 'music',
        setMuted: applyGain,
        setVolume: applyGain,
      }),
    [],
  );
}

interface MixerInputs {
  userId: string;
  /** Connected to the room's voice channel. */
  ready: boolean;
  isMicMuted: boolean;
}

/** True while music is sent through the microphone, which then stays open even for a muted user. */
export function useRoomMusicMixer({ userId, ready, isMicMuted }: MixerInputs): boolean {
  useMusicInStep(userId);
  const isHere = useIsPlayingRoomMusicHere(userId);
  const isSeatMuted = useRoomStore(({ room }) =>
    Boolean(userId && room?.seatsArray?.find((seat) => seatUserId(seat) === userId)?.isMuted),
  );
  const uri = useLocalMusicStore((s) => s.tracks[s.currentIndex]?.uri);
  const seekRequest = useLocalMusicStore((s) => s.seekRequest);
  const loadedUri = useRef<string | null>(null);
  const [attempt, setAttempt] = useState(0);
  const [restarts, setRestarts] = useState(0);
  const [isAttached, setAttached] = useState(false);
  const isOn = ready && isHere && !isSeatMuted;

  useGain();
  useEffect(() => setMicMutedForMixer(isMicMuted), [isMicMuted]);
  const isInRoom = useRoomStore((s) => Boolean(s.activeRoomId));
  useEffect(() => {
    if (!isInRoom) void keepVoice();
  }, [isInRoom]);

  const isSilenced = isHere && isSeatMuted;
  const hasAlerted = useRef(false);
  useEffect(() => {
    if (!isSeatMuted) hasAlerted.current = false;
    if (!isSilenced || hasAlerted.current) return;
    hasAlerted.current = true;
    AppAlert.alert('Music Paused', 'Music publishing was paused because your seat was muted by the host.');
  }, [isSeatMuted, isSilenced]);

  // Without the mixer, the audible player goes on. It has to come back, or the room would miss the end of the song.
  const isHeldUp = isHere && !isOn;
  useEffect(() => {
    if (!isHeldUp) return;
    return () => library().requestSeek(library().positionMs);
  }, [isHeldUp]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: `attempt` and `restarts` run it again
  useEffect(() => {
    if (!isOn || !uri) {
      const position = Math.round(musicMixer.getPositionMs());
      if (loadedUri.current && loadedUri.current === uri && position > 0)
        useLocalMusicStore.setState({ positionMs: position });
      musicMixer.pause();
      setAttached(false);
      return;
    }
    const isInPlace = musicMixer.attach();
    setAttached(isInPlace);
    if (!isInPlace) {
      if (attempt === SHORT_RETRIES) nativeVoiceLog('[music-mixer] could not attach yet, retrying slowly');
      const pause = attempt < SHORT_RETRIES ? SHORT_RETRY_MS : LONG_RETRY_MS;
      const timer = setTimeout(() => setAttempt(attempt + 1), pause);
      return () => clearTimeout(timer);
    }
    if (loadedUri.current !== uri) {
      loadedUri.current = null;
      if (!musicMixer.load(musicFiles.playable(uri))) {
        nativeVoiceLog('[music-mixer] load refused');
        return;
      }
      loadedUri.current = uri;
    }
    const { positionMs } = library();
    if (Math.abs(musicMixer.getPositionMs() - positionMs) > MAX_DRIFT_MS) musicMixer.seekTo(positionMs);
    musicMixer.play();
  }, [isOn, uri, attempt, restarts]);

  useEffect(() => {
    if (!isOn || !uri) return;
    const timer = setInterval(() => {
      // Without the mixer, the room would hear a muted user. The effect above then closes the microphone.
      if (isAttached && !musicMixer.attach()) setAttempt((count) => count + 1);
      if (loadedUri.current !== uri) return;
      const positionMs = Math.round(musicMixer.getPositionMs());
      const durationMs = Math.round(musicMixer.getDurationMs());
      const held = library();
      const isNewDuration = durationMs > 0 && durationMs !== held.durationMs;
      if (Math.abs(positionMs - held.positionMs) >= POSITION_STEP_MS || isNewDuration)
        useLocalMusicStore.setState({ positionMs, ...(durationMs > 0 && { durationMs }) });
    }, POLL_MS);
    return () => clearInterval(timer);
  }, [isOn, isAttached, uri]);

  const lastSeekId = useRef(seekRequest?.id ?? 0);
  useEffect(() => {
    if (!seekRequest || seekRequest.id === lastSeekId.current) return;
    lastSeekId.current = seekRequest.id;
    if (!isHere) return;
    if (loadedUri.current) musicMixer.seekTo(seekRequest.ms);
    // No song is loaded, for example because the last one has ended.
    else setRestarts((count) => count + 1);
  }, [isHere, seekRequest]);

  const startNextSong = () => {
    const { activeRoomId } = useRoomStore.getState();
    if (isHere && activeRoomId) advanceRoomMusic(activeRoomId, userId).catch(() => {});
  };
  const silence = useRef<ReturnType<typeof setTimeout>>(undefined);
  const endSilence = useEvent((endedUri: string, positionMs: number) => {
    if (!isOn || loadedUri.current || uri !== endedUri) return;
    if (musicMixer.getPositionMs() === positionMs) startNextSong();
    // The mixer is still playing, so the report was about the previous song.
    else loadedUri.current = uri;
  });
  const onEnded = useEvent(() => {
    // Only a loaded song can end, and the mixer may report its end twice.
    const endedUri = loadedUri.current;
    if (!endedUri) return;
    loadedUri.current = null;
    if (!isQueueTaken()) return startNextSong();
    // Android may have paused the audible player, for example in the background.
    clearTimeout(silence.current);
    silence.current = setTimeout(endSilence, MAX_SILENCE_MS, endedUri, musicMixer.getPositionMs());
  });
  useEffect(() => {
    const ended = musicMixer.onEnded(() => onEnded());
    const failed = musicMixer.onError((message) => {
      loadedUri.current = null;
      nativeVoiceLog(`[music-mixer] ${message}`);
      AppAlert.alert('Music Error', `Cannot play audio file: ${message}`);
    });
    return () => {
      ended?.remove();
      failed?.remove();
      clearTimeout(silence.current);
      musicMixer.stop();
      void keepVoice();
      loadedUri.current = null;
    };
  }, []);

  // Before the mixer is attached, an open microphone would also send the voice of a muted user.
  return isOn && isAttached;
}
