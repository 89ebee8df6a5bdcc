import type { RemoteTrack } from 'livekit-client';

export const importLiveKit = (): Promise<typeof import('livekit-client')> => import('livekit-client');

/** A browser plays a track only through an element. */
export const playRemoteSound = (track: RemoteTrack): void => void track.attach();

export function stopRemoteSound(track: RemoteTrack): void {
  for (const element of track.detach()) element.remove();
}

/** Browsers keep a page silent until its user has touched it. */
export const resumeSoundOnTouch = (resume: () => unknown): void =>
  document.addEventListener('pointerdown', () => void resume(), { once: true, capture: true });
