import { normalizeMicWaveStyleKey } from './mic-wave-styles';

test.each([
  ['sovereign_mic_wave_perm', 'sovereign_mic_wave'],
  ['code:heirloom_mic_royal_aura', 'heirloom_mic_royal_aura'],
  ['mic_wave_fire_perm', 'fire-pulse'],
  ['code:sound_bars', 'sound-bars'],
  ['Neon_Pulse_Wave', 'neon-pulse'],
  ['constructor', 'cosmic-pulse'],
])('%s is drawn as %s', (key, style) => {
  expect(normalizeMicWaveStyleKey(key)).toBe(style);
});
