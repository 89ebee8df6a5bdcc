// Events inside the sandbox: chests, quests and other activities listen to what happens in rooms.
import type { Person, Room } from './records';
import type { World } from './world';

export interface Gift {
  sender: Person;
  receivers: Person[];
  /** The gold that counts in the room, for all receivers together. */
  coins: number;
  /** The gold that was spent, if it is more than what counts. */
  spent?: number;
  /** The part that was paid in super coins, as a number of super coins. */
  superCoins?: number;
}

const GOLD_PER_SUPER_COIN = 100;

/** The gift's value for families, whichever coins it was paid in. */
export const worthInSuperCoins = ({ coins, superCoins }: Gift): number =>
  superCoins || coins / GOLD_PER_SUPER_COIN;

interface Happenings {
  entered: [world: World, room: Room, user: Person];
  left: [world: World, room: Room, userId: string];
  /** Somebody sat down, stood up or moved. */
  seated: [world: World, room: Room];
  gifted: [world: World, room: Room, gift: Gift];
  said: [world: World, room: Room, user: Person, text: string];
  /** Somebody was invited to a seat; null stands for any seat. */
  invited: [world: World, room: Room, user: Person, seatIndex: number | null];
  /** Somebody took a share of a lucky pocket. */
  grabbed: [world: World, room: Room, user: Person];
  /** Somebody finished a game at a table or a quiz. */
  played: [world: World, room: Room, user: Person];
}

type Listeners = { [Name in keyof Happenings]: ((...happening: Happenings[Name]) => void)[] };

const listeners: Listeners = {
  entered: [],
  left: [],
  seated: [],
  gifted: [],
  said: [],
  invited: [],
  grabbed: [],
  played: [],
};

export function onRoom<Name extends keyof Happenings>(name: Name, run: Listeners[Name][number]): void {
  (listeners[name] as unknown[]).push(run);
}

export function tell<Name extends keyof Happenings>(name: Name, ...happening: Happenings[Name]): void {
  for (const run of listeners[name]) run(...happening);
}
