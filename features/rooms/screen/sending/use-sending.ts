import { useRef, useState } from 'react';
import { postRoomChatImageApi } from '@/features/rooms/api';
import { AppAlert } from '@/lib/alert';
import { showServerError } from '@/lib/api/server-error';
import { askForPictures, type Picture, pickPictures, toJpeg } from '@/lib/platform/pictures';
import { useRoomStore } from '@/store/room.store';
import { ownFrame, photoEcho, type Sender, textEcho } from './own-look';
import { sayLine } from './say-line';

/** Size and quality of a sent photo. It is no wider than the chat can show. */
const JPEG = { width: 1280, quality: 0.7 };

/** Resolves to false if the room did not receive the text. */
async function sendText(roomId: string, sender: Sender, typed: string): Promise<boolean> {
  const text = typed.trim();
  if (!text) return true;
  const frame = sender.isAnonymous ? undefined : (ownFrame(sender) ?? undefined);
  return sayLine(roomId, textEcho(sender, text, Date.now()), frame);
}

async function sendPhoto(roomId: string, sender: Sender, picked: Picture): Promise<void> {
  // The user may leave the room while the picture is being uploaded.
  const { roomSessionId, appendChatMessage, removeChatMessage } = useRoomStore.getState();
  const isStillThere = () => useRoomStore.getState().roomSessionId === roomSessionId;
  const { uri, base64 } = await toJpeg(picked, JPEG);
  if (!isStillThere()) return;
  // A local copy, shown until the server's line replaces it.
  const echo = photoEcho(sender, uri, Date.now());
  appendChatMessage(echo);
  try {
    const line = await postRoomChatImageApi(roomId, base64);
    if (line?.id && isStillThere()) appendChatMessage(line);
  } catch (error) {
    removeChatMessage(echo.id);
    throw error;
  }
}

/** Never rejects: errors are shown to the user. */
async function pickAndSend(roomId: string, sender: Sender, setIsSending: (isSending: boolean) => void) {
  try {
    if (!(await askForPictures()))
      return AppAlert.alert('Photos', 'Allow photo access to share a screenshot in the room.');
    const [picked] = await pickPictures();
    if (!picked) return;
    setIsSending(true);
    await sendPhoto(roomId, sender, picked);
  } catch (error) {
    showServerError(error, 'Photo not sent');
  }
}

/** Sends texts and photos to the room's chat. Both are shown at once. Photos are sent one at a time. */
export function useSending(roomId: string, sender: Sender) {
  const [isSendingImage, setIsSendingImage] = useState(false);
  const isBusy = useRef(false);
  const onSendImage = async () => {
    if (isBusy.current) return;
    isBusy.current = true;
    await pickAndSend(roomId, sender, setIsSendingImage);
    setIsSendingImage(false);
    isBusy.current = false;
  };
  return {
    onSendMessage: (text: string) => sendText(roomId, sender, text),
    onSendImage,
    isSendingImage,
  };
}
