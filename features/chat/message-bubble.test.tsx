import { render, screen } from '@testing-library/react-native';
import type { ChatMessage } from '@/shared/wire/chat';
import { MessageBubble } from './message-bubble';

test('is not a button itself, because browsers do not allow buttons inside buttons', async () => {
  const message: ChatMessage = {
    id: 'm1',
    senderId: 'ravi',
    type: 'text',
    status: 'delivered',
    createdAt: '2026-03-01T10:00:00Z',
    reactionSummary: { '❤️': 2 },
  };
  await render(<MessageBubble message={message} isMine={false} />);
  const buttons = screen.getAllByRole('button').map((button) => button.props.accessibilityLabel);
  expect(buttons).toEqual(['❤️ 2']);
});
