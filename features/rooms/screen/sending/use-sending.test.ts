/*
 * Exercises `useSending` against the real room store, replacing only the store's
 * `sendRoomMessage`. The first table sends in an open room, then makes one store change that
 * decides the line's fate. The second writes before the user is in the room, then lets them enter,
 * go elsewhere or leave. Both check what the returned promise resolves to and which texts are left
 * in the chat. The store outlives a test, so the room is left after each.
 */
import { renderHook } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { settle } from '@/scripts/jest/waiting';
import { useRoomStore } from '@/store/room.store';
import { useSending } from './use-sending';

const store = useRoomStore.getState;
const shown = () => store().chatMessages.map(({ text }) => text);

afterEach(() => store().leaveRoom());

// Each row has a title, the store change, the promised result, the texts left and the dialog's
// message. `verdictOn` tells the first two apart by length: a replaced echo leaves one line, a
// refused one leaves none.
test.each<[string, () => void, boolean, string[], string | null]>([
  [
    'arrives from the server',
    () => store().appendChatMessage({ id: '1', userId: 'me', userName: 'Me', text: 'Hi' }),
    true,
    ['Hi'],
    null,
  ],
  ['is refused', () => store().removeChatMessage(store().chatMessages.at(-1)!.id), false, [], null],
  [
    'was being sent when the connection broke',
    () => store().setWsStatus('reconnecting'),
    false,
    [],
    'The connection broke. Others may have read your message already.',
  ],
])('reports the right outcome for a line that %s', async (_, happen, isSaid, left, message) => {
  store().setActiveRoom({ activeRoomId: 'r', roomName: 'Room' });
  store().setWsStatus('open');
  useRoomStore.setState({ chatMessages: [], sendRoomMessage: () => true });
  const { result } = await renderHook(() => useSending('r', { userId: 'me', isAnonymous: false }));
  // Not awaited yet, because it settles only after `happen`. The echo is appended before the first
  // `await` inside, so it shows at once.
  const sending = result.current.onSendMessage('Hi');
  expect(shown()).toEqual(['Hi']);
  // Lets `sayLine` go on to `verdictOn`, which notices only changes made after it has subscribed.
  await Promise.resolve();
  happen();
  expect(await sending).toBe(isSaid);
  expect(shown()).toEqual(left);
  expect(useDialogStore.getState().currentDialog?.message ?? null).toBe(message);
});

test.each([
  ['sends a line that was written while the room was loading, once', 'r', ['Hi'], ['Hi']],
  ['gives the text back if the user goes to another room', 'other', [], []],
  ['gives the text back if the user leaves before', null, [], []],
])('%s', async (_, entered, left, expected) => {
  const sent: string[] = [];
  // `push` returns the new length, so the comparison gives true.
  const sendRoomMessage = (message: string | object) => sent.push((message as { text: string }).text) > 0;
  useRoomStore.setState({ chatMessages: [], sendRoomMessage, isInRoomScreen: true });
  const { result } = await renderHook(() => useSending('r', { userId: 'me', isAnonymous: false }));
  const sending = result.current.onSendMessage('Hi');
  expect([shown(), sent]).toEqual([['Hi'], []]);
  if (entered) store().setActiveRoom({ activeRoomId: entered, roomName: 'Room' });
  else store().setIsInRoomScreen(false);
  await settle();
  // The room is active but its connection is not open, so the line must still wait, and the
  // re-added echo must show only once.
  store().setWsStatus('connecting');
  expect(shown()).toEqual(left);
  store().setWsStatus('open');
  await settle();
  expect([shown(), sent]).toEqual([left, expected]);
  // Leaving ends the wait for a verdict with "said", so the line sent to 'r' resolves to true.
  store().leaveRoom();
  expect(await sending).toBe(entered === 'r');
});
