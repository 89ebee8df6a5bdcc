// Where the voice library can send the room's sound. It answers later; what it said last is there at once.

/** Loaded at need: it brings the native WebRTC layer with it. */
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
  /** False where there is no such output. */
  route(name: string): boolean {
    if (!known.includes(name)) return false;
    voiceOutputs.select(name).catch(() => {});
    return true;
  },
};
