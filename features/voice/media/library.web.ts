import type { RemoteTrack } from 'livekit-client';

export const importLiveKit = (): Promise<typeof import('livekit-client')> => import('livekit-client');

/** Browsers play a track only through an audio element. */
export const playRemoteSound = (track: RemoteTrack): void => void track.attach();

export function stopRemoteSound(track: RemoteTrack): void {
  for (const element of track.detach()) element.remove();
}

/**
 * Browsers block sound until the user has touched the page. On a touch screen only the end of a touch counts, and not if it
 * was a scroll.
 */
export const resumeSoundOnTouch = (resume: () => Promise<unknown>): void =>
  document.addEventListener('pointerup', () => void resume().catch(() => resumeSoundOnTouch(resume)), {
    once: true,
    capture: true,
  });
