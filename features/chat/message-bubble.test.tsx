import { fireEvent, render, screen } from '@testing-library/react-native';
import { fakeBackend } from '@/scripts/jest/backend';
import type { ChatMessage } from '@/shared/wire/chat';
import { useChatStore } from './chat.store';
import { retryMessage, sendFile } from './conversation/sending';
import { MessageBubble } from './message-bubble';

const MESSAGE: ChatMessage = {
  id: 'm1',
  senderId: 'ravi',
  type: 'text',
  status: 'delivered',
  createdAt: '2026-03-01T10:00:00Z',
};

test('is not a button itself, because browsers do not allow buttons inside buttons', async () => {
  await render(<MessageBubble message={{ ...MESSAGE, reactionSummary: { '❤️': 2 } }} isMine={false} />);
  const buttons = screen.getAllByRole('button').map((button) => button.props.accessibilityLabel);
  expect(buttons).toEqual(['❤️ 2']);
});

test.each([
  ['document', 'Open list.txt'],
  ['voice', 'Play voice message'],
])('opens its menu when its %s is held', async (type, label) => {
  const openMenu = jest.fn();
  const file = { type, mediaUrl: 'https://cdn/file', mediaName: 'list.txt', mediaDurationMs: 3000 };
  const message = { ...MESSAGE, ...file } as ChatMessage;
  await render(<MessageBubble message={message} isMine onLongPress={openMenu} />);
  await fireEvent(screen.getByLabelText(label), 'longPress');
  expect(openMenu).toHaveBeenCalledWith(message);
});

test('says why the server refused a file, but not that the connection failed', async () => {
  let status = 413;
  fakeBackend({ 'POST /messages/media': () => ({ status, body: '<html>' }) });
  const chat = { kind: 'dm', targetId: 'ravi' } as const;
  const newest = () => useChatStore.getState().getMessages('dm:ravi').at(-1)!;
  await sendFile(chat, { kind: 'document', dataBase64: 'AAAA' });
  const { rerender } = await render(<MessageBubble message={newest()} isMine />);
  expect(screen.getByText('This file is too large to be sent.')).toBeOnTheScreen();
  status = 502;
  await retryMessage(chat, newest());
  await rerender(<MessageBubble message={newest()} isMine />);
  expect(screen.getByText(/Tap to retry/)).toBeOnTheScreen();
  expect(screen.queryByText('This file is too large to be sent.')).toBeNull();
});

test('lets browsers click nothing after the touch that has opened the menu', async () => {
  await render(<MessageBubble message={MESSAGE} isMine onLongPress={jest.fn()} />);
  const bubble = screen.getByTestId('message');
  const endTouch = async () => {
    const preventDefault = jest.fn();
    await fireEvent(bubble, 'touchEnd', { preventDefault });
    return preventDefault;
  };
  await fireEvent(bubble, 'touchStart');
  await fireEvent(bubble, 'longPress');
  expect(await endTouch()).toHaveBeenCalled();
  await fireEvent(bubble, 'touchStart');
  expect(await endTouch()).not.toHaveBeenCalled();
});
