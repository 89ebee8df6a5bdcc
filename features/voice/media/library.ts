/** The voice library, on the phone's WebRTC. */
export async function importLiveKit(): Promise<typeof import('livekit-client')> {
  const { registerGlobals } = await import('@livekit/react-native');
  registerGlobals();
  return import('livekit-client');
}

/** A phone plays what it receives by itself. */
export const playRemoteSound = (_track: unknown): void => {};
export const stopRemoteSound = (_track: unknown): void => {};
export const resumeSoundOnTouch = (_resume: () => unknown): void => {};
