// Describes each moderation action in one sentence. Not translated.
import { SUPER_SEAT_INDEX } from '@/features/rooms';
import { sentence } from '@/lib/sentence';
import { OWNER_SEAT_INDEX } from '@/shared/seat-rows';
import type { ModerationLogEntry } from '@/shared/wire/room-administration';

/**
 * Seat indexes start at 0 but are shown from 1, so index 3 reads 'seat 4'. The two special seats
 * are tested first, because they have names instead of numbers.
 */
function seatName(index: number): string {
  if (index === OWNER_SEAT_INDEX) return 'the owner seat';
  return index === SUPER_SEAT_INDEX ? 'the host seat' : `seat ${index + 1}`;
}

export function formatModerationLogText(entry: ModerationLogEntry): string {
  const { action, seatIndex: index, durationMinutes } = entry;
  const actor = `${entry.actorName || 'Someone'}${entry.actorRole === 'platform_staff' ? ' (staff)' : ''}`;
  const target = entry.targetName || 'a member';
  // `== null` matches null and undefined but not 0, so the first seat is still named.
  const seat = index == null ? 'a seat' : seatName(index);
  const onSeat = index == null ? '' : ` on ${seat}`;
  // A duration of 0 is left out, just like a missing one.
  const duration = durationMinutes ? ` for ${durationMinutes} min` : '';
  // Without a target name the seat itself becomes the object. Index 3 gives 'muted seat 4' instead
  // of 'muted a member on seat 4', and if the index is missing too, 'muted a seat'.
  const targetOrSeat = entry.targetName ? `${target}${onSeat}` : seat;

  // All texts are built on each call and only one is used, so each must cope with missing fields.
  // That is why they use the fallbacks above and not `entry` directly.
  const sentences: Record<string, string | undefined> = {
    seat_mute: `muted ${targetOrSeat}`,
    seat_unmute: `unmuted ${targetOrSeat}`,
    timed_mute: `muted ${target}${onSeat}${duration}`,
    chat_unban: `lifted the chat ban of ${target}`,
    staff_mute: `muted ${target}${duration}`,
    staff_unmute: `unmuted ${target}`,
    seat_lock: `locked ${seat}`,
    seat_unlock: `unlocked ${seat}`,
    kick_seat: `removed ${target} from ${seat}`,
    kick_room: `kicked ${target} from the room${duration}`,
    ban: `banned ${target} from the room`,
    unban: `unbanned ${target}`,
    moderator_add: `made ${target} a moderator`,
    moderator_remove: `removed ${target} as moderator`,
    room_admin_add: `appointed ${target} as room admin`,
    room_admin_remove: `removed ${target} as room admin`,
    seat_invite: `invited ${target} to ${seat}`,
    seat_request_approve: `approved ${target}'s seat request${onSeat}`,
    seat_request_decline: `declined ${target}'s seat request`,
    clear_chat: 'cleared the chat',
    seat_layout: 'changed the seat layout',
    room_name: 'renamed the room',
    room_texts: 'changed how the room presents itself',
    pin_set: 'set a PIN',
    pin_removed: 'removed the PIN',
  };
  // An action that isn't in the table is still shown under its raw name: 'x_y' gives 'did x_y'
  // after the actor.
  return sentence(`${actor} ${sentences[action] ?? `did ${action}`}`);
}
