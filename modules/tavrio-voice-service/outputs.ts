// The audio outputs of the voice library. It lists them asynchronously, so the last list is kept here.

/** Loaded only when needed: it loads the native WebRTC layer. */
const session = async () => (await import('@livekit/react-native')).AudioSession;

let known: readonly string[] = [];

export const voiceOutputs = {
  /** Names such as "speaker", "headset" and "bluetooth". */
  async list(): Promise<string[]> {
    const outputs = await (await session()).getAudioOutputs();
    known = outputs;
    return outputs;
  },
  select: async (name: string): Promise<void> => (await session()).selectAudioOutput(name),
  has: (name: string): boolean => known.includes(name),
  /** False if there is no such output. */
  route(name: string): boolean {
    if (!known.includes(name)) return false;
    voiceOutputs.select(name).catch(() => {});
    return true;
  },
};
