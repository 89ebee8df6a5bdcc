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

/**
 * What the ranks wear is checked along with the listed cosmetics, for both tracks.
 */
const rankCosmetics = (['vip', 'svip'] as const).flatMap((track) =>
  pricesOf(track).map(({ rank }) => wornAt(track, rank)),
);
const keysOf = (...args: Parameters<typeof cosmeticsOf>) => cosmeticsOf(...args).map(({ key }) => key);

// The rider's lookup tries the key itself and then the key from resolveRideAnim. It must end at
// the same asset id as assetOf.
test('has an animation for every ride, and the rider sees the same one as others', () => {
  const catalogue = manifest();
  const rides = [...keysOf('entrance_animation'), ...rankCosmetics.map(({ ride }) => ride)];
  // Guards the checks below, which would pass without testing anything if the list were empty.
  expect(rides.length).toBeGreaterThan(60);
  // Comparing the failing keys with an empty list, rather than counting them, makes a failure name
  // the keys at fault.
  expect(rides.filter((key) => !isRide(assetOf(key)))).toEqual([]);
  const seenByRider = (key: string) =>
    findAsset(key, catalogue) ?? findAsset(resolveRideAnim(key), catalogue);
  expect(rides.filter((key) => seenByRider(key)?.id !== assetOf(key)?.id)).toEqual([]);
});

test('has an animation for every frame, and a style for every bubble and wave', () => {
  const frames = [...keysOf('frame'), ...rankCosmetics.map(({ frame }) => frame)];
  const bubbles = [...keysOf('chat_bubble_skin'), ...rankCosmetics.map(({ bubble }) => bubble)];
  expect(frames.filter((key) => !assetOf(key)?.animated)).toEqual([]);
  expect(bubbles.filter((key) => !resolveBubbleStyle(key))).toEqual([]);
  // A mic wave is looked up in the registry by its own key, with no fallback.
  expect(keysOf('mic_theme').filter((key) => !MIC_WAVE_REGISTRY[key])).toEqual([]);
});
