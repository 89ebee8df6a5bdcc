/*
 * Counts running animations to check that an open sheet stops the bubble behind it but not one
 * inside a modal window.
 */
import { act, render } from '@testing-library/react-native';
import { setSheetOpen } from '@/lib/open-sheet';
import { getPerfCounters } from '@/lib/perf-counters';
import { ModalWindow } from '../modal-window';
import { ChatBubble } from './chat-bubble';

jest.mock('@/lib/platform/app-state', () => ({
  currentAppState: () => 'active',
  onAppStateChange: () => () => {},
}));

const isAnythingMoving = () => getPerfCounters().activeAnimations > 0;

test('pauses bubbles behind a sheet, but not those in it', async () => {
  const bubble = <ChatBubble bubble="svip_10">{() => null}</ChatBubble>;
  await render(bubble);
  expect(isAnythingMoving()).toBe(true);
  await act(() => setSheetOpen(true));
  expect(isAnythingMoving()).toBe(false);
  // The sheet is still open here, so the movement must come from the bubble in the window.
  await render(<ModalWindow visible>{bubble}</ModalWindow>);
  expect(isAnythingMoving()).toBe(true);
});
