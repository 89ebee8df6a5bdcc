import { renderHook } from '@testing-library/react-native';
import { performAndroidHapticsAsync } from 'expo-haptics';
import { audioSourceRegistry } from '@/features/voice/audio-source-registry';
import { storage } from '@/lib/mmkv';
import { useRoomStore } from '@/store/room.store';
import { useGameHaptics } from '../use-game-haptics';
import { GameAudioManager, type GameSound, MMKV_GAME_SOUND_KEY } from './audio-manager';

jest.mock('@/lib/platform/app-state', () => {
  const listeners = new Set<(mockState: string) => void>();
  const app = {
    state: 'active',
    go(state: string) {
      app.state = state;
      for (const listener of [...listeners]) listener(state);
    },
  };
  return {
    app,
    currentAppState: () => app.state,
    onAppStateChange: (listener: (mockState: string) => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
});
jest.mock('expo-haptics', () => ({
  ImpactFeedbackStyle: {},
  NotificationFeedbackType: {},
  AndroidHaptics: { Clock_Tick: 'tick', Virtual_Key: 'tap' },
  performAndroidHapticsAsync: jest.fn(async () => {}),
}));

const { app } = jest.requireMock<{ app: { go: (state: string) => void } }>('@/lib/platform/app-state');

const mute = (isMuted: boolean) => {
  useRoomStore.setState({ isSpeakerMuted: isMuted });
  audioSourceRegistry.setSpeakerMuted(isMuted);
};

beforeEach(() => {
  app.go('active');
  mute(false);
  storage.remove(MMKV_GAME_SOUND_KEY);
});

function openGame() {
  const sounding = new Set<GameSound>();
  const player = (name: GameSound) => ({
    play: () => void sounding.add(name),
    pause: () => void sounding.delete(name),
    seekTo: async () => {
      throw new Error('Not loaded yet');
    },
  });
  const manager = new GameAudioManager({ select: player('select'), drawing: player('drawing') });
  return { manager, heard: () => [...sounding] };
}

test.each<[string, (manager: GameAudioManager) => void]>([
  ['game sounds are turned off', (manager) => manager.setEnabled(false)],
  ['the speaker is muted', () => mute(true)],
  ['the application leaves the foreground', () => app.go('background')],
  ['the game closes', (manager) => manager.dispose()],
])('stops a sound when %s', (_when, end) => {
  const { manager, heard } = openGame();
  manager.play('drawing');
  expect(heard()).toEqual(['drawing']);
  end(manager);
  expect(heard()).toEqual([]);
  manager.dispose();
});

test('plays nothing in the background, in a muted room or while sounds are off, and stores the setting', () => {
  const { manager, heard } = openGame();
  app.go('background');
  manager.play('drawing');
  app.go('active');
  mute(true);
  manager.play('select');
  mute(false);
  manager.setEnabled(false);
  manager.play('select');
  expect(heard()).toEqual([]);
  expect(openGame().manager.isEnabled()).toBe(false);
});

test('does not play the spin sound of a previous round', () => {
  const { manager, heard } = openGame();
  manager.setCurrentRoundId('2');
  manager.play('drawing', '1');
  expect(heard()).toEqual([]);
  manager.play('drawing', '2');
  expect(heard()).toEqual(['drawing']);
});

test('limits ticks to one per 40 ms, but not taps, and does nothing in a muted room or in the background', async () => {
  const time = jest.spyOn(Date, 'now').mockReturnValue(1_000);
  const { tick, tap } = (await renderHook(useGameHaptics)).result.current;
  const feel = () => {
    tick();
    tap();
  };
  feel();
  time.mockReturnValue(1_030);
  feel();
  time.mockReturnValue(1_040);
  feel();
  mute(true);
  feel();
  mute(false);
  app.go('background');
  feel();
  const felt = jest.mocked(performAndroidHapticsAsync).mock.calls.flat();
  expect(felt).toEqual(['tick', 'tap', 'tap', 'tick', 'tap']);
  time.mockRestore();
});
