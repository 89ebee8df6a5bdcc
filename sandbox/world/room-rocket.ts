// The room's rocket. The gifts of a day take it through five tiers, and each launch rewards the givers.
import { FALLBACK_TIERS, ROCKET_STORE_RIDES } from '@/shared/room-rocket';
import type {
  RocketContributor,
  RocketReward,
  RocketStatus,
  RocketWinner,
} from '@/shared/wire/room-activity';
import { personBehind, personKept, rankedKept } from './anonymity';
import { announceEverywhere } from './banners';
import { dayStart } from './calendar';
import { giveCosmetic } from './cosmetics';
import { give } from './inventory';
import { addExperience } from './levels';
import type { Person, Room } from './records';
import { giftedSince, keptGivers, shownGivers } from './room-gifts';
import { onRoom } from './room-happenings';
import { pay } from './wallets';
import { type World, worldState } from './world';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
/** Banners show the value in rupees. */
const COINS_PER_RUPEE = 100;
const SLOTS = ['frame', 'bubble', 'ride'] as const;

interface Flight {
  /** Gifts count from this time on: midnight, or the last reset. */
  since: number;
  /** Winners are stored by `keptId`. A user who gave both by name and anonymously is listed twice, with two prizes. */
  history: { tier: number; winners: RocketWinner[] }[];
}

const flights = worldState(() => new Map<string, Flight>());

function flightOf(world: World, room: Room): Flight {
  const today = dayStart(world.now());
  const held = flights(world).get(room.id);
  // A flight from before midnight is replaced here, when it is next asked for; no timer does it.
  // After a reset, `since` is later than midnight, so that flight lasts for the rest of the day.
  if (held && held.since >= today) return held;
  const flight = { since: today, history: [] };
  flights(world).set(room.id, flight);
  return flight;
}

export function resetRocket(world: World, room: Room): void {
  // One millisecond ahead, so that gifts made up to this moment don't fuel the new flight.
  flights(world).set(room.id, { since: world.now() + 1, history: [] });
  tellEach(world, room, 'ROCKET_PROGRESS_UPDATED', (viewer) => rocketOf(world, room, viewer));
}

/** Sends each user their own payload, because anonymous users see their own name on boards and others don't. */
function tellEach(world: World, room: Room, type: string, payloadFor: (viewer?: Person) => object): void {
  for (const userId of new Set(world.connections.inRoom(room.id).map((one) => one.userId)))
    world.pushInRoom(room.id, userId, { type, payload: { ...payloadFor(world.people.get(userId)) } });
}

/** Winners as the viewer may see them. The viewer's own two entries are merged. */
function shownWinners(world: World, winners: RocketWinner[], viewer?: Person): RocketWinner[] {
  // Keyed by the id that the viewer sees, so entries that turn out to be the same person meet. The
  // first one gives the position, rank and prizes, and only the coins are summed: entries with 500
  // and 200 coins gifted become one with 700.
  const shown = new Map<string, RocketWinner>();
  for (const winner of winners) {
    const person = rankedKept(world, winner.userId, viewer);
    if (!person) continue;
    const { id: userId, displayName: userName, avatarUrl } = person;
    const first = shown.get(userId);
    shown.set(userId, {
      ...(first ?? winner),
      userId,
      userName,
      avatarUrl,
      coinsGifted: (first?.coinsGifted ?? 0) + (winner.coinsGifted ?? 0),
      coinsWon: (first?.coinsWon ?? 0) + (winner.coinsWon ?? 0),
    });
  }
  return [...shown.values()];
}

export function rocketOf(world: World, room: Room, viewer?: Person): RocketStatus {
  const { since, history } = flightOf(world, room);
  const fuel = giftedSince(world, room, since);
  // Tiers launch in order, so the number of launches is also the index of the next tier. After the
  // last launch there is none, and the percentage stays at 100.
  const next = FALLBACK_TIERS[history.length];
  const contributors = shownGivers(world, room, since, viewer).map(
    ({ person, coins }, index): RocketContributor => {
      const { id: userId, displayName: userName, avatarUrl, avatarFrame } = person;
      return { rank: index + 1, userId, userName, avatarUrl, avatarFrame, coinsSpent: coins };
    },
  );
  // Fuel is the total of the whole flight, not what came after the last launch. The percentage is
  // rounded down to one decimal: 2,999 of 3,000 coins give 99.9, so 100 doesn't appear before the
  // target is reached.
  return {
    roomId: room.id,
    unlockedTier: history.length,
    fuelPercent: next ? Math.min(100, Math.floor((fuel / next.targetCoins) * 1000) / 10) : 100,
    tiers: [...FALLBACK_TIERS],
    tierHistory: history.map(({ tier, winners }) => ({
      tier,
      winners: shownWinners(world, winners, viewer),
    })),
    topContributors: contributors.slice(0, 20),
    roomContributors: contributors.slice(0, 50),
    totalCoinsToday: fuel,
  };
}

type Tier = (typeof FALLBACK_TIERS)[number];

/**
 * `place` counts from 0. A place without a number of days, or with 0, gets nothing in that slot.
 */
function prizesFor({ rewards }: Tier, place: number): RocketReward[] {
  return SLOTS.flatMap((slot) => {
    const { key, days = [] } = rewards[slot]!;
    const lasts = days[place];
    return lasts ? [{ slot, key, days: lasts }] : [];
  });
}

/**
 * Each launch takes the givers of the whole flight, so coins that counted for one tier count again
 * for the next. People who can't be found are dropped before the cut to `cap`, so they neither use
 * up a prize nor leave a gap in the ranks. Places without a `top3` entry get a random amount from
 * `min` to `max`: with 10 and 20, a draw of 0.5 gives 15.
 */
function winnersOf(world: World, room: Room, tier: Tier): RocketWinner[] {
  const { top3 = [], audience: { min = 0, max = 0 } = {} } = tier.rewardTable;
  return keptGivers(world, room, flightOf(world, room).since)
    .filter(({ userId }) => personKept(world, userId))
    .slice(0, tier.cap)
    .map(
      ({ userId, coins }, place): RocketWinner => ({
        rank: place + 1,
        userId,
        coinsGifted: coins,
        coinsWon: top3[place]?.gold ?? Math.round(min + Math.random() * (max - min)),
        expWon: top3[place]?.exp ?? 0,
        rewards: prizesFor(tier, place),
      }),
    );
}

function reward(world: World, tier: number, winner: RocketWinner) {
  const { userId: keptId, coinsWon = 0, expWon = 0, rewards = [] } = winner;
  const person = personBehind(world, keptId) ?? world.people.get(keptId);
  if (!person) return;
  const userId = person.id;
  pay(world, userId, 'goldCoins', coinsWon, 'rocket_reward', 'Room Rocket Prize');
  if (expWon) addExperience(world, person, 'blue', expWon);
  // Clients show a ride of the store for each tier, so winners get that one.
  for (const { slot, key, days } of rewards)
    giveCosmetic(world, userId, slot === 'ride' ? ROCKET_STORE_RIDES[tier]!.key : key, 'reward', days);
}

function launch(world: World, room: Room, tier: Tier) {
  const { tier: level, name: tierName, perks = {}, coinPool, rewardTable, durationMs } = tier;
  const winners = winnersOf(world, room, tier);
  flightOf(world, room).history.push({ tier: level, winners });
  for (const winner of winners) reward(world, level, winner);
  const { pagePinMinutes = 0, eliteTagHours = 0, pinAvatarHours = 0 } = perks;
  // Perks set a new end counted from now and don't add to the time left. A tier without a perk
  // leaves what an earlier launch has set.
  if (pagePinMinutes) room.pagePinnedUntil = world.now() + pagePinMinutes * MINUTE_MS;
  if (eliteTagHours) room.eliteTagUntil = world.now() + eliteTagHours * HOUR_MS;
  // The champion is held by kept id, like the winners, so this doesn't tie an anonymous giver to
  // their real id.
  if (pinAvatarHours && winners[0])
    room.champion = { userId: winners[0].userId, until: world.now() + pinAvatarHours * HOUR_MS };
  if (perks.permanentBackground)
    give(world, room.ownerId, { category: 'room_theme', key: 'rocket-theme', source: 'reward' });

  // One gift can launch several tiers at once, and each needs its own number.
  const effectSeq = world.now() + level;
  const launched = { tier: level, tierName, effectSeq, durationMs, iconAsset: null, launchAsset: null };
  world.broadcast(room.id, 'ROCKET_LAUNCH_TRIGGERED', launched, { numbered: false });
  // The totals cover the stored entries, so somebody who gave both by name and anonymously is two
  // recipients here, though their own list of participants shows them once.
  const result = {
    tier: level,
    tierName,
    effectSeq,
    coinPool,
    rewardTable,
    totalCoinsDistributed: winners.reduce((sum, { coinsWon = 0 }) => sum + coinsWon, 0),
    numRecipients: winners.length,
  };
  tellEach(world, room, 'ROCKET_LEADERBOARD_RESULT', (viewer) => ({
    ...result,
    participants: shownWinners(world, winners, viewer).map(({ coinsGifted, rewards = [], ...winner }) => ({
      ...winner,
      coinsSpent: coinsGifted,
      rewards: rewards.map(({ slot, days }) => `${slot} (${days}d)`),
      rewardItems: rewards,
    })),
  }));

  // Rooms with a PIN get no banner, because people who follow it could not enter.
  if (room.pin) return;
  // No viewer is passed, because one banner goes to everyone and can't show people their own
  // names.
  const topGifterName = rankedKept(world, winners[0]?.userId ?? '')?.displayName;
  const where = { topGifterName, roomName: room.name, roomId: room.id };
  const inrEstimate = Math.round(tier.targetCoins / COINS_PER_RUPEE);
  announceEverywhere(world, 'GLOBAL_ROCKET_MARQUEE', { ...where, tier: level, inrEstimate });
  if (perks.globalTakeover) announceEverywhere(world, 'GLOBAL_APP_TAKEOVER', where);
}

onRoom('gifted', (world, room) => {
  const { since, history } = flightOf(world, room);
  const fuel = giftedSince(world, room, since);
  // `slice` makes a copy, so launches that add to `history` don't shift the loop. The tiers are
  // all compared with the same fuel, and none of it is used up: with targets of 1,000 and 5,000, a
  // gift that lifts it from 800 to 6,000 launches both.
  for (const tier of FALLBACK_TIERS.slice(history.length))
    if (fuel >= tier.targetCoins) launch(world, room, tier);
  // Sent after the launches, so the status already points to the next tier.
  tellEach(world, room, 'ROCKET_PROGRESS_UPDATED', (viewer) => rocketOf(world, room, viewer));
});
