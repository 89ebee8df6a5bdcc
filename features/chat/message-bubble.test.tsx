import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ChatMessage } from '@/shared/wire/chat';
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
  ['image', 'Open photo'],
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
