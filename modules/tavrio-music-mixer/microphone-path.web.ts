// Routes the microphone through the browser's sound graph, which adds music and changes the voice.
import type { MicrophoneTrack, microphonePath as PhonePath } from './microphone-path';
import { soundGraph } from './sound-graph';

const NAME = 'tavrio-mixer';
const RESUME_MS = 1000;

let isWanted = false;
let current: MicrophoneTrack | undefined;

/** Each track has a processor of its own, so that destroying an old one leaves the next track connected. */
class MixerProcessor {
  readonly name = NAME;
  processedTrack: MediaStreamTrack | undefined;
  private leave = () => {};

  async init({ track }: { track: MediaStreamTrack }) {
    const { output, disconnect } = soundGraph().connectMicrophone(track);
    this.processedTrack = output;
    this.leave = disconnect;
  }
  async restart(options: { track: MediaStreamTrack }) {
    this.leave();
    await this.init(options);
  }
  async destroy() {
    this.leave();
    this.processedTrack = undefined;
  }
}

async function pass(track: MicrophoneTrack): Promise<void> {
  current = track;
  if (!isWanted || (track.getProcessor() as MixerProcessor | undefined)?.name === NAME) return;
  const graph = soundGraph();
  try {
    // Browsers suspend the graph until the user has touched the page. The voice would be lost in it.
    await Promise.race([graph.ready(), new Promise((resolve) => setTimeout(resolve, RESUME_MS))]);
    if (graph.context.state !== 'running') throw new Error('The sound graph does not run');
    await track.setProcessor(new MixerProcessor() as never);
  } catch (error) {
    // The graph also keeps a muted voice from being sent. Without it, everybody would hear that voice.
    if (graph.isVoiceDropped()) throw error;
  }
}

export const microphonePath: typeof PhonePath = { isWanted: () => isWanted, pass };

/** From now on every microphone track passes through the graph. */
export function takeMicrophone(): void {
  isWanted = true;
  if (current) pass(current).catch(() => {});
}
