import { getEffectiveMaxSpeakingAnimations, getEffectiveRingCount, shouldMountMicWaveCanvas } from './budget';

test('a wave is drawn for whoever speaks, unless too many do', () => {
  expect([
    shouldMountMicWaveCanvas(true),
    shouldMountMicWaveCanvas(false),
    shouldMountMicWaveCanvas(true, false),
    shouldMountMicWaveCanvas(true, true, 4),
    shouldMountMicWaveCanvas(true, true, 5),
    shouldMountMicWaveCanvas(true, true, 2, getEffectiveMaxSpeakingAnimations('poor')),
  ]).toEqual([true, false, false, true, false, false]);
});

test('three rings at most, and three where nothing sensible is asked for', () => {
  expect([0, -1, 'two', undefined, 2, 7].map((count) => getEffectiveRingCount(count))).toEqual([
    3, 3, 3, 3, 2, 3,
  ]);
});
