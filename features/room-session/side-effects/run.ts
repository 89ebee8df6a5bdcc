// What a room event does besides changing the room.
import './rocket-board';
import { activityEffects } from './activity-effects';
import { chatEffects } from './chat-effects';
import { forwardToGames, gameEffects } from './game-effects';
import { giftEffects } from './gift-effects';
import { noticeEffects } from './notice-effects';
import { reactionEffects } from './reaction-effects';
import type { Scene } from './scene';

const handlers = new Map(
  Object.entries({
    ...chatEffects,
    ...giftEffects,
    ...reactionEffects,
    ...noticeEffects,
    ...activityEffects,
    ...gameEffects,
  }),
);

/** These say nothing without a payload. */
const NEED_PAYLOAD = ['GIFT_SENT', 'PRANK_THROWN', 'ROOM_CHAT_SYSTEM_MESSAGE', 'ROYAL_DECREE_BANNER'];

export function runSideEffects(scene: Scene): void {
  const { event, roomId } = scene;
  const { type, payload } = event;
  if (typeof type !== 'string') return;
  const isHere = !event.roomId || event.roomId === roomId;
  try {
    if (isHere && (payload || !NEED_PAYLOAD.includes(type))) handlers.get(type)?.(payload ?? {}, scene);
  } finally {
    // An event may end the visit, and still be news to a game.
    forwardToGames(event);
  }
}
