import { fireEvent, render, screen } from '@testing-library/react-native';
import { GameChatDock } from './game-chat-dock';

const mockSaid: string[] = [];
jest.mock('./say-to-room', () => ({
  sayToRoom: async (_userId: string, _roomId: string, line: string) => mockSaid.push(line),
}));
jest.mock('./chat-panel', () => ({ ChatPanel: () => null }));
jest.mock('@/features/rooms', () => ({ withoutBlocked: (lines: unknown) => lines }));

test('sends short messages that follow each other quickly', async () => {
  const clock = jest.spyOn(performance, 'now');
  await render(<GameChatDock roomId="room" />);
  for (const [place, line] of ['1', '2'].entries()) {
    const now = 10_000 + place * 350;
    clock.mockReturnValue(now);
    await fireEvent.changeText(screen.getByPlaceholderText('Say something...'), line);
    const finger = { pageX: 300, pageY: 600, timestamp: now };
    await fireEvent.press(screen.getByLabelText('Send'), { nativeEvent: { changedTouches: [finger] } });
  }
  expect(mockSaid).toEqual(['1', '2']);
});
