import { openMedia, setMediaKey } from './open-media';
import type { TorvModule } from './torv-module';

let context: AudioContext | undefined;
const loaded = new Map<string, AudioBuffer>();
const playing = new Map<string, AudioBufferSourceNode>();
let lastId = 0;

async function load(uri: string): Promise<AudioBuffer> {
  context ??= new AudioContext();
  const sound = loaded.get(uri) ?? (await context.decodeAudioData((await openMedia(uri)).buffer));
  loaded.set(uri, sound);
  return sound;
}

function play(sound: AudioBuffer, loop: boolean, volume: number): string {
  context ??= new AudioContext();
  // Browsers suspend a page's sound until the user has touched it.
  if (context.state === 'suspended') context.resume();
  const source = new AudioBufferSourceNode(context, { buffer: sound, loop });
  source.connect(new GainNode(context, { gain: volume })).connect(context.destination);
  const id = String(++lastId);
  playing.set(id, source);
  source.onended = () => playing.delete(id);
  source.start();
  return id;
}

export const TavrioTorv: TorvModule | null = {
  setDecryptionKey: setMediaKey,
  playEncryptedAudio: async (uri, loop, volume) => play(await load(uri), loop, volume),
  async stopEncryptedAudio(id) {
    playing.get(id)?.stop();
    return playing.delete(id);
  },
  playSfx(uri, volume) {
    const sound = loaded.get(uri);
    if (sound) play(sound, false, volume);
    return sound !== undefined;
  },
  preloadSfx: (uri) => load(uri).then(() => true),
};
