/*
 * Checks the limits for clips and photos right at their edges, the defaults for unreported values,
 * and the moving of a photo.
 */
import { checkVideo, isPhotoTooLarge, move } from './media-rules';

const clip = (given: object) => ({
  uri: 'file:///a.mp4',
  durationMs: 45_000,
  fileSize: 1,
  mimeType: null,
  ...given,
});

// The last clip has exactly 25 × 1024 × 1024 = 26,214,400 bytes and still passes. One byte more is
// refused in the next test.
test.each([
  [{}, { durationMs: 45_000, sizeBytes: 1, mimeType: 'video/mp4' }],
  [
    { durationMs: null, fileSize: null },
    { durationMs: 5_000, sizeBytes: 10_485_760 },
  ],
  [{ fileSize: 26_214_400 }, { sizeBytes: 26_214_400 }],
])('a clip with %j is attached as %j', (given, attached) =>
  expect(checkVideo(clip(given))).toMatchObject(attached),
);

test.each([
  [{ durationMs: 61_000 }, 'Video Too Long'],
  [{ fileSize: 26_214_401 }, 'File Too Large'],
])('a clip with %j is refused: %s', (given, title) => expect(checkVideo(clip(given))).toContain(title));

// 32 × 1024 × 1024 is 33,554,432, so the second size is one byte over.
test('allows photos of up to 32 MB, and those of unknown size', () => {
  expect([33_554_432, 33_554_433, null].map((fileSize) => isPhotoTooLarge({ fileSize }))).toEqual([
    false,
    true,
    false,
  ]);
});

test('moves a photo towards the front', () => {
  expect(move(['a', 'b', 'c'], 2, -1)).toEqual(['a', 'c', 'b']);
});
