// Emojis that people show on their seat, and small games of chance that look like them.
import { randomUUID } from 'node:crypto';
import { refuse } from '../http/refusal';
import { shownTo } from './anonymity';
import { partnerOf } from './bonds';
import type { Person, Room } from './records';
import type { World } from './world';

const ROLLING_DICE = ['emojis/dice/dice_roll', 'emojis/dice/dice_purple_static'];

const oneOf = <T>(...choices: T[]): T => choices[Math.floor(Math.random() * choices.length)]!;
const upTo = (most: number) => 1 + Math.floor(Math.random() * most);

interface Outcome {
  result: string | number;
  outcomeEmojiKey: string | null;
}

const GAMES: Record<string, () => Outcome> = {
  dice() {
    const result = upTo(6);
    return { result, outcomeEmojiKey: `emojis/dice/dice_${result}` };
  },
  coin() {
    const result = oneOf('heads', 'tails');
    return { result, outcomeEmojiKey: `emojis/lucky/coin_${result}` };
  },
  hotcold() {
    const result = oneOf('hot', 'cold');
    return { result, outcomeEmojiKey: `emojis/lucky/${result}` };
  },
  rps() {
    const result = oneOf('rock', 'paper', 'scissors');
    return { result, outcomeEmojiKey: `emojis/lucky/rps_${result}` };
  },
  number: () => ({ result: upTo(100), outcomeEmojiKey: null }),
};

export function react(world: World, room: Room, user: Person, emojiKey: string): void {
  if (!emojiKey.startsWith('emojis/')) return;
  if (emojiKey.startsWith('emojis/cp/') && !partnerOf(world, user.id))
    throw refuse(403, 'EMOJI_LOCKED', 'This emoji is for couples of CP level 3.');
  const face = ROLLING_DICE.includes(emojiKey) ? upTo(6) : null;
  const outcome = face && { outcomeFace: face, outcomeEmojiKey: `emojis/dice/dice_${face}` };
  const payload = { userId: user.id, userName: shownTo(user).displayName, emojiKey, ...outcome };
  world.broadcast(room.id, 'EMOJI_REACTION', payload, { numbered: false });
}

export function tryLuck(world: World, room: Room, user: Person, kind: string): void {
  const play = Object.hasOwn(GAMES, kind) ? GAMES[kind] : undefined;
  if (!play) throw refuse(404, 'NOT_FOUND', 'There is no such emoji.');
  const payload = {
    userId: user.id,
    userName: shownTo(user).displayName,
    kind,
    nonce: randomUUID(),
    ...play(),
  };
  world.broadcast(room.id, 'LUCKY_EMOJI_RESULT', payload, { numbered: false });
}
