// Campaigns with rankings and prizes. Gifts sent, gifts received and games played earn points while one runs.
import type { CampaignBoard, CampaignEvent, CampaignReward } from '@/shared/wire/campaign';
import { rankedAs } from './anonymity';
import { coupleOf, partnerOf } from './bonds';
import { dateKey } from './calendar';
import { cosmeticOf, giveCosmetic } from './cosmetics';
import { families, familyOf } from './families';
import { give } from './inventory';
import { notify } from './notifications';
import { stableId } from './random';
import { realPeople } from './real-people';
import type { Person } from './records';
import { onRoom } from './room-happenings';
import { campaignThemes } from './room-themes';
import { rankedCreators } from './share-promo';
import { onMoneyMoved, pay, tellBalance } from './wallets';
import { type World, worldState } from './world';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

export interface Campaign {
  id: string;
  slug: string;
  title: string;
  startsAt: number;
  endsAt: number;
  /** By board. */
  rewards: Record<string, CampaignReward[]>;
  bannerUrl?: string | null;
  accent?: CampaignEvent['accent'];
  /** Only administrators can see it. */
  isDraft?: boolean;
  /** The winners have got their prizes. */
  isPaid?: boolean;
  /** The real people when the campaign ended. Somebody who signs in later keeps their simulated points. */
  real?: Set<string>;
  /** After its end, the campaign starts again with this name and length. */
  repeats?: { as: string; days: number };
}

const theme = (key: string): Partial<CampaignReward> => ({ themeKeys: [key], themeDays: 30 });
const prizes = (frames: [first: string, second: string], themes: string[]): CampaignReward[] => [
  {
    fromRank: 1,
    toRank: 1,
    goldCoins: 5_000_000,
    frameKey: frames[0],
    frameDays: null,
    themeKeys: themes,
    themeDays: 30,
  },
  {
    fromRank: 2,
    toRank: 2,
    goldCoins: 3_000_000,
    frameKey: frames[0],
    frameDays: 30,
    ...theme(themes[0] ?? ''),
  },
  {
    fromRank: 3,
    toRank: 3,
    goldCoins: 1_500_000,
    frameKey: frames[1],
    frameDays: 15,
    ...theme(themes[0] ?? ''),
  },
  {
    fromRank: 4,
    toRank: 10,
    goldCoins: 250_000,
    frameKey: frames[1],
    frameDays: 7,
    themeKeys: [],
    themeDays: null,
  },
];

const GOLDEN = prizes(
  ['frame_gold_starry_halo', 'frame_rose_gold_ornate'],
  ['theme_top_gifter_golden_hall', 'theme_top_gifter_sapphire_vault'],
);
const STAGE = prizes(
  ['frame_gold_music_notes', 'frame_gold_green_curtain_flame'],
  ['theme_star_host_concert_stage', 'theme_star_host_neon_skyline'],
);

/** Colours of campaigns that the application doesn't know. */
const ACCENTS: Record<string, CampaignEvent['accent']> = {
  'midnight-mehfil': { from: '#3b1a8c', to: '#d9467a' },
};

/** The campaigns with which a world begins. `hours` is the time until the end, negative if it is over. */
const PLANNED: [slug: string, title: string, hours: number, boards: string[], CampaignReward[]][] = [
  ['top-gifter-week-52', 'Top Gifter of the Week', 3 * 24 + 5, ['gifter', 'spender'], GOLDEN],
  [
    'cp-fest-winter',
    'CP Fest: Love is in the Air',
    6 * 24 + 2,
    ['cp'],
    prizes(
      ['frame_gold_wings_heart', 'frame_pink_roses'],
      ['theme_cp_sakura_pavilion', 'theme_cp_crystal_rose'],
    ),
  ],
  ['share-win', 'Share & Win', 12 * 24, [], []],
  ['star-host-december', 'Star Host', 20, ['star_host', 'gifter'], STAGE],
  [
    'lucky-games-carnival',
    'Lucky Games Carnival',
    9 * 24,
    ['lucky_games'],
    prizes(
      ['frame_gold_ring_dice', 'frame_cricket_gold'],
      ['theme_lucky_games_arcade', 'theme_lucky_games_lounge'],
    ),
  ],
  ['midnight-mehfil', 'Midnight Mehfil Marathon', 4 * 24, ['host', 'family'], STAGE],
  ['halloween', 'Halloween Gifting Fest', -49 * 24, ['gifter', 'host'], GOLDEN],
];

const onBoards = (boards: string[], rewards: CampaignReward[]) =>
  Object.fromEntries(boards.map((board) => [board, rewards]));

const REPEATED: Record<string, Campaign['repeats']> = {
  'top-gifter-week-52': { as: 'top-gifter', days: 7 },
  'star-host-december': { as: 'star-host', days: 30 },
};

/** Future campaigns that administrators see: slug, title, days until the start. */
const AHEAD: [slug: string, title: string, days: number, isDraft: boolean][] = [
  ['new-year-countdown', 'New Year Countdown', 4, false],
  ['republic-day-parade', 'Republic Day Parade', 30, true],
];

function planned(world: World): Campaign[] {
  return [
    ...PLANNED.map(([slug, title, hours, boards, rewards]) => {
      const endsAt = world.now() + hours * HOUR_MS;
      // Clients link to two campaigns by fixed ids.
      const id =
        slug === 'share-win' ? 'event-share-win' : slug === 'halloween' ? slug : stableId(`campaign:${slug}`);
      const startsAt = Math.min(endsAt, world.now()) - 4 * DAY_MS;
      const isPaid = endsAt < world.now();
      const common = { id, slug, title, startsAt, endsAt, isPaid };
      const repeats = REPEATED[slug];
      return { ...common, rewards: onBoards(boards, rewards), accent: ACCENTS[slug], repeats };
    }),
    ...AHEAD.map(([slug, title, days, isDraft]) => {
      const startsAt = world.now() + days * DAY_MS;
      const id = stableId(`campaign:${slug}`);
      const rewards = onBoards(['gifter', 'host'], GOLDEN);
      return { id, slug, title, startsAt, endsAt: startsAt + 7 * DAY_MS, rewards, isDraft };
    }),
  ];
}

export const campaigns = worldState((world) => {
  const all = planned(world);
  for (const campaign of all) if (!campaign.isDraft && !campaign.isPaid) watchEnd(world, campaign);
  return all;
});

/** Creates the campaigns, because their times are counted from the start of the world. */
export const beginCampaigns = (world: World): void => void campaigns(world);

export function phaseOf(world: World, { isDraft, startsAt, endsAt }: Campaign): string {
  if (isDraft) return 'draft';
  return world.now() < startsAt ? 'scheduled' : world.now() < endsAt ? 'active' : 'ended';
}

/** A campaign as clients get it, with the server's time for the countdown. */
export function shownCampaign(world: World, campaign: Campaign): CampaignEvent {
  const { id, slug, title, accent, bannerUrl, startsAt, endsAt } = campaign;
  return {
    id,
    slug,
    title,
    accent,
    bannerUrl,
    startsAt: new Date(startsAt).toISOString(),
    endsAt: new Date(endsAt).toISOString(),
    phase: phaseOf(world, campaign),
    serverNow: new Date(world.now()).toISOString(),
  };
}

/** Some boards have two names. Their points are counted under the second one. */
const BOARD_ALIASES: Record<string, string> = { top_gifter: 'gifter', star_host: 'host' };

/** Points that people earned during a campaign, by campaign, board and person or family. */
const earned = worldState(() => new Map<string, number>());

const earnedKey = (campaign: Campaign, board: string, id: string) => `${campaign.id}:${board}:${id}`;

function add(world: World, board: string, id: string, points: number): void {
  for (const campaign of campaigns(world)) {
    if (phaseOf(world, campaign) !== 'active') continue;
    const key = earnedKey(campaign, board, id);
    earned(world).set(key, (earned(world).get(key) ?? 0) + points);
  }
}

onRoom('gifted', (world, _room, { sender, receivers, coins }) => {
  add(world, 'gifter', sender.id, coins);
  add(world, 'spender', sender.id, coins);
  const share = Math.round(coins / receivers.length);
  for (const { id } of receivers) add(world, 'host', id, share);
  const family = familyOf(world, sender.id);
  if (family) add(world, 'family', family.id, coins);
  const partner = receivers.find(({ id }) => id === partnerOf(world, sender.id));
  if (partner) for (const { id } of [sender, partner]) add(world, 'cp', id, share);
});
onMoneyMoved((world, userId, { goldCoins = 0 }, type) => {
  if (type === 'game_bet') add(world, 'lucky_games', userId, -goldCoins);
});

const TOP = 20;

interface Participant {
  id: string;
  /** The id that the viewer may see. Families have none on the boards. */
  shownId?: string;
  userName: string;
  avatarUrl: string | null;
  avatarFrame: string | null;
  /** Points that a simulated participant gets in a day. */
  daily: number;
}

/** The participants as the viewer may see them. Anonymous users keep their place and can win. */
function participantsOf(world: World, board: string, viewer?: Person): Participant[] {
  if (board === 'family')
    return [...families(world).values()].map(({ id, name, avatarUrl, level }) => ({
      id,
      userName: name,
      avatarUrl,
      avatarFrame: null,
      daily: level ** 2 * 2_250,
    }));
  const level = ({ blueLevel, pinkLevel }: Person) => (board === 'host' ? pinkLevel : blueLevel);
  return [...world.people.values()]
    .filter(({ id, banned }) => !banned && (board !== 'cp' || coupleOf(world, id)))
    .map((person) => {
      const { id: shownId, displayName: userName, avatarUrl, avatarFrame } = rankedAs(person, viewer);
      const daily = (level(person) - 1) ** 2 * 320;
      return { id: person.id, shownId, userName, avatarUrl, avatarFrame, daily };
    });
}

/** The number of days with simulated points. Real people only have them from before the world began. */
function simulatedDays(world: World, { startsAt, endsAt }: Campaign, isReal: boolean): number {
  if (world.now() < startsAt) return 0;
  const until = Math.min(world.now(), endsAt);
  // The first hour counts at once, so that a new board isn't empty.
  return isReal
    ? Math.max(0, Math.min(until, world.beganAt) - startsAt) / DAY_MS
    : Math.max(HOUR_MS, until - startsAt) / DAY_MS;
}

/** Everybody with points, the best first. */
function rankingOf(world: World, campaign: Campaign, board: string, viewer?: Person) {
  const real = campaign.real ?? realPeople(world);
  const days = {
    real: simulatedDays(world, campaign, true),
    simulated: simulatedDays(world, campaign, false),
  };
  const scoreOf = ({ id, daily }: Participant) => {
    const key = earnedKey(campaign, board, id);
    const luck = 0.6 + world.random(key).next() * 0.8;
    return (
      Math.round(daily * luck * (real.has(id) ? days.real : days.simulated)) + (earned(world).get(key) ?? 0)
    );
  };
  return participantsOf(world, board, viewer)
    .map((participant) => ({ ...participant, score: scoreOf(participant) }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score);
}

function boardOf(world: World, campaign: Campaign, key: string, user: Person): CampaignBoard {
  const board = BOARD_ALIASES[key] ?? key;
  const ranked = rankingOf(world, campaign, board, user);
  const ownId = board === 'family' ? familyOf(world, user.id)?.id : user.id;
  const rank = ranked.findIndex(({ id }) => id === ownId) + 1;
  return {
    top: ranked.slice(0, TOP).map(({ shownId = null, userName, avatarUrl, avatarFrame, score }, index) => ({
      rank: index + 1,
      userId: shownId,
      userName,
      avatarUrl,
      avatarFrame,
      score,
    })),
    me: { rank: rank || null, score: ranked[rank - 1]?.score ?? 0 },
  };
}

/** Ends a campaign early if it still runs, and gives out the prizes once. */
export function endCampaign(world: World, campaign: Campaign): void {
  const { endsAt } = campaign;
  campaign.endsAt = Math.min(endsAt, world.now());
  if (campaign.isPaid) return;
  campaign.isPaid = true;
  // The next one starts at the planned end, even if this one was ended early.
  beginNext(world, { ...campaign, endsAt });
  campaign.real = new Set(realPeople(world));
  if (campaign.slug === 'share-win') awardCreators(world, campaign);
  for (const [key, rewards] of Object.entries(campaign.rewards)) {
    const board = BOARD_ALIASES[key] ?? key;
    // The prizes of a family go to its leader.
    const winners = rankingOf(world, campaign, board).map(
      ({ id }) => families(world).get(id)?.leaderId ?? id,
    );
    for (const { fromRank, toRank, ...prize } of rewards)
      for (const id of winners.slice(fromRank - 1, toRank)) award(world, campaign, id, prize);
  }
}

/** The prizes of "Share & Win", for posts on other platforms. Everybody with an approved post gets the last one. */
const CREATOR_PRIZES: CampaignReward[] = [
  ...[5_000_000, 3_000_000, 1_500_000].map((goldCoins, index) => ({
    fromRank: index + 1,
    toRank: index + 1,
    goldCoins,
    frameKey: 'frame_pink_gold_fire_wings',
    frameDays: [60, 30, 15][index],
    themeKeys: ['theme_elite_spenders_palace'],
    themeDays: [60, 30, 15][index],
  })),
  { fromRank: 4, toRank: 10, goldCoins: 500_000, frameKey: 'frame_gold_starry_halo', frameDays: 7 },
  { fromRank: 1, toRank: Infinity, goldCoins: 25_000, frameKey: 'galaxy_orb_frame', frameDays: 3 },
];

function awardCreators(world: World, campaign: Campaign): void {
  const creators = rankedCreators(world).map(({ userId }) => userId);
  for (const { fromRank, toRank, ...prize } of CREATOR_PRIZES)
    for (const userId of creators.slice(fromRank - 1, toRank)) award(world, campaign, userId, prize);
}

function award(
  world: World,
  { id, title }: Campaign,
  userId: string,
  prize: Omit<CampaignReward, 'fromRank' | 'toRank'>,
): void {
  const { goldCoins, frameKey, frameDays, themeKeys = [], themeDays } = prize;
  if (goldCoins) pay(world, userId, 'goldCoins', goldCoins, 'event_reward', title);
  tellBalance(world, userId);
  if (frameKey && frameDays !== 0 && cosmeticOf(frameKey))
    giveCosmetic(world, userId, frameKey, 'reward', frameDays ?? undefined);
  for (const key of themeDays === 0 ? [] : themeKeys)
    give(world, userId, { category: 'room_theme', key, source: 'reward', days: themeDays ?? undefined });
  const won = [
    goldCoins && `${goldCoins.toLocaleString('en-IN')} Gold`,
    frameKey && 'a frame',
    themeKeys.length > 0 && 'a room theme',
  ];
  notify(world, userId, {
    category: 'reward',
    title: 'You have won!',
    body: `${title}: ${won.filter(Boolean).join(', ')}.`,
    deepLink: `tavrio://event/${id}`,
  });
}

/** Gives out the prizes when the campaign ends, unless its end was moved to later. */
export const watchEnd = (world: World, campaign: Campaign) =>
  world.clock.after(Math.max(0, campaign.endsAt - world.now()), () => {
    if (campaign.isPaid || phaseOf(world, campaign) !== 'ended') return;
    endCampaign(world, campaign);
  });

function beginNext(world: World, { title, rewards, repeats, endsAt: startsAt }: Campaign): void {
  if (!repeats) return;
  const slug = `${repeats.as}-${dateKey(startsAt)}`;
  const endsAt = startsAt + repeats.days * DAY_MS;
  const next = { id: stableId(`campaign:${slug}`), slug, title, startsAt, endsAt, rewards, repeats };
  campaigns(world).push(next);
  watchEnd(world, next);
}

export function detailOf(world: World, campaign: Campaign, user: Person): CampaignEvent {
  const byBoard = <T>(make: (board: string) => T) =>
    Object.fromEntries(Object.keys(campaign.rewards).map((board) => [board, make(board)]));
  const keys = Object.values(campaign.rewards)
    .flat()
    .flatMap(({ frameKey, themeKeys = [] }) => [frameKey ?? '', ...themeKeys]);
  const themeOf = (key: string) => campaignThemes(world).find((theme) => theme.key === key);
  return {
    ...shownCampaign(world, campaign),
    boards: byBoard((board) => boardOf(world, campaign, board, user)),
    rewards: campaign.rewards,
    assets: Object.fromEntries(
      [...new Set(keys)].filter(Boolean).map((key) => {
        const theme = themeOf(key);
        const name = theme?.name ?? cosmeticOf(key)?.name ?? key;
        return [key, { name, previewUrl: theme?.uploaded ? theme.previewUrl : null }];
      }),
    ),
  };
}
