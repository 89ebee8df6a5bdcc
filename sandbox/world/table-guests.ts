// Simulated people who join the tables of real ones.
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

/** How many players must sit before simulated people stop joining. The other seats stay free for friends. */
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

/** Called by ../controls.ts: fills all free seats with simulated people. */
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

/** Lets one simulated person of the room join a table that waits for players. */
export function seatGuestAtTable(world: World, roomId: string, guests: Person[]): void {
  for (const table of openTablesIn(world, roomId)) {
    const guest =
      table.status === 'waiting' &&
      guests.find((person) => isWanted(world, table, person) && canPay(world, table, person));
    if (!guest) continue;
    joinTable(world, table, guest);
    return;
  }
}

/** How long a free seat at a simulated table is kept for real people. */
const FREE_SEAT_MS = 40_000;

/** How many seats the tables of simulated people have. */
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

/** Simulated people open a table with one free seat for anybody. If nobody takes it, they begin anyway. */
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
