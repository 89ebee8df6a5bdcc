// What simulated guests do by themselves, each habit at its own pace.
import { manifest } from '../rest/assets';
import { GIFTS } from '../world/gift-catalogue';
import { celebrate } from '../world/gifts';
import { roomOf } from '../world/people';
import { realPeople } from '../world/real-people';
import type { Person, Room } from '../world/records';
import { bottleOf, clap, finishAnswer } from '../world/room-bottle';
import { say } from '../world/room-chat';
import { react, tryLuck } from '../world/room-emojis';
import { countGift } from '../world/room-gifts';
import { match, pkOf } from '../world/room-pk';
import { dropPocket, grabPocket, hasShare } from '../world/room-pockets';
import { isSilenced, seatOf, sit, stand } from '../world/room-seats';
import { tablesOf } from '../world/room-tables';
import { enterRoom, exitRoom } from '../world/rooms';
import { openGuestTable, seatGuestAtTable, TABLE_GAMES } from '../world/table-guests';
import { inviteToTable } from '../world/table-invitations';
import { activeTableOf, openTablesIn } from '../world/table-matches';
import { guessTrivia } from '../world/trivia';
import type { World } from '../world/world';
import { firstName, freeSeats, guestsOf, type Scene, seatedGuestsOf, unseatedGuestsOf } from './scene';
import { TALKS } from './talk';

interface Habit {
  name: string;
  /** Seconds until the next time, at least and at most. */
  every: [number, number];
  run(scene: Scene): void;
}

/** Seats that stay free for real people. */
const SEATS_KEPT_FREE = 2;
/** Shares of a lucky pocket that guests leave to real people. */
const SHARES_LEFT = 2;
const TALKS_REMEMBERED = 30;
const REACTIONS = ['basic', 'love'];
const LUCKY_GAMES = ['dice', 'coin', 'rps', 'hotcold'];
const POCKET_COINS = [10_000, 20_000, 50_000];
const POCKET_SHARES = 10;
/** How many guests play the quiz. */
const QUIZ_FANS = 5;
const GIFT_PRICES = [10, 50, 99, 199, 520];
/** Cheap gifts that guests can send again and again. */
const SMALL_GIFTS = GIFTS.filter(
  ({ category, coinCost }) => category === 'basic' && coinCost > 0 && coinCost < 1_000,
);

function setMicrophone({ world, room }: Scene, person: Person, isMuted: boolean) {
  const seat = seatOf(room, person.id);
  if (!seat || seat.micMuted === isMuted) return;
  seat.micMuted = isMuted;
  world.broadcast(room.id, 'MIC_STATE', { userId: person.id, isMuted });
}

export function showSpeaking(world: World, room: Room, userId: string, isSpeaking: boolean): void {
  world.broadcast(room.id, 'SPEAKING_STATE', { userId, isSpeaking }, { numbered: false });
}

function beginTalk(scene: Scene) {
  const { room, random, recentTalks } = scene;
  const people = random.shuffled(guestsOf(scene));
  const [a, b, c] = people;
  if (!a || !b || !c) return;
  const fitting = TALKS.filter(
    (talk) => !recentTalks.includes(talk) && (!talk.tags || talk.tags.some((tag) => room.tags.includes(tag))),
  );
  const special = fitting.filter(({ tags }) => tags);
  const talk = random.pick(special.length > 0 && random.next() < 0.5 ? special : fitting);
  scene.recentTalks = [talk, ...recentTalks].slice(0, TALKS_REMEMBERED);
  scene.talk = { cast: { A: a, B: b, C: c }, lines: talk.lines, next: 0 };
}

function continueTalk(scene: Scene) {
  const { world, room } = scene;
  if (!scene.talk) return beginTalk(scene);
  const { cast, lines, next } = scene.talk;
  const [part, words] = lines[next] ?? ['A', ''];
  const speaker = cast[part];
  scene.talk = next + 1 < lines.length ? { cast, lines, next: next + 1 } : null;
  // The talk ends if its next speaker has left.
  if (!speaker || !room.occupants.has(speaker.id)) scene.talk = null;
  else
    say(
      world,
      room,
      speaker,
      words.replace(/\{([ABC])\}/g, (_, name) => firstName(cast[name]!)),
    );
}

export const HABITS: Habit[] = [
  { name: 'talk', every: [3.5, 8], run: continueTalk },

  {
    name: 'voice',
    every: [2, 5],
    run(scene) {
      const { world, room, random } = scene;
      if (scene.speakerId) showSpeaking(world, room, scene.speakerId, false);
      scene.speakerId = null;
      const able = seatedGuestsOf(scene).filter((person) => {
        const seat = seatOf(room, person.id);
        return seat && !seat.micMuted && !isSilenced(world, seat);
      });
      if (able.length === 0 || random.next() < 0.25) return;
      const speaker = random.pick(able);
      scene.speakerId = speaker.id;
      showSpeaking(world, room, speaker.id, true);
      // Sometimes another guest joins in for a moment.
      const other = able.find((person) => person !== speaker);
      if (!other || random.next() > 0.2) return;
      showSpeaking(world, room, other.id, true);
      world.clock.after(1_400, () => showSpeaking(world, room, other.id, false));
    },
  },

  {
    name: 'microphone',
    every: [18, 45],
    run(scene) {
      const seated = seatedGuestsOf(scene);
      if (seated.length === 0) return;
      const person = scene.random.pick(seated);
      const seat = seatOf(scene.room, person.id);
      if (seat) setMicrophone(scene, person, !seat.micMuted);
    },
  },

  {
    name: 'emoji',
    every: [9, 24],
    run(scene) {
      const { world, room, random } = scene;
      const seated = seatedGuestsOf(scene);
      if (seated.length === 0) return;
      const person = random.pick(seated);
      const known = Object.keys(manifest().assets).filter((key) => {
        const [family, tab = ''] = key.split('/');
        return family === 'emojis' && REACTIONS.includes(tab);
      });
      if (known.length === 0 || random.next() < 0.15) tryLuck(world, room, person, random.pick(LUCKY_GAMES));
      else react(world, room, person, random.pick(known));
    },
  },

  {
    name: 'seat',
    every: [20, 50],
    run(scene) {
      const { world, room, random } = scene;
      const free = freeSeats(room);
      const unseated = unseatedGuestsOf(scene);
      const seated = seatedGuestsOf(scene).filter((person) => person.id !== room.ownerId);
      const isFull = free.length <= SEATS_KEPT_FREE;
      if (!isFull && unseated.length > 0 && random.next() < 0.65)
        sit(world, room, random.pick(unseated), random.pick(free).seatIndex);
      else if (seated.length > 2) stand(world, room, random.pick(seated).id);
    },
  },

  {
    name: 'door',
    every: [14, 40],
    run(scene) {
      const { world, room, random, usualCrowd } = scene;
      // Guests don't leave during a game.
      const unseated = unseatedGuestsOf(scene).filter(
        (person) => person.id !== room.ownerId && !activeTableOf(world, person.id),
      );
      const isCrowded = room.occupants.size > usualCrowd;
      if (unseated.length > 3 && random.next() < (isCrowded ? 0.7 : 0.35)) {
        exitRoom(world, room, random.pick(unseated).id);
        return;
      }
      const real = realPeople(world);
      const newcomers = [...world.people.values()].filter((person) => {
        const other = roomOf(world, person.id);
        const isFree =
          !other || (other.ownerId !== person.id && world.connections.inRoom(other.id).length === 0);
        return isFree && person.onboardedAt !== null && person.email !== null && !real.has(person.id);
      });
      const person = newcomers.length > 0 ? random.pick(newcomers) : undefined;
      const isWelcome =
        person &&
        !room.occupants.has(person.id) &&
        !room.banned.has(person.id) &&
        !room.kickedUntil.has(person.id);
      if (isWelcome) enterRoom(world, room, person);
    },
  },

  {
    name: 'gift',
    every: [35, 80],
    run(scene) {
      const { world, room, random } = scene;
      const sender = random.shuffled(guestsOf(scene))[0];
      const receiver = random.shuffled(seatedGuestsOf(scene)).find((person) => person !== sender);
      if (!sender || !receiver) return;
      const quantity = random.pick([1, 1, 1, 3, 5]);
      celebrate(world, room, { sender, receivers: [receiver], gift: random.pick(SMALL_GIFTS), quantity });
    },
  },

  {
    name: 'bottle',
    every: [6, 10],
    run(scene) {
      const { world, room } = scene;
      const state = bottleOf(room);
      if (state?.phase !== 'on_mic' || (state.minDoneTimeMs ?? 0) > world.now()) return;
      const guests = guestsOf(scene);
      const target = guests.find((person) => person.id === state.targetUserId);
      for (const person of guests.slice(0, 6)) if (person !== target) clap(world, room, person);
      if (target) finishAnswer(world, room, target);
    },
  },

  {
    name: 'pocket',
    every: [2, 6],
    run(scene) {
      const { world, room, random } = scene;
      const pocket = room.luckyPockets.find(({ remainingShares }) => remainingShares > SHARES_LEFT);
      const late = guestsOf(scene).filter((person) => pocket && !hasShare(pocket, person));
      if (pocket && late.length > 0) grabPocket(world, room, random.pick(late), pocket.pocketId);
    },
  },

  {
    name: 'table',
    every: [7, 12],
    run(scene) {
      const { world, room, random } = scene;
      const real = realPeople(world);
      const guestTable = tablesOf(world, room).find(({ players = [] }) =>
        players.every(({ userId }) => !real.has(userId)),
      );
      if (!guestTable)
        openGuestTable(world, room.id, random.pick(TABLE_GAMES), random.shuffled(guestsOf(scene)));
    },
  },

  {
    name: 'company',
    every: [2.5, 6],
    run(scene) {
      const { world, room, random } = scene;
      seatGuestAtTable(world, room.id, random.shuffled(guestsOf(scene)));
    },
  },

  {
    name: 'invitation',
    every: [90, 240],
    run({ world, room, random }) {
      const table = openTablesIn(world, room.id).find(({ status }) => status === 'waiting');
      const host = table && world.people.get(table.hostUserId);
      const free = [...realPeople(world)].filter((id) => room.occupants.has(id) && !activeTableOf(world, id));
      if (host && free.length > 0) inviteToTable(world, table, host, random.pick(free));
    },
  },

  {
    name: 'generosity',
    every: [150, 400],
    run(scene) {
      const { world, room, random } = scene;
      const giver = random.shuffled(guestsOf(scene))[0];
      if (giver && room.luckyPockets.length === 0)
        dropPocket(world, room, giver, random.pick(POCKET_COINS), POCKET_SHARES);
    },
  },

  {
    name: 'quiz',
    every: [1, 4],
    run: (scene) =>
      guessTrivia(scene.world, scene.room, guestsOf(scene).slice(0, QUIZ_FANS), scene.random.next() < 0.6),
  },

  {
    name: 'battle',
    every: [5, 9],
    run({ world, room, random }) {
      const real = realPeople(world);
      const state = pkOf(world, room);
      if (state.status === 'queued') {
        const rivals = [...world.rooms.values()].filter(
          (other) =>
            other !== room &&
            !other.isClosed &&
            !other.inPk &&
            other.popularity > 500 &&
            !real.has(other.ownerId),
        );
        if (rivals.length > 0) match(world, room, random.pick(rivals));
      }
      if (state.status !== 'battle' || state.battle.status !== 'active') return;
      const { roomA, roomB } = state.battle;
      const rival = world.rooms.get((roomA?.roomId === room.id ? roomB : roomA)?.roomId ?? '');
      const givers = [...(rival?.occupants ?? [])].filter((id) => !real.has(id));
      const [sender, receiver] = givers.map((id) => world.people.get(id));
      if (rival && sender && receiver)
        countGift(world, rival, { sender, receivers: [receiver], coins: random.pick(GIFT_PRICES) });
    },
  },
];
