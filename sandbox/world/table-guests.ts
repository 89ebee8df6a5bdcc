// Simulated people who sit down with real ones.
import { realPeople } from './real-people';
import type { Person } from './records';
import {
  activeTableOf,
  cancelTable,
  createTable,
  isApartFromHost,
  isClosedTo,
  joinTable,
  openTablesIn,
  rulesOf,
  startTable,
  type Table,
} from './table-matches';
import { walletOf } from './wallets';
import type { World } from './world';

/** So many sit down by themselves; the other seats stay free for friends. */
const enough = (table: Table): number =>
  Math.min(table.maxPlayers, Math.max(rulesOf(table).seats[0], Math.ceil(table.maxPlayers / 2) + 1));

const canPay = (world: World, { buyIn }: Table, { id }: Person): boolean =>
  walletOf(world, id).goldCoins >= buyIn;

function isWanted(world: World, table: Table, guest: Person): boolean {
  const { guests } = rulesOf(table);
  const isApart = isApartFromHost(world, table, guest);
  if (!guests || isApart || table.players.some(({ userId }) => userId === guest.id)) return false;
  if (table.invited.has(guest.id)) return table.players.length < table.maxPlayers;
  return guests === 'welcome' && !isClosedTo(table, guest.id) && table.players.length < enough(table);
}

/** Simulated people take all free seats at once, for who steers the sandbox. */
export function fillTable(world: World, table: Table): void {
  const real = realPeople(world);
  for (const person of world.people.values()) {
    if (table.players.length >= table.maxPlayers) return;
    if (real.has(person.id) || activeTableOf(world, person.id) || !canPay(world, table, person)) continue;
    if (isApartFromHost(world, table, person)) continue;
    table.invited.add(person.id);
    joinTable(world, table, person);
  }
}

/** One of them takes a free seat in the room, if anybody waits for company. */
export function seatGuest(world: World, roomId: string, guests: Person[]): void {
  for (const table of openTablesIn(world, roomId)) {
    const guest =
      table.status === 'waiting' &&
      guests.find((person) => isWanted(world, table, person) && canPay(world, table, person));
    if (!guest) continue;
    joinTable(world, table, guest);
    return;
  }
}

/** So long a seat stays free for whoever looks in. */
const FREE_SEAT_MS = 40_000;

/** The seats of the tables that simulated people open. */
const SEATS: Record<string, number> = {
  ludo: 4,
  carrom: 2,
  viru: 4,
  pool: 2,
  'teen-patti': 5,
  'who-is-the-spy': 6,
  draw: 6,
};

export const TABLE_GAMES = Object.keys(SEATS);

/** They sit down to a match with one free seat, which anybody can take, and begin without them in the end. */
export function openGuestTable(world: World, roomId: string, gameType: string, guests: Person[]): void {
  const maxPlayers = SEATS[gameType] ?? 2;
  const free = guests.filter(({ id }) => !activeTableOf(world, id));
  const [host, ...others] = free.slice(0, maxPlayers - 1);
  if (!host) return;
  const table = createTable(world, host, {
    gameType,
    roomId,
    buyIn: 0,
    maxPlayers,
    payoutMode: 'winner_takes_all',
    gameMode: gameType === 'ludo' ? 'quick' : 'classic',
    isInviteOnly: false,
  });
  for (const guest of others) joinTable(world, table, guest);
  world.clock.after(FREE_SEAT_MS, () => {
    if (table.status !== 'waiting') return;
    const late = free.find(({ id }) => !activeTableOf(world, id));
    if (late && table.players.length < rulesOf(table).seats[0]) joinTable(world, table, late);
    if (table.players.length < rulesOf(table).seats[0]) cancelTable(world, table);
    else startTable(world, table, host);
  });
}
