import { useAudioPlayer, useAudioPlayerStatus } from 'expo-audio';
import { useEffect, useRef, useState } from 'react';
import { useLocalMusicStore } from '@/features/room-music/local-music.store';
import { useEvent } from '@/lib/use-event';
import { isMusicMixerAvailable } from '@/modules/tavrio-music-mixer';
import { useRoomStore } from '@/store/room.store';
import { pruneOldErrorTimestamps, shouldReportPlaybackError } from './playback-errors';

export interface BackgroundMusicProps {
  trackUrl: string | null;
  isPlaying: boolean;
  /** From 0 to 100. */
  volume: number;
  /** This user controls the room's music, so the position in the song is kept in the music library. */
  isController: boolean;
  onPlaybackEnded?: () => void;
  onPlaybackError?: (error: unknown) => void;
}

/** How far the stored position may differ from the player's. */
const POSITION_STEP_MS = 250;

/** Ignores errors of a player that is released already, or not ready yet. */
function attempt(action: () => unknown): void {
  try {
    Promise.resolve(action()).catch(() => {});
  } catch {
    // A thrown error is ignored like a rejected promise.
  }
}

/** Plays a song on this phone and keeps the state of the music library up to date. */
export function useBackgroundMusic(props: BackgroundMusicProps) {
  const { trackUrl, volume, isController } = props;
  const isSpeakerMuted = useRoomStore((s) => s.isSpeakerMuted);
  const player = useAudioPlayer(trackUrl);
  const status = useAudioPlayerStatus(player);
  const { playing, didJustFinish, error } = status;
  // Android reports an error only for an instant. Afterwards, the player is idle.
  const hasFailed = Boolean(error) || status.playbackState === 'idle';
  const time = status.currentTime || 0;
  const duration = status.duration || 0;
  const isWanted = props.isPlaying && Boolean(trackUrl);
  const isHeard = playing && time > 0;

  const isOn = isWanted && !isSpeakerMuted;
  useEffect(() => attempt(() => (isOn ? player.play() : player.pause())), [isOn, player]);

  const level = isSpeakerMuted ? 0 : volume / 100;
  useEffect(() => {
    attempt(() => {
      player.volume = level;
    });
  }, [level, player]);

  // Restores the stored position. The next effect replaces it with the player's own one, so this must run first.
  // biome-ignore lint/correctness/useExhaustiveDependencies: while the speaker is muted, only the mixer goes on
  useEffect(() => {
    const { positionMs } = useLocalMusicStore.getState();
    if (isController && trackUrl && positionMs > 0) attempt(() => player.seekTo(positionMs / 1000));
  }, [isController, isOn, player, trackUrl]);

  useEffect(() => {
    // The native mixer stores its own position.
    if (!isController || isMusicMixerAvailable) return;
    const [positionMs, durationMs] = [Math.round(time * 1000), Math.round(duration * 1000)];
    const held = useLocalMusicStore.getState();
    if (Math.abs(held.positionMs - positionMs) >= POSITION_STEP_MS || held.durationMs !== durationMs)
      useLocalMusicStore.setState({ positionMs, durationMs });
  }, [isController, time, duration]);

  const seekRequest = useLocalMusicStore((s) => s.seekRequest);
  const lastSeekId = useRef(seekRequest?.id ?? 0);
  useEffect(() => {
    if (!isController || !seekRequest || seekRequest.id === lastSeekId.current) return;
    lastSeekId.current = seekRequest.id;
    attempt(() => player.seekTo(seekRequest.ms / 1000));
    // After the end of a song, the player stays paused until it is started again.
    if (isOn) attempt(() => player.play());
  }, [isController, isOn, player, seekRequest]);

  const isBuffering = isOn && !isHeard && !hasFailed;
  useEffect(() => {
    if (useLocalMusicStore.getState().isBuffering !== isBuffering)
      useLocalMusicStore.setState({ isBuffering });
  }, [isBuffering]);
  useEffect(() => () => useLocalMusicStore.setState({ isBuffering: false }), []);

  const hasFinished = didJustFinish || (duration > 0 && time >= duration);
  const onEnded = useEvent(() => props.onPlaybackEnded?.());
  const hasReportedEnd = useRef(false);
  useEffect(() => {
    if (!isWanted || (playing && !hasFinished)) hasReportedEnd.current = false;
    else if (hasFinished && !hasReportedEnd.current) {
      hasReportedEnd.current = true;
      onEnded();
    }
  }, [isWanted, playing, hasFinished]);

  const [isMusicUnavailable, setUnavailable] = useState(false);
  const errorTimes = useRef<number[]>([]);
  const onError = useEvent(() => props.onPlaybackError?.(error));
  // biome-ignore lint/correctness/useExhaustiveDependencies: errors of the last song do not count for the next one
  useEffect(() => {
    errorTimes.current = [];
    setUnavailable(false);
  }, [trackUrl, isHeard]);
  useEffect(() => {
    if (!isWanted || !hasFailed) return;
    onError();
    errorTimes.current = [...pruneOldErrorTimestamps(errorTimes.current), Date.now()];
    if (shouldReportPlaybackError(errorTimes.current)) setUnavailable(true);
  }, [isWanted, hasFailed]);

  return { player, isMusicUnavailable };
}
