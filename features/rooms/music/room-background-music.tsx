import { useEffect } from 'react';
import { type BackgroundMusicProps, useBackgroundMusic } from './use-background-music';

export { MUSIC_ERROR_WINDOW_MS, pruneOldErrorTimestamps, shouldReportPlaybackError } from './playback-errors';
export { useBackgroundMusic } from './use-background-music';

interface RoomBackgroundMusicProps extends BackgroundMusicProps {
  /** Called when playback starts or stops failing repeatedly. */
  onUnavailableChange?: (isUnavailable: boolean) => void;
}

/** Plays the room's music on the phone of the user who controls it. Renders nothing. */
export function RoomBackgroundMusic({ onUnavailableChange, ...props }: RoomBackgroundMusicProps) {
  const { isMusicUnavailable } = useBackgroundMusic(props);
  useEffect(() => onUnavailableChange?.(isMusicUnavailable), [isMusicUnavailable, onUnavailableChange]);
  useEffect(() => () => onUnavailableChange?.(false), [onUnavailableChange]);
  return null;
}
