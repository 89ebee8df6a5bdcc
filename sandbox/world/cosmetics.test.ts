/** @jest-environment node */
import { MIC_WAVE_REGISTRY } from '@/features/cosmetics/mic-wave-styles';
import { findAsset } from '@/lib/assets/resolve-asset';
import { isRide } from '@/shared/effect-asset';
import { wornAt } from '@/shared/rank-perks';
import { resolveRideAnim } from '@/shared/ride-art';
import { resolveBubbleStyle } from '@/ui/identity/bubble-styles';
import { manifest } from '../cdn/manifest';
import { assetOf, cosmeticsOf } from './cosmetics';
import { pricesOf } from './ranks';

const ofRanks = (['vip', 'svip'] as const).flatMap((track) =>
  pricesOf(track).map(({ rank }) => wornAt(track, rank)),
);
const sold = (...args: Parameters<typeof cosmeticsOf>) => cosmeticsOf(...args).map(({ key }) => key);

test('has an animation for every ride, and the rider sees the same one as others', () => {
  const catalogue = manifest();
  const rides = [...sold('entrance_animation'), ...ofRanks.map(({ ride }) => ride)];
  expect(rides.length).toBeGreaterThan(60);
  expect(rides.filter((key) => !isRide(assetOf(key)))).toEqual([]);
  const ownOf = (key: string) => findAsset(key, catalogue) ?? findAsset(resolveRideAnim(key), catalogue);
  expect(rides.filter((key) => ownOf(key)?.id !== assetOf(key)?.id)).toEqual([]);
});

test('has an animation for every frame, and a style for every bubble and wave', () => {
  const frames = [...sold('frame'), ...ofRanks.map(({ frame }) => frame)];
  const bubbles = [...sold('chat_bubble_skin'), ...ofRanks.map(({ bubble }) => bubble)];
  expect(frames.filter((key) => !assetOf(key)?.animated)).toEqual([]);
  expect(bubbles.filter((key) => !resolveBubbleStyle(key))).toEqual([]);
  expect(sold('mic_theme').filter((key) => !MIC_WAVE_REGISTRY[key])).toEqual([]);
});
