import { sendRoomLine } from '@/features/room-session/send-room-line';
import { AppAlert } from '@/lib/alert';
import { isOpenQuestion, showServerError } from '@/lib/api/server-error';
import { t } from '@/lib/i18n/i18n';
import { getNetworkStatus } from '@/lib/platform/network';
import type { RoomChatLine } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';
import { verdictOn } from './verdict';

/** Shows the user's own line at once and sends it. False when the room has not sent it back; the user has been told why. */
export async function sayLine(roomId: string, echo: RoomChatLine, avatarFrame?: string): Promise<boolean> {
  const { appendChatMessage, removeChatMessage } = useRoomStore.getState();
  appendChatMessage(echo);
  let outcome: 'sent' | 'said' | undefined;
  try {
    outcome = await sendRoomLine(roomId, { text: echo.text, avatarFrame });
    const verdict = outcome === 'sent' ? await verdictOn(echo.id) : outcome;
    if (verdict === 'lost') throw new Error('The room did not answer');
    return verdict === 'said';
  } catch (error) {
    removeChatMessage(echo.id);
    // A room keeps no lines: nobody can look later.
    if (!isOpenQuestion(error)) showServerError(error);
    else if (!outcome && !(await getNetworkStatus()).isConnected)
      AppAlert.alert(t('common:error'), t('errors:network'));
    else AppAlert.alert(t('errors:noAnswerYet'), t('rooms:lineMayBeRead'));
    return false;
  }
}
