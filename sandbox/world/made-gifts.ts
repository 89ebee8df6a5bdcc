// Custom gifts that administrators have made for a person. Everybody can send the active ones.
import type { Gift } from '@/shared/wire/gift';
import { GIFTS, giftById } from './gift-catalogue';
import { findPerson } from './people';
import { type World, worldState } from './world';

export interface MadeGift {
  id: string;
  name: string;
  profileId: string;
  /** The person it was made for. */
  userId: string | null;
  coinCost: number;
  iconUrl?: string;
  animationAssetUrl: string;
  assetKey?: string;
  isActive: boolean;
}

const CATEGORY = 'customization';

/** In the order of the drawer. */
export const madeGifts = worldState((world): MadeGift[] =>
  GIFTS.filter(({ category }) => category === CATEGORY).map((gift) => {
    const { displayName = gift.name, profileId = '' } = gift.customizationMeta ?? {};
    // The catalogue's names begin with the owner's: "Asha's Midnight Ghazal".
    const owner = findPerson(world, (person) =>
      displayName.startsWith(`${person.displayName.split(' ')[0]}'`),
    );
    return {
      id: gift._id,
      name: displayName,
      profileId,
      userId: owner?.id ?? null,
      coinCost: gift.coinCost,
      iconUrl: gift.iconUrl,
      animationAssetUrl: gift.animationAssetUrl ?? '',
      assetKey: gift.assetKey,
      isActive: true,
    };
  }),
);

const toGift = (made: MadeGift, place: number): Gift => {
  const { id, name, profileId, coinCost, iconUrl, animationAssetUrl, assetKey } = made;
  return {
    _id: id,
    name,
    category: CATEGORY,
    coinCost,
    currency: 'gold',
    iconUrl,
    animationAssetUrl,
    assetKey,
    customizationMeta: { displayName: name, profileId, sortOrder: place + 1 },
  };
};

/** All gifts that can be sent at present. */
export const giftsOf = (world: World): Gift[] => [
  ...GIFTS.filter(({ category }) => category !== CATEGORY),
  ...madeGifts(world).flatMap((made, place) => (made.isActive ? toGift(made, place) : [])),
];

/** Finds a gift by id, also one that is no longer offered: old chats and gift walls still show it. */
export function giftOf(world: World, id: unknown): Gift | undefined {
  const place = madeGifts(world).findIndex((made) => made.id === id);
  return place < 0 ? giftById(id) : toGift(madeGifts(world)[place]!, place);
}
