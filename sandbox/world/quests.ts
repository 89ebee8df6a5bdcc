// Milestones of an account, with rewards. Most of the progress is known elsewhere; `Deeds` has the rest.
import type { Quest, QuestItem } from '@/shared/wire/quests';
import { refuse } from '../http/refusal';
import { partnerOf } from './bonds';
import { dateKey } from './calendar';
import { friendBonds } from './close-friends';
import { giveCosmetic } from './cosmetics';
import { familyOf } from './families';
import { experienceOf } from './levels';
import { onMicTime } from './mic-time';
import type { Person } from './records';
import { onMoneyMoved, pay } from './wallets';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;
/**
 * Payouts from other games can raise `biggestWin` but don't count as table wins.
 */
const TABLE_GAMES = ['ludo', 'pool', 'carrom', 'viru'];

/**
 * What this module has to remember itself, kept up to date by the mic and money listeners below
 * and by claiming.
 */
interface Deeds {
  tableWins: number;
  /** Days in India on which the person was on a microphone. */
  micDays: Set<string>;
  /**
   * The largest single gold payout, not a sum.
   */
  biggestWin: number;
  /**
   * Ids of claimed quests. Medal ids can get in here when a record is first made, but `questsOf`
   * ignores them.
   */
  claimed: Set<string>;
}

const deedsByPerson = worldState(() => new Map<string, Deeds>());

/**
 * Gives the current figure that is compared with a target. It is measured anew on each reading, so
 * progress can also fall when its source does.
 */
type Measure = (world: World, person: Person, deeds: Deeds) => number;

interface Milestone {
  id: string;
  category: string;
  target: number;
  coins: number;
  progress: Measure;
  item?: QuestItem;
}

/**
 * The item helpers differ in category only; `claimQuest` passes the key and days on to
 * `giveCosmetic`.
 */
const frame = (assetKey: string, name: string, durationDays: number): QuestItem => ({
  assetKey,
  name,
  durationDays,
  category: 'frame',
});
const bubble = (assetKey: string, name: string, durationDays: number): QuestItem => ({
  assetKey,
  name,
  durationDays,
  category: 'chat_bubble_skin',
});
const ride = (assetKey: string, name: string, durationDays: number): QuestItem => ({
  assetKey,
  name,
  durationDays,
  category: 'entrance_animation',
});

const gifted: Measure = (world, person) => experienceOf(world, person).blue;
const received: Measure = (world, person) => experienceOf(world, person).pink;
const wins: Measure = (_world, _person, { tableWins }) => tableWins;
const blue: Measure = (_world, { blueLevel }) => blueLevel;
const pink: Measure = (_world, { pinkLevel }) => pinkLevel;
/**
 * The higher of the two levels is enough for a level medal.
 */
const level: Measure = (_world, { blueLevel, pinkLevel }) => Math.max(blueLevel, pinkLevel);

type Row = [id: string, category: string, target: number, coins: number, progress: Measure, item?: QuestItem];

/**
 * Order matters: `deedsOf` marks the first half of the completed rows as claimed, and `questsOf`
 * keeps this order among quests of equal place. Ids are the keys in `claimed`, so renaming one
 * makes its reward claimable again.
 */
const ROWS: Row[] = [
  ['quest_social_friends', 'newcomer', 5, 5_000, (_world, { friends }) => friends.size],
  ['quest_clan_join', 'clan', 1, 10_000, (world, { id }) => (familyOf(world, id) ? 1 : 0)],
  ['quest_table_win_1', 'newcomer', 1, 5_000, wins],
  ['quest_table_win_10', 'newcomer', 10, 40_000, wins, frame('frame_gold_ring_dice', 'Lucky Dice Frame', 7)],
  ['quest_gift_100k', 'gifting', 100_000, 10_000, gifted, bubble('store_a1', 'Sakura Petals Bubble', 3)],
  ['quest_gift_1m', 'gifting', 1e6, 50_000, gifted, frame('frame_pink_roses', 'Pink Roses Frame', 7)],
  ['quest_gift_10m', 'gifting', 1e7, 300_000, gifted, ride('ride_swan_queen', 'Swan Queen Ride', 7)],
  [
    'quest_gift_50m',
    'gifting',
    5e7,
    1_000_000,
    gifted,
    frame('frame_red_gold_dragon', 'Red Dragon Frame', 30),
  ],
  ['quest_receive_100k', 'host', 100_000, 10_000, received],
  [
    'quest_receive_1m',
    'host',
    1e6,
    50_000,
    received,
    bubble('zefa_bubble_lavender_heart', 'Lavender Heart Bubble', 7),
  ],
  [
    'quest_receive_10m',
    'host',
    1e7,
    300_000,
    received,
    ride('ride_gold_sports_car', 'Gold Sports Car Ride', 7),
  ],
  [
    'quest_receive_50m',
    'host',
    5e7,
    1_000_000,
    received,
    frame('frame_gold_lion_crest', 'Lion Crest Frame', 30),
  ],
  ['quest_host_7d', 'host', 7, 25_000, (_world, _person, { micDays }) => micDays.size],
  ['quest_blue_10', 'gifting', 10, 20_000, blue],
  ['quest_blue_20', 'gifting', 20, 80_000, blue, frame('frame_ruby_gold_wreath', 'Ruby Wreath Frame', 7)],
  ['quest_pink_10', 'host', 10, 20_000, pink],
  ['quest_pink_20', 'host', 20, 80_000, pink, frame('frame_rose_gold_ornate', 'Rose Gold Lace Frame', 7)],
  ['quest_vip_1', 'newcomer', 1, 30_000, (_world, { vipTier, svipTier }) => Math.max(vipTier, svipTier)],
  ['quest_medal_level_5', 'medal', 5, 0, level],
  ['quest_medal_level_10', 'medal', 10, 0, level],
  ['quest_medal_level_20', 'medal', 20, 0, level],
  ['quest_medal_single_win', 'medal', 1e6, 0, (_world, _person, { biggestWin }) => biggestWin],
  [
    'quest_medal_friends_cp',
    'medal',
    1,
    0,
    (world, { id }) =>
      partnerOf(world, id) || friendBonds(world).some(({ places }) => places.has(id)) ? 1 : 0,
  ],
];

const MILESTONES: Milestone[] = ROWS.map(([id, category, target, coins, progress, item]) => ({
  id,
  category,
  target,
  coins,
  progress,
  item,
}));

/** People of the demo world begin with some progress, and have claimed half of the rewards for it. */
function deedsOf(world: World, person: Person): Deeds {
  const known = deedsByPerson(world).get(person.id);
  if (known) return known;
  // Accounts younger than a day start from zero with nothing claimed.
  const isNew = world.now() - person.createdAt < DAY_MS;
  const random = world.random(`quests:${person.id}`);
  // The drawn figures stop just short of the higher targets: at most 9 wins of 10, 6 mic days of
  // 7, and 900,000 gold of 1,000,000. The mic days are consecutive and end yesterday, so being on
  // a mic today adds a new one.
  const deeds: Deeds = {
    tableWins: isNew ? 0 : random.int(2, 9),
    micDays: new Set(
      Array.from({ length: isNew ? 0 : random.int(3, 6) }, (_, day) =>
        dateKey(world.now() - (day + 1) * DAY_MS),
      ),
    ),
    biggestWin: isNew ? 0 : random.int(40, 900) * 1_000,
    claimed: new Set(),
  };
  // Later calls get this same object, so claims and events change the stored record directly.
  deedsByPerson(world).set(person.id, deeds);
  if (!isNew) {
    // With five completed rows, the first two are marked as claimed; with one, none is.
    const done = MILESTONES.filter(({ target, progress }) => progress(world, person, deeds) >= target);
    for (const { id } of done.slice(0, Math.floor(done.length / 2))) deeds.claimed.add(id);
  }
  return deeds;
}

// The set holds each date once, however often mic time is counted that day.
onMicTime((world, person) => deedsOf(world, person).micDays.add(dateKey(world.now())));

// Watches wallet movements for winnings. Gold paid by `claimQuest` has the type `quest`, so a
// reward is not a win.
onMoneyMoved((world, userId, { goldCoins = 0 }, type, game) => {
  const person = world.people.get(userId);
  if (!person || type !== 'game_payout' || goldCoins <= 0) return;
  const deeds = deedsOf(world, person);
  if (TABLE_GAMES.includes(String(game))) deeds.tableWins += 1;
  deeds.biggestWin = Math.max(deeds.biggestWin, goldCoins);
});

/** Rewards to claim come first, claimed ones last. */
const placeOf = ({ completed, claimed }: Quest) => (claimed ? 2 : completed ? 0 : 1);

export function questsOf(world: World, person: Person): Quest[] {
  const deeds = deedsOf(world, person);
  return MILESTONES.map(({ id, category, target, coins, progress, item }) => {
    // Medals have no claiming step: they count as claimed once completed, and so sort last.
    const isMedal = category === 'medal';
    const done = progress(world, person, deeds);
    // Compared before capping: 12 wins for a target of 10 complete the quest and are shown as 10.
    const completed = done >= target;
    return {
      id,
      category,
      target,
      progress: Math.min(done, target),
      completed,
      claimed: isMedal ? completed : deeds.claimed.has(id),
      rewardCoins: coins,
      rewardItem: item ?? null,
      isMedal,
      ...(isMedal && { medalKey: id.replace('quest_medal_', '') }),
    };
  }).sort((a, b) => placeOf(a) - placeOf(b));
}

/**
 * Checks a fresh list from `questsOf`, so completion is judged at the moment of claiming. Medals
 * are turned away first, since a completed one would otherwise be reported as already claimed.
 */
export function claimQuest(world: World, person: Person, questId: string): void {
  const quest = questsOf(world, person).find(({ id }) => id === questId);
  if (!quest) throw refuse(404, 'NOT_FOUND', 'There is no such quest.');
  if (quest.isMedal) throw refuse(400, 'INVALID_INPUT', 'Medals come by themselves.');
  if (!quest.completed) throw refuse(409, 'NOT_COMPLETED', 'This quest is not completed yet.');
  if (quest.claimed) throw refuse(409, 'ALREADY_CLAIMED', 'You already have this reward.');
  // Recorded before paying, so that a second claim is refused with 409.
  deedsOf(world, person).claimed.add(questId);
  pay(world, person.id, 'goldCoins', quest.rewardCoins, 'quest');
  const { rewardItem } = quest;
  if (rewardItem) giveCosmetic(world, person.id, rewardItem.assetKey, 'reward', rewardItem.durationDays);
}
