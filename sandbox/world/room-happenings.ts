// What rooms tell the activities that follow them, so that entering and sitting need not know of chests and quests.
import type { Person, Room } from './records';
import type { World } from './world';

export interface Gift {
  sender: Person;
  receivers: Person[];
  /** What counts in the room of the gold spent on all receivers together. */
  coins: number;
  /** All that was spent, where more was than counts. */
  spent?: number;
  /** What of it was paid in super coins, in these. */
  superCoins?: number;
}

const GOLD_PER_SUPER_COIN = 100;

/** What families count of a gift, whatever it was paid in. */
export const worthInSuperCoins = ({ coins, superCoins }: Gift): number =>
  superCoins || coins / GOLD_PER_SUPER_COIN;

interface Happenings {
  entered: [world: World, room: Room, user: Person];
  left: [world: World, room: Room, userId: string];
  /** Somebody sat down, stood up or moved. */
  seated: [world: World, room: Room];
  gifted: [world: World, room: Room, gift: Gift];
  said: [world: World, room: Room, user: Person, text: string];
  /** Somebody was called to a seat; null is any. */
  invited: [world: World, room: Room, user: Person, seatIndex: number | null];
  /** Somebody has taken a share of a lucky pocket. */
  grabbed: [world: World, room: Room, user: Person];
  /** Somebody has played a game to its end, at a table or in a quiz. */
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
