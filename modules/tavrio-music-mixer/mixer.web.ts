// The browser's version of the phone's mixer, built on its sound graph.
import { takeMicrophone } from './microphone-path.web';
import type { NativeMixer } from './mixer';
import { hasSoundGraph, player, soundGraph } from './sound-graph';

/** The settings, kept until the graph exists. */
const held = {
  gain: 1,
  isVoiceDropped: false,
  isVoiceChanged: false,
  pitch: 0,
  formant: 0,
  hasNoiseGate: false,
};

function apply(): void {
  if (!hasSoundGraph()) return;
  const graph = soundGraph();
  const { gain, isVoiceDropped, isVoiceChanged, pitch, formant, hasNoiseGate } = held;
  graph.music.gain.value = gain;
  graph.dropVoice(isVoiceDropped);
  graph.shape({
    pitch: isVoiceChanged ? pitch : 0,
    formant: isVoiceChanged ? formant : 0,
    gate: hasNoiseGate ? 1 : 0,
  });
}

function set(changes: Partial<typeof held>): void {
  Object.assign(held, changes);
  apply();
}

const mixer: NativeMixer = {
  attach() {
    soundGraph();
    apply();
    takeMicrophone();
    return true;
  },
  load(uri) {
    player.src = uri;
    return uri !== '';
  },
  play() {
    void soundGraph().context.resume();
    // Failures are reported by the player's error event.
    player.play().catch(() => {});
  },
  pause() {
    player.pause();
  },
  stop() {
    player.pause();
    player.removeAttribute('src');
  },
  seekTo(positionMs) {
    player.currentTime = positionMs / 1000;
  },
  setGain: (gain) => set({ gain }),
  setDropVoice: (isVoiceDropped) => set({ isVoiceDropped }),
  getPositionMs: () => player.currentTime * 1000,
  getDurationMs() {
    return Number.isFinite(player.duration) ? player.duration * 1000 : -1;
  },
  addListener(event, listener) {
    const name = event === 'onEnded' ? 'ended' : 'error';
    const tell = () => {
      // Removing the song also fires an error event.
      if (player.hasAttribute('src')) listener({ message: player.error?.message || undefined });
    };
    player.addEventListener(name, tell);
    return { remove: () => player.removeEventListener(name, tell) };
  },
  setVoiceChangerActive: (isVoiceChanged) => set({ isVoiceChanged }),
  setVoiceChangerParams: (pitch, formant) => set({ pitch, formant }),
  isVoiceChangerAvailable: () => true,
  setSuperNoiseCancellation: (hasNoiseGate) => set({ hasNoiseGate }),
};

export const loadMixer = (): NativeMixer | null =>
  typeof AudioContext === 'function' && typeof AudioWorkletNode === 'function' ? mixer : null;
