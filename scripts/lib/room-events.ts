// An endless series of events from a lively room, for `npm run bench` and for the test of what an event
// costs.
import type { EventEnvelope } from '../../shared/wire/event';

const kinds: ((n: number) => [type: string, payload: Record<string, unknown>])[] = [
  (n) => ['SEAT_DELTA', { seatIndex: n % 15, userId: `user-${n % 20}`, version: n, micMuted: false }],
  (n) => ['MIC_STATE', { userId: `user-${n % 20}`, isMuted: n % 3 === 0, seq: n }],
  (n) => ['ROOM_THEME_UPDATED', { themeKey: `theme-${n % 4}`, themeVersion: n }],
  (n) => ['ROOM_SUBSCRIBERS_UPDATED', { userId: `user-${n % 50}`, isSubscribed: n % 2 === 0, count: n }],
  (n) => ['ROOM_OCCUPANTS_CHANGED', { occupantCount: n % 100 }],
  (n) => ['ROOM_STATS', { level: 1 + (n % 20) }],
  () => ['CHAT_MESSAGE', { text: 'Hi' }],
  // The most frequent events have no version.
  (n) => ['SPEAKING_STATE', { userId: `user-${n % 20}`, isSpeaking: n % 2 === 0 }],
  (n) => ['SPEAKER_STATE', { userId: `user-${n % 20}`, isMuted: false }],
];

/** Returns the event with number `n`, beginning at 1. */
export function roomEvent(roomId: string, n: number): EventEnvelope {
  const [type, payload] = kinds[n % kinds.length]!(n);
  return {
    type,
    payload: { ...payload, roomId },
    roomId,
    ...(type.startsWith('SPEAK') ? {} : { version: n }),
  };
}
