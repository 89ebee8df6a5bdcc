/*
 * Runs the room sync hook against a fake mixer and the real store, moving through a reconnect and
 * then a change of room.
 */
import { renderHook } from '@testing-library/react-native';
import { useVoiceChangerStore } from '../voice-changer.store';
import { useVoiceChangerRoomSync } from './use-room-sync';

/** Like the phone's mixer, it keeps its settings, but has to be attached after each reconnect. */
const mockMixer = { isAttached: false, isActive: false, pitch: 0 };
// Jest lifts this call above the imports and lets the factory use only outer names that start with
// `mock`. The methods read `mockMixer` when called, after it has been set up.
jest.mock('@/modules/tavrio-music-mixer', () => ({
  isVoiceChangerAvailable: true,
  voiceChanger: {
    attach: () => Boolean(Object.assign(mockMixer, { isAttached: true })),
    setActive: (isActive: boolean) => Object.assign(mockMixer, { isActive }),
    setParams: (pitch: number) => Object.assign(mockMixer, { pitch }),
  },
  noiseCancellation: { setSuperEnabled: () => {} },
}));

test('keeps the changed voice after a reconnect, and drops it in another room', async () => {
  useVoiceChangerStore.getState().activateInRoom('lounge');
  const { rerender, unmount } = await renderHook(
    ({ room, ready }: { room: string; ready: boolean }) => useVoiceChangerRoomSync(room, ready),
    { initialProps: { room: 'lounge', ready: true } },
  );
  // The pitch of 5.5 comes from the default preset, 'female'.
  expect(mockMixer).toEqual({ isAttached: true, isActive: true, pitch: 5.5 });
  // Simulates the reconnect: the attachment is lost while the other settings stay.
  mockMixer.isAttached = false;
  await rerender({ room: 'lounge', ready: false });
  await rerender({ room: 'lounge', ready: true });
  expect(mockMixer).toEqual({ isAttached: true, isActive: true, pitch: 5.5 });
  // The store still names 'lounge', so the changer counts as off here.
  await rerender({ room: 'garden', ready: true });
  expect(mockMixer.isActive).toBe(false);
  await unmount();
});
