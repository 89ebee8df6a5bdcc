/*
 * Checks that the different keys of a performer's frame resolve to the same asset.
 */
import { PERFORMER_LEVEL_TO_FRAME, resolvePerformerFrameAsset } from './performer-frames';

const level50 = PERFORMER_LEVEL_TO_FRAME[50]!;

// Level 55 has no frame, so its key comes back unchanged. The empty `assetKey` is skipped in
// favour of `previewUrl`.
test.each([
  ['performer_50_frame', level50],
  ['performer/frames/50', level50],
  ['PERFORMER_050_FRAME', level50],
  ['performer_55_frame', 'performer_55_frame'],
  [
    'frames/level_frames_svga/level_frame_lv180_x.svga',
    'frames/popularity_frames_svga/pop_frame_lv180_x.svga',
  ],
  [{ asset: null, assetKey: '', previewUrl: 'performer_180_frame' }, PERFORMER_LEVEL_TO_FRAME[180]],
  [null, ''],
])('%j is drawn with %s', (item, asset) => {
  expect(resolvePerformerFrameAsset(item)).toBe(asset);
});
