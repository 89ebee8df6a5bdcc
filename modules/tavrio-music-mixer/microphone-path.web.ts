// Leads the microphone through the browser's sound graph, where music joins it and the voice can be changed.
import type { MicrophoneTrack, microphonePath as PhonePath } from './microphone-path';
import { soundGraph } from './sound-graph';

const NAME = 'tavrio-mixer';
const RESUME_MS = 1000;

let isWanted = false;
let current: MicrophoneTrack | undefined;

/** One for each track: the end of an old track must not touch the next one. */
class MixerProcessor {
  readonly name = NAME;
  processedTrack: MediaStreamTrack | undefined;
  private leave = () => {};

  async init({ track }: { track: MediaStreamTrack }) {
    const { output, disconnect } = soundGraph().lead(track);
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
    // A page that nobody has touched yet may make no sound: its graph would only swallow the voice.
    await Promise.race([graph.ready(), new Promise((resolve) => setTimeout(resolve, RESUME_MS))]);
    if (graph.context.state !== 'running') throw new Error('The sound graph does not run');
    await track.setProcessor(new MixerProcessor() as never);
  } catch (error) {
    // Without the graph nothing would keep the voice out.
    if (graph.isVoiceDropped()) throw error;
  }
}

export const microphonePath: typeof PhonePath = { isWanted: () => isWanted, pass };

/** From now on every microphone track passes through the graph. */
export function takeMicrophone(): void {
  isWanted = true;
  if (current) pass(current).catch(() => {});
}
