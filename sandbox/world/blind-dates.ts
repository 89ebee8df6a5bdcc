// Blind dates: two strangers talk without seeing who the other is. They are revealed if both want it.
import { randomUUID } from 'node:crypto';
import type { BlindDateState, DatePartner, PastDate } from '@/shared/wire/matching';
import { refuse } from '../http/refusal';
import { shownTo } from './anonymity';
import { STAYS, whenParting } from './partings';
import { stableId } from './random';
import { realPeople } from './real-people';
import type { Person } from './records';
import { beginSearch, endSearch, partnerFor, searchOf } from './searches';
import { type World, worldState } from './world';

export interface BlindDate {
  id: string;
  people: [Person, Person];
  accepted: Set<string>;
  /** Ids of those who want both to be revealed. */
  agreedToReveal: Set<string>;
  state: 'offered' | 'running' | 'ended';
  isRevealed: boolean;
  createdAt: number;
  endsAt: number;
  /** Cancels the timer that ends the date. */
  cancelEnd: () => void;
}

const ACCEPT_MS = 12_000;
const TALK_MS = 15 * 60_000;
/** A date ends when one of the two has been offline for this long. */
const ABSENCE_MS = 30_000;
const HOUR_MS = 3_600_000;

const dates = worldState(() => new Map<string, BlindDate>());
const endedDates = worldState(() => new Map<string, BlindDate>());
/** Pairs who must never be matched again, as "user:user". */
const apart = worldState(() => new Set<string>());

/** Past dates of the demo accounts: hours ago, and whether both were revealed. */
const PAST: Record<string, [partner: string, hoursAgo: number, wasRevealed: boolean][]> = {
  asha: [
    ['arjun.reddy', 20, true],
    ['rohan.d', 43, false],
    ['yusuf', 95, true],
    ['imran_k', 170, false],
  ],
  ravi: [
    ['kavya', 9, false],
    ['ishita', 30, true],
  ],
};

const past = worldState((world) => {
  const named = new Map([...world.people.values()].map((person) => [person.username, person]));
  const seeds = Object.entries(PAST).map(([name, met]): [string | undefined, PastDate[]] => [
    named.get(name)?.id,
    met.flatMap(([username, hoursAgo, wasRevealed]) => {
      const partner = named.get(username);
      const id = stableId(`date:${name}:${username}`);
      return partner ? [entryOf(id, partner, wasRevealed, world.now() - hoursAgo * HOUR_MS)] : [];
    }),
  ]);
  return new Map(seeds.flatMap(([id, list]) => (id ? [[id, list] as const] : [])));
});

/** A person as their partner sees them after both were revealed. */
function asPartner(person: Person): DatePartner {
  const { id, displayName, avatarUrl, blueLevel } = shownTo(person);
  return {
    userId: person.isAnonymous ? undefined : id,
    name: displayName,
    avatar: avatarUrl,
    level: blueLevel,
  };
}

const entryOf = (id: string, partner: Person, wasRevealed: boolean, at: number): PastDate => ({
  id,
  createdAt: new Date(at).toISOString(),
  wasRevealed,
  partner: wasRevealed
    ? { ...asPartner(partner), isAnonymous: partner.isAnonymous }
    : { name: 'Mystery partner', isAnonymous: true },
});

export const pastDatesOf = (world: World, userId: string): PastDate[] => past(world).get(userId) ?? [];

const pairOf = (one: Person, other: Person) => [one.id, other.id].sort().join(':');

const dateOf = (world: World, userId: string): BlindDate | undefined =>
  [...dates(world).values()].find(({ people }) => people.some(({ id }) => id === userId));

export const partnerOf = ({ people }: BlindDate, userId: string): Person =>
  people.find(({ id }) => id !== userId)!;

const tell = (world: World, { id: sessionId, people }: BlindDate, type: string, fields: object = {}) => {
  for (const { id } of people) world.pushToUser(id, { type, sessionId, ...fields });
};

export function dateStateOf(world: World, userId: string): BlindDateState {
  const date = dateOf(world, userId);
  return {
    inQueue: searchOf(world, userId)?.kind === 'blind_date',
    pause: { paused: false, pausedUntil: null },
    ...(date?.state === 'running' && { sessionId: date.id }),
  };
}

export const mayMeet = (world: World, one: Person, other: Person): boolean =>
  !apart(world).has(pairOf(one, other)) && !dateOf(world, other.id);

export function searchDate(world: World, user: Person): void {
  if (dateOf(world, user.id))
    throw refuse(409, 'ALREADY_IN_SESSION', 'You are already in an active Blind Date.');
  const search = beginSearch(world, user, { kind: 'blind_date' });
  const partner = partnerFor(world, search, (other) => mayMeet(world, user, other));
  if (partner) offerDate(world, [partner.user, user]);
}

export function offerDate(world: World, people: [Person, Person]): BlindDate {
  const now = world.now();
  const date: BlindDate = {
    id: randomUUID(),
    people,
    accepted: new Set(),
    agreedToReveal: new Set(),
    state: 'offered',
    isRevealed: false,
    createdAt: now,
    endsAt: now,
    cancelEnd: () => {},
  };
  for (const { id } of people) endSearch(world, id);
  dates(world).set(date.id, date);
  endAfter(world, date, ACCEPT_MS);
  tell(world, date, 'BLIND_DATE_MATCHED', { acceptUntil: now + ACCEPT_MS });
  return date;
}

function endAfter(world: World, date: BlindDate, ms: number): void {
  date.cancelEnd();
  date.endsAt = world.now() + ms;
  date.cancelEnd = world.clock.after(ms, () => endDate(world, date));
}

/** The date with this id, if the user takes part in it; else throws. Ended dates can still be reported. */
export function dateFor(world: World, id: string, user: Person, mayBeOver = false): BlindDate {
  const date = dates(world).get(id) ?? (mayBeOver ? endedDates(world).get(id) : undefined);
  if (!date?.people.includes(user)) throw refuse(404, 'SESSION_NOT_FOUND', 'This date is over.');
  return date;
}

export function runningDate(world: World, id: string, user: Person): BlindDate {
  const date = dateFor(world, id, user);
  if (date.state !== 'running') throw refuse(409, 'INVALID_STATE', 'This date has not begun.');
  return date;
}

export function acceptDate(world: World, date: BlindDate, user: Person): boolean {
  date.accepted.add(user.id);
  if (date.state === 'offered' && date.accepted.size === 2) {
    date.state = 'running';
    endAfter(world, date, TALK_MS);
    watchAbsence(world, date);
    tell(world, date, 'BLIND_DATE_STARTED');
  }
  return date.state === 'running';
}

/** Ends the date if a phone is switched off, because that sends no message. */
function watchAbsence(world: World, date: BlindDate): void {
  const isAway = ({ id }: Person) => realPeople(world).has(id) && world.connections.ofUser(id).length === 0;
  let away: Person[] = [];
  const stop = world.clock.every(ABSENCE_MS, () => {
    if (date.state === 'ended') return stop();
    if (away.some(isAway)) return endDate(world, date);
    away = date.people.filter(isAway);
  });
}

/** Notes that the user wants both to be revealed ("pass" in the endpoint's address). Returns true once both want it. */
export function agreeToReveal(world: World, date: BlindDate, user: Person): boolean {
  date.agreedToReveal.add(user.id);
  if (!date.isRevealed && date.agreedToReveal.size === 2) {
    date.isRevealed = true;
    endAfter(world, date, TALK_MS);
    for (const { id } of date.people)
      world.pushToUser(id, {
        type: 'BLIND_DATE_REVEALED',
        sessionId: date.id,
        partner: asPartner(partnerOf(date, id)),
      });
  }
  return date.isRevealed;
}

export const partnerSeenBy = (date: BlindDate, userId: string): DatePartner =>
  asPartner(partnerOf(date, userId));

function leaveDate(world: World, person: Person): void {
  const date = dateOf(world, person.id);
  if (date) endDate(world, date);
}

/** Ends a date. The user who left it is told, too, because another phone may still show it. */
export function endDate(world: World, date: BlindDate): void {
  if (!dates(world).delete(date.id)) return;
  endedDates(world).set(date.id, date);
  const hasMet = date.state === 'running';
  date.state = 'ended';
  date.cancelEnd();
  if (hasMet)
    for (const { id } of date.people) {
      const entry = entryOf(date.id, partnerOf(date, id), date.isRevealed, date.createdAt);
      past(world).set(id, [entry, ...pastDatesOf(world, id)]);
    }
  tell(world, date, 'BLIND_DATE_ENDED');
}

whenParting('a blind date', {
  // Ends the date only if both were revealed. Otherwise its sudden end would tell the user who the stranger is.
  blocked(world, by, other) {
    const date = dateOf(world, by.id);
    if (date?.isRevealed && date.people.includes(other)) endDate(world, date);
  },
  putOut: STAYS,
  banned: leaveDate,
  deleted: leaveDate,
  ended: STAYS,
});

export function reportDate(world: World, date: BlindDate): void {
  apart(world).add(pairOf(...date.people));
  endDate(world, date);
}

export const sayOnDate = (world: World, { id, people }: BlindDate, speaker: Person, text: string): void => {
  const listener = people.find((person) => person !== speaker)!;
  world.pushToUser(listener.id, { type: 'BLIND_DATE_CHAT', sessionId: id, text });
};
