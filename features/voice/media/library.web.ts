import type { RemoteTrack } from 'livekit-client';

export const importLiveKit = (): Promise<typeof import('livekit-client')> => import('livekit-client');

/** Browsers play a track only through an audio element. */
export const playRemoteSound = (track: RemoteTrack): void => void track.attach();

export function stopRemoteSound(track: RemoteTrack): void {
  for (const element of track.detach()) element.remove();
}

/** Browsers block sound until the user has touched the page. */
export const resumeSoundOnTouch = (resume: () => unknown): void =>
  document.addEventListener('pointerdown', () => void resume(), { once: true, capture: true });
