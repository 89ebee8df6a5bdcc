/*
 * Turns the prizes and perks of a rocket tier into items for the cosmetic preview modal. The
 * caller passes the number of days, so that the preview states the same duration as the card that
 * opened it.
 */
import type { CosmeticPreviewItem } from '@/features/cosmetics/cosmetic-preview-modal';
import type { RocketPrize } from '@/shared/wire/room-activity';
import { ROCKET_STORE_RIDES } from '../rocket-rewards';
import type { RoomPerk } from './perks';

/**
 * A tier without a ride of its own gets the ride of tier 1, so that entry must exist.
 */
const rideOf = (tier: number) => ROCKET_STORE_RIDES[tier] ?? ROCKET_STORE_RIDES[1]!;

/** The preview of a prize. `place` is 0, 1 or 2. */
export function prizePreview(
  slot: RocketPrize,
  tier: number,
  place: number,
  days: number,
): CosmeticPreviewItem {
  // `place` counts from 0, the text from 1: place 0 reads as Rank 1.
  if (slot === 'frame')
    return {
      type: 'frame',
      title: `Rocket ${tier} Frame`,
      assetUrl: `rocket/rewards/frames/${tier}.webp`,
      description: `Awarded for ${days} day(s) to gifters reaching Rank ${place + 1}.`,
    };
  // A bubble is named by its key, such as `rocket_2`, and not by a file path as the frame is.
  if (slot === 'bubble')
    return {
      type: 'bubble',
      title: `Rocket ${tier} Bubble`,
      assetUrl: `rocket_${tier}`,
      description: `Rocket Tier ${tier} Chat Bubble awarded for ${days} day(s).`,
    };
  const { name, anim } = rideOf(tier);
  return {
    type: 'ride',
    title: name,
    assetUrl: anim,
    description: `Exclusive Store Ride trial awarded for ${days} day(s) to Top ${place + 1}.`,
  };
}

/** Perks have no picture of their own, so a coin is shown in place of an avatar frame. */
export const perkPreview = ({ title, description }: RoomPerk): CosmeticPreviewItem => ({
  type: 'frame',
  title,
  assetUrl: 'currency/gold_coin_3',
  description,
});
