// Simulated partners for people who are searching for an opponent or a blind date.
import { refuse } from '../http/refusal';
import {
  acceptDate,
  agreeToReveal,
  type BlindDate,
  endDate,
  mayMeet,
  offerDate,
  partnerOf,
  sayOnDate,
} from '../world/blind-dates';
import { acceptOffer, declineOffer, type GameOffer, offerMatch } from '../world/game-offers';
import { areApart } from '../world/people';
import { realPeople } from '../world/real-people';
import type { Person } from '../world/records';
import { enterRoom } from '../world/rooms';
import { type Search, searchOf } from '../world/searches';
import { fillTable } from '../world/table-guests';
import { activeTableOf, leaveTable, startTable, tableById } from '../world/table-matches';
import type { World } from '../world/world';
import { areGuestsOn } from './index';

export type Mood = 'accepts' | 'declines' | 'silent';

/** The time until a partner is found. */
const COMES_MS: [number, number] = [4_000, 7_500];
/** The time until the partner accepts or declines. */
const ANSWERS_MS = 2_400;
/** How often a partner checks whether the other one is there. */
const LOOKS_MS = 2_000;
/** How long the partner waits for the other player. */
const PATIENCE_MS = 90_000;

const OPENING = [
  'Hiii mystery person 👋',
  'My mic is shy tonight, but I hear you 🙈',
  'Chai or coffee? Answer wisely ☕',
  'Okay, your turn: best song for a long drive?',
];
const REPLIES = [
  'Haha, did not expect that 😄',
  'Same here! Now I am curious about you',
  'Achha? Tell me more',
  'You sound like fun ✨',
  'Now I really want to see who you are 👀',
];

/** A simulated person who could be matched with this search. */
function someone(world: World, search: Search): Person {
  const real = realPeople(world);
  const { user } = search;
  const isFree = (person: Person) =>
    !real.has(person.id) &&
    !person.isAnonymous &&
    !person.banned &&
    person.id !== user.id &&
    !areApart(person, user) &&
    !activeTableOf(world, person.id) &&
    mayMeet(world, user, person);
  const found = world
    .random(`partner:${search.ticketId}`)
    .shuffled([...world.people.values()].filter(isFree));
  if (!found[0]) throw refuse(404, 'NOT_FOUND', 'Nobody is free.');
  return found[0];
}

/** Matches a searching user with a simulated person. */
export function sendPartner(world: World, userId: string, mood: Mood = 'accepts'): { partnerId: string } {
  const search = searchOf(world, userId);
  if (!search) throw refuse(404, 'NOT_FOUND', 'This user looks for nobody.');
  const partner = someone(world, search);
  if (search.kind === 'game')
    playWith(world, offerMatch(world, search, [partner, search.user]), partner, mood);
  else meet(world, offerDate(world, [partner, search.user]), partner, mood);
  return { partnerId: partner.id };
}

/** Sends a simulated partner after a while, if the guests are switched on. */
export function expectPartner(world: World, userId: string): void {
  const search = searchOf(world, userId);
  if (!search || !areGuestsOn(world)) return;
  const { int } = world.random(`wait:${search.ticketId}`);
  world.clock.after(int(...COMES_MS), () => {
    if (searchOf(world, userId) === search) sendPartner(world, userId);
  });
}

function playWith(world: World, offer: GameOffer, partner: Person, mood: Mood): void {
  if (mood === 'silent') return;
  world.clock.after(ANSWERS_MS, () => {
    if (mood === 'declines') declineOffer(world, offer.id, partner);
    else acceptOffer(world, offer.id, partner);
  });
  const until = world.now() + PATIENCE_MS;
  const stop = world.clock.every(LOOKS_MS, () => {
    if (world.now() > until) stop();
    if (!offer.table) return;
    stop();
    hostTable(world, offer, partner);
  });
}

/** Enters the room, and starts the game when the other player sits. */
function hostTable(world: World, { game, table }: GameOffer, host: Person): void {
  const room = world.rooms.get(table!.roomId);
  if (room) enterRoom(world, room, host);
  if (activeTableOf(world, host.id)?.id !== table!.tableMatchId) return;
  const until = world.now() + PATIENCE_MS;
  const stop = world.clock.every(LOOKS_MS, () => {
    const match = activeTableOf(world, host.id);
    if (match?.status !== 'waiting') return stop();
    if (match.players.length < 2) {
      if (world.now() > until) leaveTable(world, match, host.id);
      return;
    }
    stop();
    // Some games need more than two players.
    fillTable(world, match);
    startTable(world, tableById(world, match.id, game), host);
  });
}

function meet(world: World, date: BlindDate, partner: Person, mood: Mood): void {
  if (mood === 'silent') return;
  world.clock.after(ANSWERS_MS, () => {
    if (date.state !== 'offered') return;
    if (mood === 'declines') endDate(world, date);
    else acceptDate(world, date, partner);
  });
  const other = partnerOf(date, partner.id);
  const lines = [...OPENING];
  const stop = world.clock.every(LOOKS_MS * 3, () => {
    if (date.state === 'ended') return stop();
    const line = date.state === 'running' && lines.shift();
    if (line) sayOnDate(world, date, partner, line);
    if (date.agreedToReveal.has(other.id)) agreeToReveal(world, date, partner);
  });
}

/** Lets the simulated partner of a date answer. */
export function answerOnDate(world: World, date: BlindDate, speaker: Person): void {
  const partner = partnerOf(date, speaker.id);
  if (realPeople(world).has(partner.id)) return;
  const reply = world.random(`reply:${date.id}:${world.now()}`).pick(REPLIES);
  world.clock.after(LOOKS_MS, () => {
    if (date.state === 'running') sayOnDate(world, date, partner, reply);
  });
}
