// Fifteen tasks that introduce new hosts to their room. Most read the room's settings; some
// count what happens in it.
import { GOLDEN_STAGE_DAYS, SETUP_QUESTS as QUESTS } from '@/shared/room-quests';
import type { WireDerizedBoard, WireDerizedTask } from '@/shared/wire/room-activity';
import { refuse } from '../http/refusal';
import { give } from './inventory';
import type { Person, Room } from './records';
import { onRoom } from './room-happenings';
import { OWNER_SEAT, seatAt } from './room-seats';
import { pay } from './wallets';
import { type World, worldState } from './world';

type Quest = (typeof QUESTS)[number];

/** Progress that can be read from the room itself. */
const PROGRESS: Record<string, (room: Room) => number | boolean> = {
  change_name: ({ name }) => name !== '',
  change_cover: ({ photoUrl }) => photoUrl !== null,
  announcement: ({ description }) => description !== '',
  change_theme: ({ theme }) => theme !== 'default',
  // A PIN is enough; by tags alone it takes at least two.
  set_room_tag_or_pwd: ({ tags, pin }) => pin !== null || tags.length > 1,
  welcome_message: ({ welcomeMessage }) => welcomeMessage !== '',
  receive_first_gift: ({ lifetimeGiftedValue }) => lifetimeGiftedValue > 0,
  play_room_game: ({ hasGames }) => hasGames,
};

interface Log {
  counts: Map<string, number>;
  followers: Set<string>;
  claimed: Set<string>;
  /**
   * The time in milliseconds at which the owner was first seen on the owner's seat, or null while
   * they aren't on it.
   */
  ownerSatSince: number | null;
  /**
   * Minutes from sittings that have ended, with fractions. `progressOf` adds the running one.
   */
  ownerMinutes: number;
}

const logs = worldState(() => new Map<string, Log>());
/** By user: tasks whose reward was claimed in any room. A second room brings no new rewards. */
const claimedBy = worldState(() => new Map<string, Set<string>>());

/**
 * Checks the room's own claims as well as those of its present owner, so a reward claimed here
 * stays claimed even if `ownerId` changes.
 */
const isClaimed = (world: World, room: Room, key: string) =>
  logOf(world, room).claimed.has(key) || (claimedBy(world).get(room.ownerId)?.has(key) ?? false);

/**
 * Returns the stored log itself, created on first use, so callers change it in place and needn't
 * save it.
 */
function logOf(world: World, room: Room): Log {
  let log = logs(world).get(room.id);
  if (!log) {
    log = {
      counts: new Map(),
      followers: new Set(),
      claimed: new Set(),
      ownerSatSince: null,
      ownerMinutes: 0,
    };
    logs(world).set(room.id, log);
  }
  return log;
}

/** Counts something that happened for a task. */
export function countQuest(world: World, room: Room, key: string): void {
  const { counts } = logOf(world, room);
  counts.set(key, (counts.get(key) ?? 0) + 1);
  world.broadcast(room.id, 'DERIZED_TASK_COMPLETED', { taskId: key }, { numbered: false });
}

function progressOf(world: World, room: Room, { key }: Quest): number {
  const { counts, followers, ownerSatSince, ownerMinutes } = logOf(world, room);
  const progress = PROGRESS[key];
  // True counts as 1 and false as 0. The larger value wins because `play_room_game` has two
  // sources: a finished game counts even if `hasGames` is false.
  if (progress) return Math.max(Number(progress(room)), counts.get(key) ?? 0);
  if (key.startsWith('followers_')) return followers.size;
  if (!key.startsWith('host_mic_')) return counts.get(key) ?? 0;
  // Rounding comes last, so fractions of several sittings add up: 12.5 stored minutes and 90,000
  // ms of the running sitting give 14.
  return Math.floor(ownerMinutes + (ownerSatSince === null ? 0 : world.now() - ownerSatSince) / 60_000);
}

function taskOf(world: World, room: Room, quest: Quest): WireDerizedTask {
  const { key, target } = quest;
  const progress = Math.min(target, progressOf(world, room, quest));
  const claimed = isClaimed(world, room, key);
  // A claimed task stays completed even if its progress falls again, for example when the theme
  // goes back to default.
  return { ...quest, progress, completed: claimed || progress >= target, claimed };
}

export function questsOf(world: World, room: Room, viewer: Person): WireDerizedBoard {
  const tasks = QUESTS.map((quest) => taskOf(world, room, quest));
  const allCompleted = tasks.every(({ completed, claimed }) => completed && claimed);
  return { roomId: room.id, tasks, allCompleted, isOwner: room.ownerId === viewer.id };
}

export function claimQuest(world: World, room: Room, user: Person, key: string) {
  const quest = QUESTS.find((candidate) => candidate.key === key);
  if (!quest) throw refuse(404, 'NOT_FOUND', 'There is no such task.');
  if (room.ownerId !== user.id)
    throw refuse(403, 'ACTOR_NOT_PERMITTED', 'Only the room owner can claim this.');
  const task = taskOf(world, room, quest);
  if (!task.completed) throw refuse(409, 'TASK_NOT_COMPLETED', 'This task is not done yet.');
  if (task.claimed) throw refuse(409, 'ALREADY_CLAIMED', 'You already have this reward.');
  // Both records are written before `hasAll` is worked out, so the claim that finishes the list
  // counts itself and brings the extra days at once.
  logOf(world, room).claimed.add(key);
  claimedBy(world).set(user.id, new Set(claimedBy(world).get(user.id)).add(key));
  const hasAll = QUESTS.every((one) => isClaimed(world, room, one.key));
  const days = (quest.rewardThemeDays ?? 0) + (hasAll ? GOLDEN_STAGE_DAYS : 0);
  if (days) give(world, user.id, { category: 'room_theme', key: 'golden-stage', source: 'reward', days });
  pay(world, user.id, 'goldCoins', quest.rewardGold, 'quest', { title: quest.title });
  return { success: true, grantedGold: quest.rewardGold, task: { ...task, claimed: true } };
}

onRoom('played', (world, room) => countQuest(world, room, 'play_room_game'));

// The follow is looked up on entry only: visitors who start to follow inside the room count from
// their next entry on, and those who stop later stay counted.
onRoom('entered', (world, room, user) => {
  if (user.follows.has(room.ownerId)) logOf(world, room).followers.add(user.id);
});

onRoom('seated', (world, room) => {
  const log = logOf(world, room);
  const isSeated = seatAt(room, OWNER_SEAT).userId === room.ownerId;
  // The event comes for any seat. This returns unless the owner has just taken or left theirs, so
  // a running sitting isn't restarted when others move.
  if (isSeated === (log.ownerSatSince !== null)) return;
  // This has to run before the next line overwrites the start time. A sitting of 150,000 ms adds
  // 2.5 minutes.
  if (log.ownerSatSince !== null) log.ownerMinutes += (world.now() - log.ownerSatSince) / 60_000;
  log.ownerSatSince = isSeated ? world.now() : null;
});
