// The browser's sound graph: microphone, voice shaper and music, joined into the track that the room hears.

const WORKLET = '/voice-shaper.js';

/** Plays the song into the graph, not through the speaker. */
export const player = new Audio();

function build() {
  const context = new AudioContext();
  const voice = context.createGain();
  const music = context.createGain();
  context.createMediaElementSource(player).connect(music);

  let shaper: AudioWorkletNode | undefined;
  const settings: Record<string, number> = { pitch: 0, formant: 0, gate: 0 };
  const apply = () => {
    for (const [name, value] of Object.entries(settings)) {
      const parameter = shaper?.parameters.get(name);
      if (parameter) parameter.value = value;
    }
  };
  const entrance = context.createGain();
  entrance.connect(voice);
  const loaded = context.audioWorklet
    .addModule(WORKLET)
    .then(() => {
      shaper = new AudioWorkletNode(context, 'voice-shaper', { outputChannelCount: [1] });
      apply();
      entrance.disconnect();
      entrance.connect(shaper).connect(voice);
    })
    // Without the worklet, the voice is sent unchanged.
    .catch(() => {});

  return {
    context,
    music,
    ready: () => Promise.all([loaded, context.resume()]),
    shape(changes: Record<string, number>) {
      Object.assign(settings, changes);
      apply();
    },
    dropVoice(isDropped: boolean) {
      voice.gain.value = isDropped ? 0 : 1;
    },
    isVoiceDropped: () => voice.gain.value === 0,
    /** `output` is the track that the room hears, with the music and the changed voice. */
    connectMicrophone(track: MediaStreamTrack) {
      const source = context.createMediaStreamSource(new MediaStream([track]));
      const exit = context.createMediaStreamDestination();
      source.connect(entrance);
      voice.connect(exit);
      music.connect(exit);
      const [output] = exit.stream.getAudioTracks();
      const disconnect = () => {
        source.disconnect();
        for (const part of [voice, music]) {
          try {
            part.disconnect(exit);
          } catch {
            // Already disconnected.
          }
        }
      };
      return { output, disconnect };
    },
  };
}

let graph: ReturnType<typeof build> | undefined;

/** Created at the first use: pages without music don't need it. */
export function soundGraph() {
  graph ??= build();
  return graph;
}

export const hasSoundGraph = (): boolean => graph !== undefined;
