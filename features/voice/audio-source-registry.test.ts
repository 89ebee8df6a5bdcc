import { type AudioSource, AudioSourceRegistry } from './audio-source-registry';

function source(id: string, type: AudioSource['type']) {
  const heard: unknown[] = [];
  return {
    heard,
    id,
    type,
    setMuted: (isMuted: boolean) => void heard.push(isMuted ? 'muted' : 'unmuted'),
    setVolume: (volume: number) => void heard.push(volume),
    stop: () => void heard.push('stopped'),
  };
}

test('muting silences all sources, stops short sounds, and survives a source that throws', () => {
  const registry = new AudioSourceRegistry();
  const [voice, pad, late] = [
    source('v', 'remote-track'),
    source('p', 'soundboard'),
    source('l', 'gift-sound'),
  ];
  const broken = {
    ...source('b', 'music'),
    setMuted: () => {
      throw new Error('gone');
    },
  };
  registry.register(broken);
  registry.register(voice);
  const unregister = registry.register(pad);
  // Short sounds unregister themselves when they are stopped.
  pad.stop = () => void unregister();
  const muteChanges: boolean[] = [];
  registry.subscribe((isMuted) => muteChanges.push(isMuted));

  registry.setMasterVolume(1.7);
  registry.setSpeakerMuted(true);
  registry.setSpeakerMuted(true);
  registry.register(late);
  registry.setMasterVolume(0.5);
  registry.setSpeakerMuted(false);

  expect(voice.heard).toEqual([1, 1, 'muted', 0, 'unmuted', 0.5]);
  expect(pad.heard).toEqual([1, 1, 'muted', 0]);
  expect(late.heard.slice(0, 3)).toEqual(['muted', 0, 'stopped']);
  expect(muteChanges).toEqual([true, false]);
});
