import { sendRoomLine } from '@/features/room-session/send-room-line';
import { t } from '@/lib/i18n/i18n';
import { showServerError } from '@/lib/server-error';
import type { RoomChatLine } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';
import { verdictOn } from './verdict';

/** What the phone says of a lost connection is not for users. */
export const reasonOf = (error: unknown) =>
  error instanceof TypeError ? new Error(t('rooms:checkConnectionRetry')) : error;

/** Shows the user's own line at once and sends it. False when the room did not get it; the user has been told why. */
export async function sayLine(roomId: string, echo: RoomChatLine, avatarFrame?: string): Promise<boolean> {
  const { appendChatMessage, removeChatMessage } = useRoomStore.getState();
  appendChatMessage(echo);
  try {
    const outcome = await sendRoomLine(roomId, { text: echo.text, avatarFrame });
    const verdict = outcome === 'sent' ? await verdictOn(echo.id) : outcome;
    if (verdict === 'lost') throw new Error(t('rooms:checkConnectionRetry'));
    return verdict === 'said';
  } catch (error) {
    removeChatMessage(echo.id);
    showServerError(reasonOf(error));
    return false;
  }
}
