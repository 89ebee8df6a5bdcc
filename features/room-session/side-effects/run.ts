// Runs what a room event causes after it has changed the store.
import './rocket-board';
import { activityEffects } from './activity-effects';
import { chatEffects } from './chat-effects';
import { forwardToGames, gameEffects } from './game-effects';
import { giftEffects } from './gift-effects';
import { noticeEffects } from './notice-effects';
import { reactionEffects } from './reaction-effects';
import type { Scene, SideEffects } from './scene';

/** By type of event. Several tables may handle the same type. */
const handlers = new Map<string, SideEffects[string][]>();

for (const table of [chatEffects, giftEffects, reactionEffects, noticeEffects, activityEffects, gameEffects])
  for (const [type, handler] of Object.entries(table))
    handlers.set(type, [...(handlers.get(type) ?? []), handler]);

/** Events of these types are ignored if they have no payload. */
const NEED_PAYLOAD = ['GIFT_SENT', 'ROOM_CHAT_SYSTEM_MESSAGE', 'ROYAL_DECREE_BANNER'];

export function runSideEffects(scene: Scene): void {
  const { event, roomId } = scene;
  const { type, payload } = event;
  if (typeof type !== 'string') return;
  const isHere = !event.roomId || event.roomId === roomId;
  try {
    if (isHere && (payload || !NEED_PAYLOAD.includes(type)))
      for (const handle of handlers.get(type) ?? []) handle(payload ?? {}, scene);
  } finally {
    // Games get every event, even one that has removed the user from the room.
    forwardToGames(event);
  }
}
