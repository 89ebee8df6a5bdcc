// A family's wishing tree. It grows when members water it, and starts anew each Monday.
import type { StageReward, TreeBoards, Watering, WishingTree } from '@/shared/wire/family';
import { DAYS_FOR_REWARD, TREE_REWARDS } from '@/shared/wishing-tree';
import { refuse } from '../http/refusal';
import { dateKey, dayStart, weekStart } from './calendar';
import { cosmeticsForRent, giveCosmetic } from './cosmetics';
import { type Family, type FamilyMember, families } from './families';
import { addXp } from './family-life';
import { realPeople } from './real-people';
import type { Person } from './records';
import { pay } from './wallets';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;
/** How much one watering adds to the experience of the tree, and to that of the family. */
const TREE_EXP = 10;
const FAMILY_XP = 10;
/** The experience at which each stage begins. */
const STAGE_EXP = [0, 50, 250, 700, 1_500];
const CLAIM_GOLD = 40_000;
/** The share of simulated members who water the tree on a day. */
const DILIGENT = 0.4;
/** How many accounts a day can earn gold on the same phone. */
const PAID_PER_DEVICE = 3;

interface Tree {
  weekStart: number;
  exp: number;
  /** The experience from all earlier weeks. */
  earlierExp: number;
  /** By user: the days on which they watered the tree. */
  days: Map<string, Set<string>>;
  /**
   * By user: the last day on which they watered the tree themselves. They can still do so after a simulated
   * watering.
   */
  inPerson: Map<string, string>;
  /** By stage: when the tree reached it. */
  reachedAt: number[];
  /** Stage and user, "3 userId". */
  claimed: Set<string>;
  /** The last day for which simulated members have watered it. */
  tendedTo: number;
}

const trees = worldState(() => new Map<string, Tree>());
/** By phone and day: the accounts that have earned gold. */
const devices = worldState(() => new Map<string, Set<string>>());

const stageAt = (exp: number) => STAGE_EXP.findLastIndex((from) => exp >= from) + 1;

function grow(tree: Tree, userId: string, day: number, at: number): void {
  const days = tree.days.get(userId) ?? new Set();
  tree.days.set(userId, days.add(dateKey(day)));
  tree.exp += TREE_EXP;
  for (let stage = 1; stage <= stageAt(tree.exp); stage++) tree.reachedAt[stage] ??= at;
}

function newTree(world: World, family: Family, earlierExp: number): Tree {
  const start = weekStart(world.now());
  return {
    weekStart: start,
    exp: 0,
    earlierExp,
    days: new Map(),
    inPerson: new Map(),
    reachedAt: [],
    claimed: new Set(),
    tendedTo: Math.max(start, dayStart(family.createdAt)) - DAY_MS,
  };
}

function treeOf(world: World, family: Family): Tree {
  let tree = trees(world).get(family.id);
  const isFirstLook = !tree;
  if (!tree || tree.weekStart !== weekStart(world.now())) {
    tree = newTree(world, family, tree ? tree.earlierExp + tree.exp : Math.round(family.xp / 120));
    trees(world).set(family.id, tree);
  }
  const real = realPeople(world);
  const today = dayStart(world.now());
  while (tree.tendedTo < today) {
    const day = tree.tendedTo + DAY_MS;
    const random = world.random(`tree ${family.id} ${dateKey(day)}`);
    for (const [userId, { role, joinedAt }] of family.members) {
      const isDiligent = random.next() < DILIGENT || role !== 'member';
      // Until the tree is first loaded, real people of the demo world count as simulated.
      const isSimulated = !real.has(userId) || (isFirstLook && day < today);
      if (isDiligent && isSimulated && joinedAt < day) grow(tree, userId, day, day + DAY_MS / 3);
    }
    tree.tendedTo = day;
  }
  return tree;
}

/** True if the user has watered any tree today. Changing the family gives no second turn. */
const hasWatered = (world: World, userId: string) =>
  [...trees(world).values()].some(({ inPerson }) => inPerson.get(userId) === dateKey(world.now()));

const daysOf = (tree: Tree, userId: string) => tree.days.get(userId)?.size ?? 0;

const wateredOn = (tree: Tree, day: string) => [...tree.days.values()].filter((days) => days.has(day)).length;

/** Why the user can't claim the reward of a stage; null if they can. */
function obstacle(tree: Tree, userId: string, member: FamilyMember, stage: number): string | null {
  if (tree.claimed.has(`${stage} ${userId}`)) return 'ALREADY_CLAIMED';
  if (member.joinedAt > (tree.reachedAt[stage] ?? Infinity)) return 'JOINED_AFTER_STAGE';
  return daysOf(tree, userId) < DAYS_FOR_REWARD ? 'UNDER_MIN_DAYS' : null;
}

const REFUSALS: Record<string, string> = {
  ALREADY_CLAIMED: 'You already have the reward of this stage.',
  JOINED_AFTER_STAGE: 'You joined after this stage was reached.',
  UNDER_MIN_DAYS: `Water the tree on ${DAYS_FOR_REWARD} days first.`,
};

export function treeRecordOf(world: World, family: Family, { id }: Person): WishingTree {
  const tree = treeOf(world, family);
  const today = dateKey(world.now());
  const stage = stageAt(tree.exp);
  const member = family.members.get(id)!;
  return {
    stage,
    exp: tree.exp,
    nextStageExp: STAGE_EXP[stage] ?? null,
    dailyGold: TREE_REWARDS[stage - 1]!.dailyGold,
    meWateredToday: hasWatered(world, id),
    todayCount: wateredOn(tree, today),
    myWateringDays: daysOf(tree, id),
    myDaysThisWeek: daysOf(tree, id),
    claimableStages: [2, 3, 4, 5].filter((one) => one <= stage && !obstacle(tree, id, member, one)),
  };
}

/** True if this account can still earn gold on this phone today. Counts it as one that does. */
function canEarnOnPhone(world: World, deviceId: string, userId: string): boolean {
  if (!deviceId) return true;
  const key = `${deviceId} ${dateKey(world.now())}`;
  const paid = devices(world).get(key) ?? new Set<string>();
  if (paid.size >= PAID_PER_DEVICE && !paid.has(userId)) return false;
  devices(world).set(key, paid.add(userId));
  return true;
}

export function water(world: World, family: Family, user: Person, deviceId: string): Watering {
  const tree = treeOf(world, family);
  const today = dateKey(world.now());
  if (hasWatered(world, user.id)) throw refuse(409, 'ALREADY_WATERED', 'You have watered the tree today.');
  // Pays what the button promised, even if this watering lifts the tree to the next stage.
  const { dailyGold } = TREE_REWARDS[stageAt(tree.exp) - 1]!;
  tree.inPerson.set(user.id, today);
  grow(tree, user.id, dayStart(world.now()), world.now());
  addXp(world, family, FAMILY_XP);
  const isPaid = canEarnOnPhone(world, deviceId, user.id);
  if (isPaid) pay(world, user.id, 'goldCoins', dailyGold, 'wishing_tree');
  const stage = stageAt(tree.exp);
  return {
    treeExp: tree.exp,
    treeStage: stage,
    nextStageExp: STAGE_EXP[stage] ?? null,
    todayCount: wateredOn(tree, today),
    myDaysThisWeek: daysOf(tree, user.id),
    ...(!isPaid && { reason: 'device_limit' }),
  };
}

export function claimStage(world: World, family: Family, { id }: Person, stage: number): StageReward {
  const tree = treeOf(world, family);
  const durationDays = TREE_REWARDS[stage - 1]?.trialDays;
  if (!durationDays || stage > stageAt(tree.exp))
    throw refuse(409, 'STAGE_NOT_REACHED', 'The tree has not grown that far yet.');
  const reason = obstacle(tree, id, family.members.get(id)!, stage);
  if (reason) throw refuse(409, reason, REFUSALS[reason]!);
  tree.claimed.add(`${stage} ${id}`);
  pay(world, id, 'goldCoins', CLAIM_GOLD, 'wishing_tree');
  const item = world.random(`tree gift ${id} ${stage} ${tree.weekStart}`).pick(cosmeticsForRent());
  giveCosmetic(world, id, item.key, 'wishing_tree', durationDays);
  return { goldGranted: CLAIM_GOLD, trialItem: { name: item.name, durationDays } };
}

export function treeBoards(world: World, own: Family): TreeBoards {
  const tree = treeOf(world, own);
  const today = dateKey(world.now());
  const ourGardeners = [...own.members].flatMap(([userId, { role }]) => {
    const person = world.people.get(userId);
    const days = tree.days.get(userId);
    if (!person || !days) return [];
    const { displayName, username, avatarUrl } = person;
    const isWateredToday = days.has(today);
    return [
      { userId, displayName, username, avatarUrl, clanRole: role, wateringCount: days.size, isWateredToday },
    ];
  });
  const all = [...families(world).values()].map((family) => {
    const { exp, earlierExp } = treeOf(world, family);
    const { id: clanId, name, tag, avatarUrl, level: clanLevel } = family;
    return { clanId, name, tag, avatarUrl, clanLevel, stage: stageAt(exp), exp: earlierExp + exp };
  });
  return {
    ourGardeners: ourGardeners.sort((a, b) => b.wateringCount - a.wateringCount),
    lifetimeFamilies: all
      .sort((a, b) => b.exp - a.exp)
      .map((family, index) => ({ ...family, rank: index + 1 })),
  };
}
