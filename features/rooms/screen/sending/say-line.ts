import { sendRoomLine } from '@/features/room-session/send-room-line';
import { AppAlert } from '@/lib/alert';
import { isOutcomeUnknown, showServerError } from '@/lib/api/server-error';
import { t } from '@/lib/i18n/i18n';
import { getNetworkStatus } from '@/lib/platform/network';
import type { RoomChatLine } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';
import { entranceTo, isEntering } from './entrance';
import { verdictOn } from './verdict';

/**
 * Shows `echo`, the local copy of the user's line, at once, and sends the line as soon as the user is in the room. Resolves
 * to false if that failed. Then the user has been told why, or has not got into the room.
 */
export async function sayLine(roomId: string, echo: RoomChatLine, avatarFrame?: string): Promise<boolean> {
  const { appendChatMessage, removeChatMessage } = useRoomStore.getState();
  appendChatMessage(echo);
  // The chat's field works while the room is still loading.
  if (isEntering(roomId) && !(await entranceTo(roomId, echo))) {
    removeChatMessage(echo.id);
    return false;
  }
  /** "said" means that the room has the line, "sent" that it is on its way. */
  let outcome: 'sent' | 'said' | undefined;
  try {
    outcome = await sendRoomLine(roomId, { text: echo.text, avatarFrame });
    const verdict = outcome === 'sent' ? await verdictOn(echo.id) : outcome;
    if (verdict === 'lost') throw new Error('The room did not answer');
    return verdict === 'said';
  } catch (error) {
    removeChatMessage(echo.id);
    // Rooms don't store their chat, so nobody can check later whether the line arrived.
    if (!isOutcomeUnknown(error)) showServerError(error);
    else if (!outcome && !(await getNetworkStatus()).isConnected)
      AppAlert.alert(t('common:error'), t('errors:network'));
    else AppAlert.alert(t('errors:noAnswerYet'), t('rooms:lineMayBeRead'));
    return false;
  }
}
