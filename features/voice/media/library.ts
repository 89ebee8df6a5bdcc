/** The voice library, on the phone's WebRTC. */
export async function importLiveKit(): Promise<typeof import('livekit-client')> {
  const { registerGlobals } = await import('@livekit/react-native');
  registerGlobals();
  // The library reads it where a connection is given up midway; without one it fails there, and the line stays open.
  if (!('reason' in AbortSignal.prototype))
    Object.defineProperty(AbortSignal.prototype, 'reason', { value: 'aborted' });
  return import('livekit-client');
}

/** A phone plays what it receives by itself. */
export const playRemoteSound = (_track: unknown): void => {};
export const stopRemoteSound = (_track: unknown): void => {};
export const resumeSoundOnTouch = (_resume: () => unknown): void => {};
