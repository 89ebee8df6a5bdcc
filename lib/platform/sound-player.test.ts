import { act, renderHook } from '@testing-library/react-native';
import { useSoundPlayer } from './sound-player';

const mockSounding = new Set<string>();
const mockPlayers: string[] = [];
const mockLoadedAgain = jest.fn();
let mockReport: (status: { error: string | null }) => void;

jest.mock('expo-audio', () => ({
  createAudioPlayer: (name: string) => {
    mockPlayers.push(name);
    let isReleased = false;
    return {
      currentStatus: { playing: false, currentTime: 0, duration: 9 },
      addListener: (_event: string, listener: typeof mockReport) => {
        mockReport = listener;
      },
      replace: mockLoadedAgain,
      removeAllListeners: () => {},
      remove: () => {},
      play: () => mockSounding.add(name),
      pause: () => {
        if (isReleased) throw new Error('The player has been released');
        mockSounding.delete(name);
      },
      release: () => {
        isReleased = true;
        mockSounding.delete(name);
      },
    };
  },
}));

test('a recording that starts stops the one before, even if that has disappeared', async () => {
  const first = await renderHook(() => useSoundPlayer('first'));
  const second = await renderHook(() => useSoundPlayer('second'));
  const third = await renderHook(() => useSoundPlayer('third'));
  await act(() => first.result.current.toggle());
  await act(() => second.result.current.toggle());
  expect([...mockSounding]).toEqual(['second']);
  await second.unmount();
  await act(() => third.result.current.toggle());
  expect([...mockSounding]).toEqual(['third']);
});

test('recordings in a list get their player at the first press', async () => {
  const note = await renderHook((address: string) => useSoundPlayer(address, true), { initialProps: 'one' });
  await note.rerender('two');
  expect(mockPlayers).not.toContain('one');
  expect(mockPlayers).not.toContain('two');
  await act(() => note.result.current.toggle());
  expect([...mockSounding]).toEqual(['two']);
  // The list shows another recording in the same row.
  await note.rerender('three');
  expect(mockSounding.size).toBe(0);
});

test('a press loads a recording again that could not be loaded', async () => {
  const note = await renderHook(() => useSoundPlayer('note'));
  // Like Android, which adds a status without the error at once.
  await act(async () => {
    mockReport({ error: 'Source error' });
    mockReport({ error: null });
  });
  expect(note.result.current.error).toBe('Source error');
  await act(() => note.result.current.toggle());
  expect(mockLoadedAgain).toHaveBeenCalledWith('note');
  expect(note.result.current.error).toBeNull();
});
