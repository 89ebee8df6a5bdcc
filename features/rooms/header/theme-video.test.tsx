/*
 * Renders the video beside a modal window and reads from one shared fake player whether `play` or
 * `pause` was called last.
 */
import { render } from '@testing-library/react-native';
import { ModalWindow } from '@/ui/modal-window';
import { ThemeVideo } from './theme-video';

jest.mock('@/lib/platform/app-state', () => ({
  currentAppState: () => 'active',
  onAppStateChange: () => () => {},
}));
/**
 * Jest lifts `jest.mock` above this line and lets its factory refer to outer variables only if
 * their names start with `mock`.
 */
const mockPlayer = { isPlaying: false };
jest.mock('expo-video', () => ({
  VideoView: () => null,
  useVideoPlayer: () => ({
    play: () => Object.assign(mockPlayer, { isPlaying: true }),
    pause: () => Object.assign(mockPlayer, { isPlaying: false }),
  }),
}));

test('the film behind a room rests while a game covers the room', async () => {
  const room = (isGameOpen: boolean) => (
    <>
      <ThemeVideo source="file:///film.mp4" />
      <ModalWindow visible={isGameOpen} isOpaque />
    </>
  );
  const { rerender } = await render(room(false));
  expect(mockPlayer.isPlaying).toBe(true);
  await rerender(room(true));
  expect(mockPlayer.isPlaying).toBe(false);
  await rerender(room(false));
  expect(mockPlayer.isPlaying).toBe(true);
});
