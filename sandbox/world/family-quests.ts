// Monthly quests for members of a family. All members have their own progress, and can claim each quest once a month.
import type { FamilyQuests } from '@/shared/wire/family';
import { refuse } from '../http/refusal';
import { dateKey, iso, monthEnd, monthStart } from './calendar';
import { type Family, familyOf } from './families';
import { addXp, familyChat } from './family-life';
import { countMicTime, onMicTime } from './mic-time';
import type { Person } from './records';
import { onRoom } from './room-happenings';
import { onMoneyMoved, pay } from './wallets';
import { type World, worldState } from './world';

const MINUTE_MS = 60_000;
const DAY_MS = 86_400_000;
const XP_OF_A_CHECK_IN = 20;

const QUESTS = [
  { id: 'family_chat', metric: 'chat', target: 30, rewardCoins: 50_000 },
  { id: 'family_mic_days', metric: 'micDays', target: 10, rewardCoins: 100_000 },
  { id: 'family_mic_minutes', metric: 'micMinutes', target: 1_200, rewardCoins: 150_000 },
  { id: 'family_gifts', metric: 'gifted', target: 2_500_000, rewardCoins: 200_000 },
] as const;

interface Month {
  start: number;
  /** Chat minutes from before the world began. Later ones are counted from the chat's messages. */
  chat: number;
  micDays: Set<string>;
  micMinutes: number;
  gifted: number;
  claimed: Set<string>;
}

const months = worldState(() => new Map<string, Month>());

/** In the first month, members of the demo world begin with some progress. */
function monthOf(world: World, person: Person): Month {
  const start = monthStart(world.now());
  const known = months(world).get(person.id);
  if (known?.start === start) return known;
  const isOld = person.createdAt < start && start < world.beganAt;
  const month: Month = {
    start,
    chat: isOld ? 21 : 0,
    // The days lie in the month before, so that every day of this month can still be added.
    micDays: new Set(
      isOld ? Array.from({ length: 10 }, (_, day) => dateKey(start - (day + 1) * DAY_MS)) : [],
    ),
    micMinutes: isOld ? 740 : 0,
    gifted: isOld ? 860_000 : 0,
    claimed: new Set(),
  };
  months(world).set(person.id, month);
  return month;
}

onMicTime((world, person, minutes) => {
  const month = monthOf(world, person);
  month.micMinutes += minutes;
  month.micDays.add(dateKey(world.now()));
  const family = familyOf(world, person.id);
  if (family) addXp(world, family, minutes);
});
onMoneyMoved((world, userId, _, type) => {
  const family = type === 'daily_login' && familyOf(world, userId);
  if (family) addXp(world, family, XP_OF_A_CHECK_IN);
});
onRoom('gifted', (world, _room, { sender, coins, superCoins }) => {
  if (!superCoins) monthOf(world, sender).gifted += coins;
});

/** The number of different minutes in which the person wrote something. */
function chatMinutes(world: World, family: Family, { id }: Person, since: number): number {
  const own = familyChat(world, family).messages.filter(({ senderId, at }) => senderId === id && at >= since);
  return new Set(own.map(({ at }) => Math.floor(at / MINUTE_MS))).size;
}

export function questsOf(world: World, person: Person): FamilyQuests {
  const family = familyOf(world, person.id);
  if (!family) throw refuse(403, 'NOT_IN_CLAN', 'You do not belong to a family.');
  countMicTime(world, person.id);
  const month = monthOf(world, person);
  const reached = {
    chat: month.chat + chatMinutes(world, family, person, month.start),
    micDays: month.micDays.size,
    micMinutes: month.micMinutes,
    gifted: month.gifted,
  };
  const quests = QUESTS.map((quest) => {
    const progress = Math.min(quest.target, reached[quest.metric]);
    return {
      ...quest,
      progress,
      completed: progress >= quest.target,
      claimed: month.claimed.has(quest.id),
    };
  });
  const sum = (list: { rewardCoins: number }[]) =>
    list.reduce((all, { rewardCoins }) => all + rewardCoins, 0);
  return {
    quests,
    totalReward: sum(quests),
    earnedThisMonth: sum(quests.filter(({ claimed }) => claimed)),
    monthEndIso: iso(monthEnd(month.start)),
  };
}

export function claimQuest(world: World, person: Person, id: string): number {
  const quest = questsOf(world, person).quests.find((one) => one.id === id);
  if (!quest) throw refuse(404, 'NOT_FOUND', 'There is no such quest.');
  if (!quest.completed) throw refuse(409, 'NOT_COMPLETED', 'This quest is not finished yet.');
  if (quest.claimed) throw refuse(409, 'ALREADY_CLAIMED', 'This quest was paid already this month.');
  monthOf(world, person).claimed.add(id);
  pay(world, person.id, 'goldCoins', quest.rewardCoins, 'quest');
  return quest.rewardCoins;
}
