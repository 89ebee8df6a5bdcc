// Simulated people who sit down with real ones.
import { realPeople } from './real-people';
import type { Person } from './records';
import {
  activeTableOf,
  createTable,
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

function isWanted(table: Table, guest: Person): boolean {
  const { guests } = rulesOf(table);
  if (!guests || table.players.some(({ userId }) => userId === guest.id)) return false;
  if (table.invited.has(guest.id)) return table.players.length < table.maxPlayers;
  return guests === 'welcome' && !table.isInviteOnly && table.players.length < enough(table);
}

/** Simulated people take all free seats at once, for who steers the sandbox. */
export function fillTable(world: World, table: Table): void {
  const real = realPeople(world);
  for (const person of world.people.values()) {
    if (table.players.length >= table.maxPlayers) return;
    if (!real.has(person.id) && !activeTableOf(world, person.id) && canPay(world, table, person))
      joinTable(world, table, person);
  }
}

/** One of them takes a free seat in the room, if anybody waits for company. */
export function seatGuest(world: World, roomId: string, guests: Person[]): void {
  for (const table of openTablesIn(world, roomId)) {
    const guest =
      table.status === 'waiting' &&
      guests.find((person) => isWanted(table, person) && canPay(world, table, person));
    if (!guest) continue;
    joinTable(world, table, guest);
    return;
  }
}

/** So long a seat stays free for whoever looks in. */
const FREE_SEAT_MS = 40_000;

/** Three of them sit down to a real match that anybody can join, and later watch. */
export function playLudo(world: World, roomId: string, guests: Person[]): void {
  const free = guests.filter(({ id }) => !activeTableOf(world, id));
  const [host, ...others] = free.slice(0, 3);
  if (!host || others.length === 0) return;
  if (openTablesIn(world, roomId).some(({ gameType }) => gameType === 'ludo')) return;
  const table = createTable(world, host, {
    gameType: 'ludo',
    roomId,
    buyIn: 0,
    maxPlayers: 4,
    payoutMode: 'winner_takes_all',
    gameMode: 'quick',
    isInviteOnly: false,
  });
  for (const guest of others) joinTable(world, table, guest);
  world.clock.after(FREE_SEAT_MS, () => {
    if (table.status === 'waiting') startTable(world, table, host);
  });
}
