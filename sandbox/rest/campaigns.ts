// Campaigns: what runs, who leads, what there is to win.
import type { CampaignBoard, CampaignEvent, CampaignReward } from '@/shared/wire/campaign';
import { refuse } from '../http/refusal';
import { get } from '../http/route';
import { stableId } from '../world/random';
import type { Person } from '../world/records';
import { type World, worldState } from '../world/world';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

/** Slug, title, hours until the end, boards. */
const RUNNING: [slug: string, title: string, hoursLeft: number, boards: string[]][] = [
  ['top-gifter-week-52', 'Top Gifter of the Week', 3 * 24 + 5, ['gifter', 'top_gifter']],
  ['cp-fest-winter', 'CP Fest: Love is in the Air', 6 * 24 + 2, ['cp']],
  ['share-win', 'Share & Win', 12 * 24, []],
  ['star-host-december', 'Star Host', 20, ['host', 'star_host']],
  ['lucky-games-carnival', 'Lucky Games Carnival', 9 * 24, ['lucky_games']],
  ['midnight-mehfil', 'Midnight Mehfil Marathon', 4 * 24, ['host']],
];

const REWARDS: CampaignReward[] = [
  { fromRank: 1, toRank: 1, goldCoins: 500_000, frameKey: 'frame_gold_starry_halo', frameDays: 30 },
  { fromRank: 2, toRank: 3, goldCoins: 250_000, frameKey: 'frame_rose_gold_ornate', frameDays: 15 },
  { fromRank: 4, toRank: 10, goldCoins: 50_000 },
];

const campaigns = worldState((world) =>
  RUNNING.map(([slug, title, hoursLeft, boards]) => ({
    event: {
      id: slug === 'share-win' ? 'event-share-win' : stableId(`campaign:${slug}`),
      slug,
      title,
      startsAt: new Date(world.now() - 4 * DAY_MS).toISOString(),
      endsAt: new Date(world.now() + hoursLeft * HOUR_MS).toISOString(),
    } satisfies CampaignEvent,
    boards,
  })),
);

type Campaign = ReturnType<typeof campaigns>[number];

/** A running campaign with the server's clock, by which its days are counted. */
function shown(world: World, { event }: Campaign): CampaignEvent {
  const phase = Date.parse(event.endsAt) > world.now() ? 'active' : 'ended';
  return { ...event, phase, serverNow: new Date(world.now()).toISOString() };
}

function boardOf(world: World, name: string, user: Person): CampaignBoard {
  const isHosts = name.includes('host');
  const scoreOf = ({ blueLevel, pinkLevel }: Person) => (isHosts ? pinkLevel : blueLevel) ** 2 * 1_250;
  const ranked = [...world.people.values()].filter(({ isAnonymous }) => !isAnonymous);
  ranked.sort((a, b) => scoreOf(b) - scoreOf(a));
  const rank = ranked.indexOf(user) + 1;
  return {
    top: ranked.slice(0, 20).map((person, index) => ({
      rank: index + 1,
      userId: person.id,
      userName: person.displayName,
      avatarUrl: person.avatarUrl,
      avatarFrame: person.avatarFrame,
      score: scoreOf(person),
    })),
    me: { rank: rank || null, score: scoreOf(user) },
  };
}

export const routes = [
  get('/events/active', ({ world }) => ({
    events: campaigns(world)
      .map((campaign) => shown(world, campaign))
      .filter(({ phase }) => phase === 'active'),
    serverNow: new Date(world.now()).toISOString(),
  })),

  get('/events/:id', ({ world, user, params }) => {
    const campaign = campaigns(world).find(({ event }) => event.id === params.id);
    if (!campaign) throw refuse(404, 'NOT_FOUND', 'This event does not exist.');
    const byBoard = <T>(make: (name: string) => T) =>
      Object.fromEntries(campaign.boards.map((name) => [name, make(name)]));
    return {
      ...shown(world, campaign),
      boards: byBoard((name) => boardOf(world, name, user)),
      rewards: byBoard(() => REWARDS),
      assets: {
        frame_gold_starry_halo: { name: 'Starry Halo' },
        frame_rose_gold_ornate: { name: 'Rose Gold' },
      },
    };
  }),
];
