/** Loads the voice library on top of the phone's WebRTC. */
export async function importLiveKit(): Promise<typeof import('livekit-client')> {
  const { registerGlobals } = await import('@livekit/react-native');
  registerGlobals();
  // When a connection is cancelled, the library reads `reason`. If that is missing, it throws and stays connected.
  if (!('reason' in AbortSignal.prototype))
    Object.defineProperty(AbortSignal.prototype, 'reason', { value: 'aborted' });
  return import('livekit-client');
}

/** Phones play received audio by themselves. */
export const playRemoteSound = (_track: unknown): void => {};
export const stopRemoteSound = (_track: unknown): void => {};
export const resumeSoundOnTouch = (_resume: () => Promise<unknown>): void => {};
