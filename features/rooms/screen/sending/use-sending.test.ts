import { renderHook } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { useRoomStore } from '@/store/room.store';
import { useSending } from './use-sending';

const store = useRoomStore.getState;
const shown = () => store().chatMessages.map(({ text }) => text);

afterEach(() => store().leaveRoom());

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
  const sending = result.current.onSendMessage('Hi');
  expect(shown()).toEqual(['Hi']);
  await Promise.resolve();
  happen();
  expect(await sending).toBe(isSaid);
  expect(shown()).toEqual(left);
  expect(useDialogStore.getState().currentDialog?.message ?? null).toBe(message);
});
