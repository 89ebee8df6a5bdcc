import { act, renderHook } from '@testing-library/react-native';
import { useSoundPlayer } from './sound-player';

const mockSounding = new Set<string>();

jest.mock('expo-audio', () => ({
  useAudioPlayer: (name: string) => {
    const { useEffect, useState } = jest.requireActual('react');
    const [player] = useState(() => {
      let isReleased = false;
      return {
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
    });
    useEffect(() => player.release, [player]);
    return player;
  },
  useAudioPlayerStatus: () => ({ playing: false, currentTime: 0, duration: 9 }),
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
