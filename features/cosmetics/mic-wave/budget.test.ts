/*
 * Checks who gets a wave and how many rings are drawn, against the real limits from `./budget`.
 */
import { getEffectiveMaxSpeakingAnimations, getEffectiveRingCount, shouldMountMicWaveCanvas } from './budget';

const SPEAKING = true;
const SILENT = false;
const APP_ACTIVE = true;
const APP_IN_BACKGROUND = false;

// With the default limit of 4, four speakers still pass and five don't. A poor network yields a
// limit of 1, which two speakers exceed.
test('draws waves for speakers only, in an active application, and unless too many speak', () => {
  expect([
    shouldMountMicWaveCanvas(SPEAKING),
    shouldMountMicWaveCanvas(SILENT),
    shouldMountMicWaveCanvas(SPEAKING, APP_IN_BACKGROUND),
    shouldMountMicWaveCanvas(SPEAKING, APP_ACTIVE, 4),
    shouldMountMicWaveCanvas(SPEAKING, APP_ACTIVE, 5),
    shouldMountMicWaveCanvas(SPEAKING, APP_ACTIVE, 2, getEffectiveMaxSpeakingAnimations('poor')),
  ]).toEqual([true, false, false, true, false, false]);
});

test('draws at most three rings, and three if the count is invalid', () => {
  expect([0, -1, 'two', undefined, 2, 7].map((count) => getEffectiveRingCount(count))).toEqual([
    3, 3, 3, 3, 2, 3,
  ]);
});
