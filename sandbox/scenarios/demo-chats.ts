// Chats of the demo world.
import { roomPicture } from '../cdn/pictures';
import { addMessage } from '../world/chat-delivery';
import { addGroup, type Chat, directChat, type MessageContent } from '../world/chats';
import { stableId } from '../world/random';
import type { Person } from '../world/records';
import { uploads } from '../world/uploads';
import type { World } from '../world/world';

/**
 * One message of a chat. Lines stand from oldest to newest, as they are added in this order and
 * unread ones are counted from the end. `3 * DAY - 4` is thus four minutes after `3 * DAY`. The
 * keys of `reactions` are usernames, their values emojis.
 */
type Line = [
  from: string,
  minutesAgo: number,
  content: string | MessageContent,
  reactions?: Record<string, string>,
];

/**
 * Turns the minutes of the lines into the milliseconds of the world's clock. `HOUR` and `DAY` need
 * this factor too.
 */
const MINUTE_MS = 60_000;
// In minutes, for `minutesAgo`.
const HOUR = 60;
const DAY = 24 * HOUR;

/**
 * `more` is spread last, so it can add fields such as `viewOnce` or replace the ones given here.
 */
const photo = (number: number, more: Partial<MessageContent> = {}): MessageContent => ({
  type: 'image',
  content: '[Photo]',
  mediaUrl: roomPicture(number),
  ...more,
});
/**
 * The end of the URL must be the name under which `addChats` stores the recording, and the
 * duration must fit the four seconds that `hummedNote` makes.
 */
const voiceNote: MessageContent = {
  type: 'voice',
  content: 'Voice Note',
  mediaUrl: '/m/uploads/demo-voice-note.wav',
  mediaDurationMs: 4000,
};
const SETLIST_TEXT =
  'Friday at nine\n\n1. Lag Ja Gale\n2. Tum Hi Ho\n3. Kesariya\n4. Iktara\n5. Antakshari, everybody!\n';
/**
 * The size is computed in bytes from the same text that `addChats` uploads, so it stays right when
 * the setlist changes. The end of the URL has to match the name of that upload.
 */
const setlistFile: MessageContent = {
  type: 'document',
  content: 'Friday setlist.txt',
  mediaName: 'Friday setlist.txt',
  mediaUrl: '/m/uploads/demo-setlist.txt',
  mediaSize: Buffer.byteLength(SETLIST_TEXT),
};
/**
 * Chats between two people who have both accepted them. `unread` gives, by username, how many
 * lines at the end that person has not read. Asha's 3 in the first chat are Ravi's last three
 * messages, so a line added at the end shifts which ones are unread.
 */
const direct: {
  between: [string, string];
  unread?: Record<string, number>;
  /** Who has pinned this chat. */
  pinned?: string;
  lines: Line[];
}[] = [
  {
    between: ['asha', 'ravi'],
    unread: { asha: 3 },
    pinned: 'asha',
    lines: [
      ['ravi', 3 * DAY, 'That ghazal last night 👏 the whole room went quiet'],
      ['asha', 3 * DAY - 4, 'Stop it, I was so nervous 🙈', { ravi: '❤️' }],
      ['ravi', 3 * DAY - 5, 'Nobody noticed. Same time on Friday?'],
      ['asha', 2 * DAY, 'Friday it is. You bring the guitar.'],
      ['ravi', 2 * DAY - 2, voiceNote, { asha: '🔥' }],
      ['asha', 2 * DAY - 9, 'Oh, you have been practising!'],
      ['asha', DAY + 30, setlistFile],
      ['ravi', DAY + 12, 'Five songs and antakshari. We will be up till two 😂', { asha: '😂' }],
      ['asha', 5 * HOUR, photo(14), { ravi: '😮' }],
      ['asha', 5 * HOUR - 1, 'The sky over Jaipur right now'],
      ['ravi', 42, 'Save me a seat tonight?'],
      ['ravi', 41, 'And look at this before anybody else does'],
      ['ravi', 40, photo(9, { viewOnce: true })],
    ],
  },
  {
    between: ['asha', 'meera'],
    unread: { meera: 1 },
    lines: [
      ['meera', 4 * DAY, 'Hi Asha! Sunset Lounge is on the front page this month 🎉', { asha: '🎉' }],
      ['asha', 4 * DAY - 15, 'What?! Thank you so much!'],
      ['meera', 4 * DAY - 16, 'You earned it. Tell me if anybody misbehaves in there.'],
      ['asha', 3 * HOUR, 'One question: can two people be admins on the same evening?'],
    ],
  },
  {
    between: ['asha', 'ananya_b'],
    unread: { asha: 1 },
    lines: [
      ['asha', 26 * HOUR, 'Didi, will you host while I am on the train?'],
      ['ananya_b', 26 * HOUR - 20, 'Of course. Go, the room is safe with me.'],
      ['ananya_b', 95, 'Arjun is telling his biryani story again. Save me.'],
    ],
  },
  {
    between: ['asha', 'gurleen'],
    lines: [
      ['gurleen', 6 * DAY, 'Parathas on Sunday, no excuses'],
      ['asha', 6 * DAY - 3, 'I will bring the pickle 😋', { gurleen: '👍' }],
    ],
  },
  {
    between: ['ravi', 'harpreet'],
    unread: { ravi: 2 },
    lines: [
      ['ravi', 8 * HOUR, 'Kal ka match dekha?'],
      ['harpreet', 8 * HOUR - 2, 'Dekha? I lost my voice!'],
      ['harpreet', 70, 'Room at seven for the next one'],
      ['harpreet', 69, 'Bring everybody 🏏'],
    ],
  },
  {
    between: ['ravi', 'meera'],
    lines: [
      ['ravi', 2 * DAY, 'Somebody is copying my profile picture. What can I do?'],
      ['meera', 2 * DAY - 30, 'Send me the name, I will look at it today.'],
      ['ravi', 2 * DAY - 31, 'You are the best 🙏'],
      ['meera', 2 * DAY - 200, 'Done. They have a new picture now.', { ravi: '❤️' }],
    ],
  },
  {
    between: ['meera', 'maria_dsouza'],
    unread: { meera: 2 },
    lines: [
      ['meera', 30 * HOUR, 'Your Konkani night was lovely.'],
      ['maria_dsouza', 3 * HOUR, 'Next one is on Saturday!'],
      ['maria_dsouza', 3 * HOUR - 1, 'Will you open it for us?'],
    ],
  },
];

/** Messages from strangers, which appear as requests. */
const requests: [to: string, lines: Line[]][] = [
  ['asha', [['dhruv_p', 55, 'Hello! I heard you in Sunset Lounge. Do you take song requests?']]],
  [
    'asha',
    [
      ['pooja_v', 9 * HOUR, 'Hi Asha, I am from Indore.'],
      ['pooja_v', 9 * HOUR - 1, 'May I join the antakshari on Friday?'],
    ],
  ],
  ['ravi', [['karthik_r', 2 * HOUR, 'Nice strings! Which guitar is that?']]],
  ['meera', [['imran_k', 4 * HOUR, 'Madam, how does one become a host?']]],
];

/**
 * The order of `members` matters: the first becomes the owner and the second the only admin. In
 * the first group these are `asha` and `ananya_b`.
 */
const groups: {
  name: string;
  description: string;
  picture: number;
  members: string[];
  unread?: Record<string, number>;
  lines: Line[];
}[] = [
  {
    name: 'Sunset Lounge Crew',
    description: 'Who sings, who hosts, who brings the chai.',
    picture: 14,
    members: ['asha', 'ananya_b', 'ravi', 'meera', 'gurleen', 'arjun.reddy', 'kavya'],
    unread: { asha: 2, ravi: 4, meera: 2 },
    lines: [
      ['asha', 2 * DAY, 'Friday at nine. Who is in?'],
      ['gurleen', 2 * DAY - 3, 'Me!', { asha: '❤️' }],
      ['kavya', 2 * DAY - 8, 'In. I will open with something in Tamil.'],
      ['asha', 90, 'Ten seats, and the super seat is for Kavya 👑', { kavya: '❤️', gurleen: '❤️', ravi: '👏' }],
      ['meera', 80, 'I will drop by at ten.'],
      ['arjun.reddy', 25, 'I have a new biryani story'],
      ['ananya_b', 24, 'Nobody gives Arjun the microphone 😂'],
    ],
  },
  {
    name: 'Cricket Adda',
    description: 'Every ball, every opinion.',
    picture: 22,
    members: ['ravi', 'harpreet', 'rohan.d', 'asha', 'imran_k', 'bilal'],
    unread: { asha: 1 },
    lines: [
      ['harpreet', 10 * HOUR, 'What. A. Finish.'],
      ['rohan.d', 10 * HOUR - 1, photo(22), { ravi: '🔥', bilal: '🔥' }],
      ['ravi', 10 * HOUR - 4, 'My neighbours now know every word I know'],
      ['asha', 9 * HOUR, 'I only came for the snacks'],
      ['bilal', 110, 'Same time next week, friends from Karachi are in too'],
    ],
  },
];

/** A voice message of four seconds that sounds like humming. */
function hummedNote(): Buffer {
  // One byte for each sample, so four seconds take 32,000 bytes.
  const rate = 8000;
  const samples = Buffer.alloc(rate * 4);
  // The phase of the tone in radians. It is summed up from sample to sample because the pitch
  // keeps changing: this way the wave goes on without jumps.
  let turn = 0;
  for (let i = 0; i < samples.length; i++) {
    const second = i / rate;
    // The pitch glides around 185 Hz, slowly by up to 40 and faster by up to 15, so it stays
    // between 130 and 240 Hz. At 185 Hz one sample adds about 0.145 radians.
    turn += (2 * Math.PI * (185 + 40 * Math.sin(second * 2.1) + 15 * Math.sin(second * 9))) / rate;
    // The loudness, from 0 to 1. The first factor swells and falls silent about 1.75 times a
    // second, like syllables. The second stays at 1 until the last third of a second and then
    // fades to nothing, so the note doesn't end with a click.
    const syllable = Math.max(0, Math.sin(second * 11)) * Math.min(1, (4 - second) * 3);
    // In 8-bit WAV, silence is 128. The tone and its two overtones add up to 71 at most, so values
    // stay between 57 and 199 and never wrap around in the byte.
    samples[i] = 128 + syllable * (42 * Math.sin(turn) + 20 * Math.sin(2 * turn) + 9 * Math.sin(3 * turn));
  }
  // The header of a WAV file. Its numbers are little-endian, and its fields have to agree with the
  // samples, or players get pitch or length wrong.
  const head = Buffer.alloc(44);
  head.write('RIFF', 0);
  // The size of all that follows this field: 36 bytes of header and 32,000 of samples make 32,036.
  head.writeUInt32LE(36 + samples.length, 4);
  head.write('WAVEfmt ', 8);
  head.writeUInt32LE(16, 16);
  // Uncompressed samples (PCM), and in the next field one channel.
  head.writeUInt16LE(1, 20);
  head.writeUInt16LE(1, 22);
  head.writeUInt32LE(rate, 24);
  // Bytes per second. It equals the rate only because a sample is one byte on one channel. With 16
  // bits or stereo, this and the next two fields would change.
  head.writeUInt32LE(rate, 28);
  head.writeUInt16LE(1, 32);
  head.writeUInt16LE(8, 34);
  head.write('data', 36);
  head.writeUInt32LE(samples.length, 40);
  return Buffer.concat([head, samples]);
}
/** The recording, made once for all worlds. */
let note: Buffer | undefined;

/**
 * Stores the two files that the messages link to, then fills the direct chats, the requests and
 * the groups. `person` has to know every username in the lists above. Times count back from the
 * world's present time, so the chats look recent whenever the world is made.
 */
export function addChats(world: World, person: (username: string) => Person): void {
  // Later worlds get the same buffer, so nobody may write into it.
  note ??= hummedNote();
  uploads(world).set('demo-voice-note.wav', { type: 'audio/wav', data: note });
  uploads(world).set('demo-setlist.txt', {
    type: 'text/plain; charset=utf-8',
    data: Buffer.from(SETLIST_TEXT),
  });

  // Adds the lines to a chat and then sets what each member has received and read. The marks are
  // counts of messages from the start of the chat, so `fill` relies on a chat that was empty
  // before.
  const fill = (chat: Chat, lines: Line[], unread: Record<string, number> = {}) => {
    for (const [from, minutesAgo, content, reactions = {}] of lines) {
      const at = world.now() - minutesAgo * MINUTE_MS;
      const given = typeof content === 'string' ? { type: 'text', content } : content;
      const message = addMessage(chat, person(from).id, given, at);
      for (const [by, emoji] of Object.entries(reactions)) message.reactions.set(person(by).id, emoji);
      // Reactions have no times of their own in the lists, so they count as given one minute after
      // the message.
      if (message.reactions.size > 0) message.reactedAt = at + MINUTE_MS;
    }
    // First everybody has received and read everything, the writers included.
    for (const id of chat.members) {
      chat.delivered.set(id, lines.length);
      chat.read.set(id, lines.length);
    }
    // Must follow the loop above, which would overwrite these marks. In the chat of Asha and Ravi,
    // 13 lines with 3 unread set her mark to 10.
    for (const [name, count] of Object.entries(unread)) chat.read.set(person(name).id, lines.length - count);
  };

  for (const { between, unread, pinned, lines } of direct) {
    const [one, other] = [person(between[0]), person(between[1])];
    const chat = directChat(world, one.id, other.id);
    // Accepted by both, so the chat is no request. The loop for `requests` leaves this out on
    // purpose.
    for (const { id } of [one, other]) chat.accepted.add(id);
    if (pinned) chat.pinnedFor.add(person(pinned).id);
    fill(chat, lines, unread);
  }

  for (const [to, lines] of requests) {
    // The sender of the first line is taken as the stranger, so one entry must not mix senders.
    const [receiver, stranger] = [person(to), person(lines[0]![0])];
    // Ends the friendship on both sides, in case the world has made the two friends. Otherwise the
    // message would not come from a stranger.
    receiver.friends.delete(stranger.id);
    stranger.friends.delete(receiver.id);
    // All lines are unread for the receiver, whose mark thus becomes 0.
    fill(directChat(world, receiver.id, stranger.id), lines, { [to]: lines.length });
  }

  // The id is derived from the name: a group keeps its id as long as it isn't renamed, and two
  // groups may not share a name. The group is dated 40 days back, before its oldest message.
  for (const { name, description, picture, members, unread, lines } of groups) {
    // Keeps the order of `members`, on which the choice of owner and admin below depends.
    const ids = members.map((username) => person(username).id);
    const chat = addGroup(world, {
      id: stableId(`demo:group:${name}`),
      name,
      description,
      avatarUrl: roomPicture(picture),
      ownerId: ids[0]!,
      admins: new Set(ids.slice(1, 2)),
      members: new Set(ids),
      createdAt: world.now() - 40 * DAY * MINUTE_MS,
      clanId: null,
    });
    fill(chat, lines, unread);
  }
}
