import { getEffectiveMaxSpeakingAnimations, getEffectiveRingCount, shouldMountMicWaveCanvas } from './budget';

test('draws a wave for each speaker, unless there are too many', () => {
  expect([
    shouldMountMicWaveCanvas(true),
    shouldMountMicWaveCanvas(false),
    shouldMountMicWaveCanvas(true, false),
    shouldMountMicWaveCanvas(true, true, 4),
    shouldMountMicWaveCanvas(true, true, 5),
    shouldMountMicWaveCanvas(true, true, 2, getEffectiveMaxSpeakingAnimations('poor')),
  ]).toEqual([true, false, false, true, false, false]);
});

test('draws at most three rings, and three if the count is invalid', () => {
  expect([0, -1, 'two', undefined, 2, 7].map((count) => getEffectiveRingCount(count))).toEqual([
    3, 3, 3, 3, 2, 3,
  ]);
});
