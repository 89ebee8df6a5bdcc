/*
 * Checks the slider's accessibility actions against the real music store, and the texts that a
 * screen reader announces.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { useLocalMusicStore } from '../local-music.store';
import { MusicVolumeSlider } from './music-volume-slider';

test('a screen reader changes the volume in steps, and reads the new one', async () => {
  const said = jest.spyOn(AccessibilityInfo, 'announceForAccessibility').mockReturnValue();
  useLocalMusicStore.getState().setVolume(85);
  await render(<MusicVolumeSlider />);
  const swipe = (actionName: string) =>
    fireEvent(screen.getByRole('adjustable'), 'accessibilityAction', { nativeEvent: { actionName } });
  // Each action is awaited, because the next one starts from the volume of the latest render.
  for (const name of ['increment', 'increment', 'decrement']) await swipe(name);
  // From 85, two steps up give 95 and then 100 instead of 105, and one step down gives 90.
  expect(said.mock.calls).toEqual([['95%'], ['100%'], ['90%']]);
  expect(useLocalMusicStore.getState().volume).toBe(90);
});
