// Long chats, an inbox with more than one page, and a chat with every kind of message.
import { TALKS } from '../guests/talk';
import { ask } from '../world/bond-requests';
import { addMessage } from '../world/chat-delivery';
import { addGroup, type Chat, directChat, type MessageContent } from '../world/chats';
import { families } from '../world/families';
import { stableId } from '../world/random';
import type { Person } from '../world/records';
import type { World } from '../world/world';

type Find = (username: string) => Person;

const MINUTE_MS = 60_000;
const DAY_MS = 86_400_000;
/** More messages than a phone stores of a chat. */
const LONG_CHAT_LENGTH = 620;
/** How many chats Parth has. */
const INBOX_LENGTH = 34;

/**
 * Sets both counters of each member to the present number of messages. Call it after the last
 * message is added, as a later one would lie beyond both counters.
 */
function markRead(chat: Chat): void {
  for (const id of chat.members) {
    chat.delivered.set(id, chat.messages.length);
    chat.read.set(id, chat.messages.length);
  }
}

/** Adds conversations between the members; the last one ends at `until`. */
function chatter(world: World, chat: Chat, people: Person[], count: number, until: number): void {
  const random = world.random(`chatter ${chat.key}`);
  const lines: [Person, string][] = [];
  // Whole talks are added until there are enough lines, so the last one may overshoot `count` and
  // is cut off below. `people` must not be empty, since the choice of a speaker divides by its
  // length.
  while (lines.length < count) {
    const cast = random.shuffled(people);
    // With fewer than three people the letters wrap around: for two, C gives 2 % 2 = 0, the same
    // person as A.
    const personOf = (letter: string) => cast['ABC'.indexOf(letter) % cast.length]!;
    for (const [speaker, text] of random.pick(TALKS).lines)
      lines.push([
        personOf(speaker),
        text.replace(/\{([ABC])\}/g, (_, letter: string) => personOf(letter).displayName),
      ]);
  }
  lines.length = count;
  // The start lies 95 minutes per message before `until`. Three messages start 285 minutes before
  // it, but their gaps can add up to 500 + 20 + 20 = 540 minutes, so the loop caps each time at
  // `until`.
  let at = until - count * 95 * MINUTE_MS;
  for (const [index, [person, content]] of lines.entries()) {
    // The first message and every seventh after it follow a pause of up to 500 minutes, the others
    // one of up to 20.
    at += (index % 7 === 0 ? 500 : 20) * MINUTE_MS * random.next();
    addMessage(chat, person.id, { type: 'text', content }, Math.min(at, until));
  }
  markRead(chat);
}

/** One message of every kind that a direct chat can contain. */
const everyKind = (people: [Person, Person]): [from: 0 | 1, MessageContent][] => [
  [0, { type: 'text', content: 'You were wonderful on stage tonight!' }],
  [
    0,
    {
      type: 'gift',
      content: 'Rose',
      giftPayload: {
        giftId: 'rose',
        giftName: 'Rose',
        quantity: 9,
        currency: 'gold',
        totalCost: 90,
        assetKey: 'gifts/icons/gift_single_red_rose',
        senderId: people[0].id,
        senderName: people[0].displayName,
        recipients: [{ userId: people[1].id, name: people[1].displayName, avatarUrl: people[1].avatarUrl }],
        lucky: null,
      },
    },
  ],
  [1, { type: 'emoji', content: '🥹' }],
  [1, { type: 'image', content: '[Photo]', mediaUrl: null, mediaExpired: true }],
  [
    0,
    {
      type: 'ring',
      content: 'A ring for you',
      ringId: 'ring_promise',
      ringName: 'Promise Ring',
      ringCost: 50_000,
    },
  ],
  [0, { type: 'cp_request', content: 'Will you be my partner?', requestStatus: 'declined' }],
  [1, { type: 'text', content: 'Ask me again after the monsoon 😄' }],
];

/**
 * People and families must be in the world already: the family chats are built from the families
 * found here, and Parth's inbox from people who seem online.
 */
export function addLongChats(world: World, find: Find): void {
  const [asha, ravi, gurleen, parth] = ['asha', 'ravi', 'gurleen', 'parth'].map(find) as [
    Person,
    Person,
    Person,
    Person,
  ];
  const now = world.now();

  const long = directChat(world, ravi.id, gurleen.id);
  for (const { id } of [ravi, gurleen]) long.accepted.add(id);
  chatter(world, long, [ravi, gurleen], LONG_CHAT_LENGTH, now - 3 * 60 * MINUTE_MS);

  const kavya = find('kavya');
  const mixed = directChat(world, ravi.id, kavya.id);
  for (const id of mixed.members) mixed.accepted.add(id);
  // Seven messages, four minutes apart, from 90 to 66 minutes ago. The 0 or 1 is the sender's
  // place in the pair given to `everyKind`, so Ravi has to come first in it.
  for (const [index, [from, content]] of everyKind([ravi, kavya]).entries()) {
    const sender = from === 0 ? ravi.id : kavya.id;
    addMessage(mixed, sender, content, now - (90 - index * 4) * MINUTE_MS);
  }
  // Comes before `markRead`, so that the counters take in anything this request may add to the
  // chat.
  ask(world, kavya, ravi.id, { kind: 'couple' }, 'The monsoon is over!');
  markRead(mixed);

  // Compares person objects, not ids, so `find` must return the very objects that `world.people`
  // holds.
  const known = new Set([asha, ravi, gurleen, parth]);
  const others = [...world.people.values()].filter((person) => !known.has(person) && person.seemsOnline);
  // The first chat ends 5 hours ago and the 34th 170 hours ago. With fewer people online, the
  // inbox is shorter.
  for (const [index, person] of others.slice(0, INBOX_LENGTH).entries()) {
    const chat = directChat(world, parth.id, person.id);
    for (const id of chat.members) chat.accepted.add(id);
    chatter(world, chat, [parth, person], 3, now - (index + 1) * 5 * 60 * MINUTE_MS);
  }

  for (const family of families(world).values()) {
    // Six members at most do the talking, the first ones in the family's own order, though the
    // whole family belongs to the chat.
    const people = [...family.members.keys()].slice(0, 6).map((id) => world.people.get(id)!);
    const chat = addGroup(world, {
      id: stableId(`demo:family-chat:${family.tag}`),
      name: family.name,
      description: family.description,
      avatarUrl: family.avatarUrl,
      ownerId: family.leaderId,
      admins: new Set(),
      members: new Set(family.members.keys()),
      createdAt: now - 60 * DAY_MS,
      clanId: family.id,
    });
    chatter(world, chat, people, 14, now - 40 * MINUTE_MS);
  }
}
