import { useEffect } from 'react';
import { type BackgroundMusicProps, useBackgroundMusic } from './use-background-music';

export { MUSIC_ERROR_WINDOW_MS, pruneOldErrorTimestamps, shouldReportPlaybackError } from './playback-errors';
export { useBackgroundMusic } from './use-background-music';

interface RoomBackgroundMusicProps extends BackgroundMusicProps {
  /** Hears whether playback keeps failing. */
  onUnavailableChange?: (isUnavailable: boolean) => void;
}

/** The room's music on the phone of the one who plays it. It draws nothing. */
export function RoomBackgroundMusic({ onUnavailableChange, ...props }: RoomBackgroundMusicProps) {
  const { isMusicUnavailable } = useBackgroundMusic(props);
  useEffect(() => onUnavailableChange?.(isMusicUnavailable), [isMusicUnavailable, onUnavailableChange]);
  useEffect(() => () => onUnavailableChange?.(false), [onUnavailableChange]);
  return null;
}
