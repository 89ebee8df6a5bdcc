// Which gifts everybody has received, and from whom. People of the demo world begin with some.
import { getGiftRarity } from '@/shared/gift-rarity';
import type { Gift, GiftTopGifter, GiftWallEntry, GiftWallSummary } from '@/shared/wire/gift';
import { personKept, shownTo } from './anonymity';
import { GIFTS } from './gift-catalogue';
import { giftOf, giftsOf } from './made-gifts';
import type { Person } from './records';
import { type World, worldState } from './world';

/** By gift: its givers, and how many each of them gave. */
type Wall = Map<string, Map<string, number>>;

const walls = worldState(() => new Map<string, Wall>());

/** Past gifts of a demo person. A higher level brings more. */
function beginWall(world: World, person: Person): Wall {
  const wall: Wall = new Map();
  const random = world.random(`gift-wall:${person.username}`);
  const givers = [...person.friends];
  // A person without friends starts with an empty wall, since there would be nobody to pick as a
  // giver below.
  if (givers.length === 0) return wall;
  const offered = GIFTS.filter(({ category }) => category !== 'customization' && category !== 'rings');
  // At pink level 10 this takes 2 + 5 = 7 different gifts; from level 43 on, the limit of 24
  // applies.
  for (const gift of random.shuffled(offered).slice(0, Math.min(24, 2 + Math.ceil(person.pinkLevel / 2)))) {
    // The dearer the gift, the fewer of it: a free one allows up to 60, one for 2,000 coins up to
    // 30. The minimum of 1 keeps the range for random.int from being empty when a gift is very
    // expensive.
    const most = Math.max(1, Math.round(60 / (1 + gift.coinCost / 2_000)));
    wall.set(gift._id, new Map([[random.pick(givers), random.int(1, most)]]));
  }
  return wall;
}

function wallOf(world: World, person: Person): Wall {
  let wall = walls(world).get(person.id);
  if (!wall) {
    wall = beginWall(world, person);
    walls(world).set(person.id, wall);
  }
  return wall;
}

export function addToWall(
  world: World,
  receiver: Person,
  giverId: string,
  gift: Gift,
  quantity: number,
): void {
  // Going through wallOf creates the demo gifts first, so that a new gift is added to them. The
  // giver's id may be a kept one: give passes keptId for an anonymous sender outside chats.
  const wall = wallOf(world, receiver);
  const givers = wall.get(gift._id) ?? new Map<string, number>();
  wall.set(gift._id, givers.set(giverId, (givers.get(giverId) ?? 0) + quantity));
}

const countOf = (givers: Map<string, number>) => [...givers.values()].reduce((sum, count) => sum + count, 0);

/** The most precious first. */
export const gallery = (world: World, person: Person): GiftWallEntry[] =>
  [...wallOf(world, person)]
    .flatMap(([giftId, givers]): GiftWallEntry[] => {
      const gift = giftOf(world, giftId);
      if (!gift) return [];
      const { name, iconUrl, assetKey, coinCost } = gift;
      const rarity = getGiftRarity(coinCost);
      return [{ giftId, name, iconUrl, assetKey, coinCost, count: countOf(givers), rarity }];
    })
    .sort((a, b) => (b.coinCost ?? 0) - (a.coinCost ?? 0));

export function summaryOf(world: World, person: Person): GiftWallSummary {
  // Built on the gallery, so gifts that giftOf doesn't find count neither as collected nor in the
  // value.
  const entries = gallery(world, person);
  return {
    collected: entries.length,
    catalogTotal: giftsOf(world).length,
    totalValue: entries.reduce((sum, { coinCost = 0, count }) => sum + coinCost * count, 0),
  };
}

export function topGifterOf(world: World, person: Person, giftId: string, viewer: Person): GiftTopGifter {
  // The sort is stable, so in a tie the giver who was first on this gift's list wins. Without
  // givers, id and count stay undefined and the result is null.
  const givers = [...(wallOf(world, person).get(giftId) ?? [])].sort((a, b) => b[1] - a[1]);
  const [id, count] = givers[0] ?? [];
  const giver = id && personKept(world, id);
  return { topGifter: giver && count ? { name: shownTo(giver, viewer).displayName, count } : null };
}
