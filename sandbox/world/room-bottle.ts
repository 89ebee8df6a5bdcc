// Spin the bottle: one user spins, another chooses truth or dare and answers on the
// microphone, and the others clap.
import { randomUUID } from 'node:crypto';
import type { BottleState } from '@/shared/wire/room-activity';
import { refuse } from '../http/refusal';
import type { Person, Room } from './records';
import { onRoom } from './room-happenings';
import { rolesOf } from './room-roles';
import { SUPER_SEAT, seatedIds, seatOf } from './room-seats';
import { pay, tellBalance } from './wallets';
import { type World, worldState } from './world';

const SPIN_MS = 5_000;
const CHOICE_MS = 7_000;
const ANSWER_MS = 60_000;
const SHORTEST_ANSWER_MS = 5_000;
/** Time for applause. */
const REACTION_MS = 6_000;
/** The client has texts for the prompts t1 to t12 and d1 to d12. */
const PROMPTS = 12;
const GOLD_PER_CLAP = 10;
/** The gold for an answer without any applause. */
const ANSWER_REWARD = 50;

interface Turn {
  claps: Set<string>;
  cancelTimer(): void;
}

const turns = worldState(() => new Map<string, Turn>());

export const bottleOf = (room: Room) => room.bottle as BottleState | null;

function setState(room: Room, change: Partial<BottleState>): BottleState {
  const next = { ...(bottleOf(room) as BottleState), ...change };
  room.bottle = { ...next };
  return next;
}

function wait(world: World, room: Room, ms: number, then: () => void) {
  const turn = turns(world).get(room.id);
  turn?.cancelTimer();
  const cancelTimer = world.clock.after(ms, then);
  turns(world).set(room.id, { claps: turn?.claps ?? new Set(), cancelTimer });
}

function endTurn(world: World, room: Room) {
  turns(world).get(room.id)?.cancelTimer();
  turns(world).delete(room.id);
}

export function startBottle(world: World, room: Room, spinnerUserId: string) {
  // The previous spinner may have left during a turn.
  endTurn(world, room);
  room.bottle = {
    active: true,
    spinnerUserId,
    phase: 'idle',
    roundId: null,
    targetUserId: null,
    targetSeatIndex: null,
    targetAngle: null,
    promptType: null,
    promptId: null,
    deadlineMs: null,
    minDoneTimeMs: null,
    lastSettled: null,
  } satisfies BottleState;
  world.broadcast(room.id, 'ROOM_BOTTLE_STARTED', { spinnerUserId });
}

export function stopBottle(world: World, room: Room) {
  if (!room.bottle) return;
  endTurn(world, room);
  room.bottle = null;
  world.broadcast(room.id, 'ROOM_BOTTLE_STOPPED', {});
}

/** The angle of a seat. The seats stand in a circle, the first one at the top, the super seat last. */
function angleOf(room: Room, seatIndex: number): number {
  const hasSuperSeat = room.seats.some((seat) => seat.seatIndex === SUPER_SEAT);
  const place = seatIndex === SUPER_SEAT ? room.maxSeats : seatIndex;
  return (2 * Math.PI * place) / (room.maxSeats + Number(hasSuperSeat)) - Math.PI / 2;
}

function settle(world: World, room: Room, reasonCode: string) {
  const state = bottleOf(room);
  if (!state?.roundId || !state.targetUserId || state.phase === 'settled') return;
  const clapsCount = turns(world).get(room.id)?.claps.size ?? 0;
  const rewardGold = reasonCode === 'done' ? ANSWER_REWARD + clapsCount * GOLD_PER_CLAP : 0;
  if (rewardGold) {
    pay(world, state.targetUserId, 'goldCoins', rewardGold, 'bottle_reward');
    tellBalance(world, state.targetUserId);
  }
  const { roundId, targetUserId } = state;
  const settled = { roundId, targetUserId, rewardGold, reasonCode, clapsCount, serverTimeMs: world.now() };
  turns(world).get(room.id)?.cancelTimer();
  // The next spinner must still have a seat.
  const nextSpinnerUserId = seatOf(room, targetUserId) ? targetUserId : state.spinnerUserId;
  setState(room, { phase: 'settled', spinnerUserId: nextSpinnerUserId, lastSettled: settled });
  world.broadcast(room.id, 'ROOM_BOTTLE_TURN_SETTLED', { ...settled, nextSpinnerUserId });
}

function showPrompt(world: World, room: Room, promptType: 'truth' | 'dare') {
  const state = bottleOf(room);
  if (!state || (state.phase !== 'spinning' && state.phase !== 'choosing')) return;
  const now = world.now();
  const { roundId, targetUserId } = state;
  const promptId = `${promptType[0]}${1 + Math.floor(Math.random() * PROMPTS)}`;
  const shown = {
    promptType,
    promptId,
    deadlineMs: now + ANSWER_MS,
    minDoneTimeMs: now + SHORTEST_ANSWER_MS,
  };
  setState(room, { phase: 'on_mic', ...shown });
  world.broadcast(room.id, 'ROOM_BOTTLE_PROMPT', { roundId, targetUserId, ...shown });
  wait(world, room, ANSWER_MS, () => settle(world, room, 'timeout'));
}

export function spinBottle(world: World, room: Room, user: Person) {
  const state = bottleOf(room);
  if (!state) throw refuse(409, 'BOTTLE_NOT_ACTIVE', 'Nobody has put the bottle on the table.');
  if (state.spinnerUserId !== user.id && !rolesOf(room, user).mayModerate)
    throw refuse(403, 'NOT_YOUR_TURN', 'Only the owner and admins can spin the bottle.');
  if (state.phase !== 'idle' && state.phase !== 'settled')
    throw refuse(409, 'TURN_RUNNING', 'This turn is still going on.');
  const players = seatedIds(room).filter((userId) => userId !== state.spinnerUserId);
  const targetUserId = players[Math.floor(Math.random() * players.length)];
  const targetSeatIndex = targetUserId ? seatOf(room, targetUserId)?.seatIndex : undefined;
  if (!targetUserId || targetSeatIndex === undefined)
    throw refuse(409, 'NOT_ENOUGH_PLAYERS', 'Nobody else has a seat.');
  turns(world).set(room.id, { claps: new Set(), cancelTimer() {} });
  const spun = {
    roundId: randomUUID(),
    spinnerUserId: state.spinnerUserId,
    targetUserId,
    targetSeatIndex,
    targetAngle: angleOf(room, targetSeatIndex),
    deadlineMs: world.now() + SPIN_MS + CHOICE_MS,
  };
  setState(room, { phase: 'spinning', promptType: null, promptId: null, ...spun });
  world.broadcast(room.id, 'ROOM_BOTTLE_SPUN', spun);
  wait(world, room, SPIN_MS, () => {
    setState(room, { phase: 'choosing' });
    wait(world, room, CHOICE_MS, () => showPrompt(world, room, Math.random() < 0.5 ? 'truth' : 'dare'));
  });
}

function ownTurn(room: Room, user: Person): BottleState {
  const state = bottleOf(room);
  if (state?.targetUserId !== user.id) throw refuse(403, 'NOT_YOUR_TURN', 'The bottle did not choose you.');
  return state;
}

export function choosePrompt(world: World, room: Room, user: Person, choice: unknown): void {
  ownTurn(room, user);
  if (choice !== 'truth' && choice !== 'dare') throw refuse(400, 'INVALID_INPUT', 'Choose truth or dare.');
  showPrompt(world, room, choice);
}

export function finishAnswer(world: World, room: Room, user: Person): void {
  const { minDoneTimeMs, phase } = ownTurn(room, user);
  if (phase !== 'on_mic') throw refuse(409, 'TURN_OVER', 'This turn is over.');
  if (world.now() < (minDoneTimeMs ?? 0)) throw refuse(409, 'TOO_EARLY', 'Take your turn on the mic first.');
  setState(room, { phase: 'reacting', deadlineMs: world.now() + REACTION_MS });
  wait(world, room, REACTION_MS, () => settle(world, room, 'done'));
}

/** Counts a user's applause, and returns how many people have clapped in this turn. */
export function clap(world: World, room: Room, user: Person): number {
  const state = bottleOf(room);
  const claps = turns(world).get(room.id)?.claps;
  const isOnStage = state?.phase === 'on_mic' || state?.phase === 'reacting';
  if (!claps || !isOnStage || !room.occupants.has(user.id))
    throw refuse(409, 'NOTHING_TO_CLAP', 'There is nothing to clap for.');
  if (state.targetUserId === user.id) throw refuse(403, 'SELF_TARGET', "You can't clap for yourself.");
  claps.add(user.id);
  return claps.size;
}

/** Called when a user has left their seat. Ends the turn if it was theirs: they have no microphone to answer on. */
function settleWithout(world: World, room: Room, userId: string) {
  const state = bottleOf(room);
  if (state?.targetUserId === userId) settle(world, room, state.phase === 'reacting' ? 'done' : 'left');
}

onRoom('seated', (world, room) => {
  const targetUserId = bottleOf(room)?.targetUserId;
  if (targetUserId && !seatOf(room, targetUserId)) settleWithout(world, room, targetUserId);
});

onRoom('left', (world, room, userId) => {
  const state = bottleOf(room);
  if (!state) return;
  settleWithout(world, room, userId);
  if (state.spinnerUserId === userId) {
    const next = seatedIds(room)[0];
    if (next) startBottle(world, room, next);
    else stopBottle(world, room);
  }
});
