/*
 * Checks the small rules behind the room quests by giving them literal input and comparing what
 * they return, with no screen or server involved. They cover the daily lamp and task icons, the
 * order and totals of the newbie tasks, the weekly countdown and the next bounty tier. Two tests
 * share one list of newbie tasks, so sorting it in place would show up as a failure.
 */
import type { DerizedTask } from '@/features/rooms/api';
import type { DailyRoomTask } from '@/shared/wire/room-tasks';
import { getCountdownToSundayIST } from './bounty/countdown';
import { nextTierOf } from './bounty/progress';
import { lampOf } from './daily/lamp';
import { taskIconFor } from './daily/task-icon';
import { figuresOf, inOrder } from './newbie/board';

const done = { completed: true, claimed: false } as DailyRoomTask;

// Counts come from the tasks unless the answer carries its own: one done task alone gives 1 of 1,
// but 3 of 13 once the server says so. In the third row the only task is done, yet nothing can be
// claimed, because `isClaimed` is set.
it.each([
  ['can be opened when all tasks are done', { tasks: [done, done] }, [2, 2, true, false]],
  [
    'uses the values of the server if there are any',
    { tasks: [done], derizedLamp: { completedCount: 3, totalTasks: 13, canClaim: false } },
    [3, 13, false, false],
  ],
  [
    'shows that it was opened already',
    { tasks: [done], derizedLamp: { isClaimed: true } },
    [1, 1, false, true],
  ],
  ['cannot be opened on a day without tasks', { tasks: [] }, [0, 0, false, false]],
  ['has the usual number of tasks until the server has answered', undefined, [0, 13, false, false]],
])('the lamp: %s', (_, answer, [completed, total, canClaim, isClaimed]) => {
  expect(lampOf(answer as never)).toEqual({ completed, total, canClaim, isClaimed });
});

it.each([
  ['mic_gifts', 'paidGifts', 'mic'],
  ['day_2', 'follows', 'person-add'],
  ['room_photo', undefined, 'image'],
  ['visit', 'roomVisits', 'sparkles'],
])('the icon of %s with the metric %s is %s', (id, metric, icon) => {
  expect(taskIconFor({ id, metric })).toBe(icon);
});

/**
 * A claimed task counts as completed too, which is why the sums below find two completed tasks and
 * not one.
 */
const newbieTask = (state: 'open' | 'completed' | 'claimed', target: number) =>
  ({
    id: `${state} ${target}`,
    target,
    completed: state !== 'open',
    claimed: state === 'claimed',
  }) as DerizedTask;
const newbieTasks = [
  newbieTask('claimed', 1),
  newbieTask('open', 10),
  newbieTask('completed', 5),
  newbieTask('open', 3),
];

it('sorts unclaimed rewards first and claimed ones last, without changing the given list', () => {
  const ids = inOrder(newbieTasks).map(({ id }) => id);
  expect(ids).toEqual(['completed 5', 'open 3', 'open 10', 'claimed 1']);
  expect(newbieTasks[0]!.id).toBe('claimed 1');
});

// One claimed and one completed task out of four make 50 percent. The claimed task names no
// reward, so `claimedGold` stays 0.
it('sums up the newbie tasks, and shows the usual total if the server names no rewards', () => {
  const board = { roomId: 'r', tasks: newbieTasks, allCompleted: false, isOwner: true };
  expect(figuresOf(board)).toMatchObject({
    completed: 2,
    total: 4,
    percent: 50,
    totalGold: 200_000,
    claimedGold: 0,
  });
  expect(figuresOf()).toMatchObject({ completed: 0, total: 15, totalGold: 200_000, isAllDone: false });
});

// The week ends with the last millisecond of Sunday in India. From Saturday's last millisecond
// that is exactly one day, hence "1d 0h 0m"; below one day, seconds take the place of the days.
it.each([
  ['2026-01-07T12:00:00.000', '4d 11h 59m left'],
  ['2026-01-10T23:59:59.999', '1d 0h 0m left'],
  ['2026-01-11T00:00:00.000', '23h 59m 59s left'],
  ['2026-01-11T23:59:59.500', '0h 0m 0s left'],
  ['2026-01-12T00:00:00.000', '6d 23h 59m left'],
])('at %s in India, the countdown of the week shows "%s"', (time, left) => {
  // The explicit offset fixes the moment, so the result doesn't depend on the time zone of the
  // machine.
  expect(getCountdownToSundayIST(Date.parse(`${time}+05:30`))).toBe(left);
});

it('has a next tier for every room that is not at the last one', () => {
  expect(nextTierOf({})).toMatchObject({ level: 1, ownerCoinReward: 114_000 });
  expect(nextTierOf({ achievedLevel: 18 })).toMatchObject({ level: 19, ownerCoinReward: 51_300_000 });
  expect(nextTierOf({ achievedLevel: 20, nextTier: null })).toBeNull();
});
