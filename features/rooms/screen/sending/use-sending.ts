import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { launchImageLibraryAsync, requestMediaLibraryPermissionsAsync } from 'expo-image-picker';
import { useRef, useState } from 'react';
import { sendRoomLine } from '@/features/room-session/send-room-line';
import { postRoomChatImageApi } from '@/features/rooms/api';
import { showAppAlert } from '@/lib/alert';
import { t } from '@/lib/i18n/i18n';
import { getLocalizedErrorMessage, showServerError } from '@/lib/server-error';
import { useRoomStore } from '@/store/room.store';
import { ownFrame, photoEcho, type Sender, textEcho } from './own-look';

const WIDEST = 1280;
const QUALITY = 0.7;

/** What the phone says of a lost connection is not for users. */
const reasonOf = (error: unknown) =>
  error instanceof TypeError ? new Error(t('rooms:checkConnectionRetry')) : error;

/** False when nothing went out; the user has been told why. */
async function sendText(roomId: string, sender: Sender, typed: string): Promise<boolean> {
  const text = typed.trim();
  if (!text) return true;
  const { appendChatMessage, removeChatMessage } = useRoomStore.getState();
  const echo = textEcho(sender, text, Date.now());
  appendChatMessage(echo);
  try {
    await sendRoomLine(roomId, {
      text,
      avatarFrame: sender.isAnonymous ? undefined : (ownFrame(sender) ?? undefined),
    });
    return true;
  } catch (error) {
    removeChatMessage(echo.id);
    showServerError(reasonOf(error));
    return false;
  }
}

/** As a JPEG no wider than the chat can show. */
async function prepare({ uri, width }: { uri: string; width: number }) {
  const work = ImageManipulator.manipulate(uri);
  if (width > WIDEST) work.resize({ width: WIDEST });
  const image = await work.renderAsync();
  return image.saveAsync({ base64: true, compress: QUALITY, format: SaveFormat.JPEG });
}

async function sendPhoto(
  roomId: string,
  sender: Sender,
  picked: { uri: string; width: number },
): Promise<void> {
  let echoId: string | null = null;
  // The room may be left while the picture is on its way.
  const { roomSessionId } = useRoomStore.getState();
  const isStillThere = () => useRoomStore.getState().roomSessionId === roomSessionId;
  try {
    const { uri, base64 } = await prepare(picked);
    const data = base64?.slice(base64.indexOf(',') + 1);
    if (!data) throw new Error("Couldn't read that image");
    if (!isStillThere()) return;
    const echo = photoEcho(sender, uri || picked.uri, Date.now());
    echoId = echo.id;
    useRoomStore.getState().appendChatMessage(echo);
    const line = await postRoomChatImageApi(roomId, data);
    if (line?.id && isStillThere()) useRoomStore.getState().appendChatMessage(line);
  } catch (error) {
    if (echoId) useRoomStore.getState().removeChatMessage(echoId);
    showAppAlert('Photo not sent', getLocalizedErrorMessage(reasonOf(error)));
  }
}

/** Never fails: what goes wrong is shown. */
async function pickAndSend(roomId: string, sender: Sender, setIsSending: (isSending: boolean) => void) {
  try {
    const { granted } = await requestMediaLibraryPermissionsAsync();
    if (!granted) return showAppAlert('Photos', 'Allow photo access to share a screenshot in the room.');
    const { assets, canceled } = await launchImageLibraryAsync({ mediaTypes: ['images'] });
    const [picked] = assets ?? [];
    if (canceled || !picked) return;
    setIsSending(true);
    await sendPhoto(roomId, sender, picked);
  } catch (error) {
    showAppAlert('Photo not sent', getLocalizedErrorMessage(error));
  }
}

/** Texts and photos for the room's chat. Both show at once; photos go one by one. */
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
