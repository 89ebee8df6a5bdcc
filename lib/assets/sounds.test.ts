/*
 * Checks when sounds are downloaded, played or kept silent, using a fake folder and a fake player
 * instead of the phone. Each test starts sounds, ends their downloads by hand and compares what
 * the player has recorded in `heard`. `settle` lets the pending promises go on between these
 * steps. The fakes outlive a single test, and only their two lists are emptied, so the tests use
 * different sound names where a cached file would change the result.
 */
import { currentAppState } from '@/lib/platform/app-state';
import type { createFakeFolder } from '@/scripts/jest/fake-folder';
import { settle } from '@/scripts/jest/waiting';
import { connectActiveRoom } from './active-room';
import { playEncryptedSound, playGameSfx, playSfx, preloadSfx, stopEncryptedSound } from './sounds';

// Jest moves these mocks above the imports, so the modules under test get the fakes from the
// start.
jest.mock('@/lib/platform/app-state', () => ({
  currentAppState: jest.fn(() => 'active'),
  onAppStateChange: () => {},
}));
jest.mock('@/lib/platform/files', () => {
  // Required inside the factory because the factory runs before the imports of this module are
  // ready.
  const fake = jest.requireActual('@/scripts/jest/fake-folder').createFakeFolder();
  return { ...fake, openFolder: () => fake.folder };
});
/** A player that can play preloaded sounds at once. */
jest.mock('@/modules/tavrio-torv', () => {
  // Filled by `preloadSfx` and not emptied between tests: a sound that was preloaded once stays
  // ready.
  const loaded = new Set<string>();
  const heard: string[] = [];
  return {
    heard,
    getNativeModule: () => null,
    TavrioTorv: {
      preloadSfx: async (uri: string) => !!loaded.add(uri),
      // A sound that is not loaded gives false and leaves no trace, which sends `playSfx` to the
      // slower way. For a loaded one, `push` returns the new length, so the comparison is true.
      playSfx: (uri: string) => loaded.has(uri) && heard.push(`at once: ${uri}`) > 0,
      playEncryptedAudio: async (uri: string) => {
        if (uri.includes('broken')) throw new Error('No sound');
        // The new length of the list serves as the player's id.
        return String(heard.push(uri));
      },
    },
  };
});

const { downloads } = jest.requireMock<ReturnType<typeof createFakeFolder>>('@/lib/platform/files');
const { heard } = jest.requireMock<{ heard: string[] }>('@/modules/tavrio-torv');
/** The catalogue is empty, and a path without an extension then counts as WebP. */
const file = (name: string) => `file:///effects/sounds_${name}_webp.nov.webp`;

let isSpeakerMuted = false;
// The functions read the variable at each call, so a test can mute the room in the middle of a
// download.
connectActiveRoom({ isActive: () => true, isSpeakerMuted: () => isSpeakerMuted });

beforeEach(() => {
  isSpeakerMuted = false;
  // Emptied in place, because the fake player keeps writing to this same array.
  heard.length = 0;
  downloads.length = 0;
});

// The first call has to download. The second finds the file but no preloaded sound, so it plays
// the slower way and preloads. Only the third plays at once, which is why no `settle` follows it.
test('plays a sound after its download, and later without delay', async () => {
  playSfx('sounds/win');
  await settle();
  await downloads[0]?.end(600);
  await settle();
  expect(heard).toEqual([file('win')]);
  playSfx('sounds/win');
  await settle();
  playSfx('sounds/win');
  expect(heard).toEqual([file('win'), file('win'), `at once: ${file('win')}`]);
});

test('plays the sounds of games only while the application is in the foreground', async () => {
  // Applies to one call only; the second `playGameSfx` sees 'active' again.
  jest.mocked(currentAppState).mockReturnValueOnce('background');
  playGameSfx('sounds/card');
  await settle();
  expect(downloads).toHaveLength(0);
  playGameSfx('sounds/card');
  await settle();
  expect(downloads).toHaveLength(1);
});

test('plays and downloads nothing in a muted room, even if it was muted during the download', async () => {
  const late = playEncryptedSound('sounds/late');
  await settle();
  isSpeakerMuted = true;
  await downloads[0]?.end(600);
  await expect(late).resolves.toBeNull();
  playSfx('sounds/other');
  await expect(playEncryptedSound('sounds/other')).resolves.toBeNull();
  // The one download is that of "late", which began before the room was muted; "other" has not
  // even started one.
  expect([heard.length, downloads.length]).toEqual([0, 1]);

  // Preloading works in a muted room, too.
  const ready = preloadSfx('sounds/other');
  await settle();
  await downloads[1]?.end(600);
  await expect(ready).resolves.toBe(true);
});

test('stays silent, without an error, if a sound cannot be played', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const broken = playEncryptedSound('sounds/broken');
  await settle();
  await downloads[0]?.end(600);
  await expect(broken).resolves.toBeNull();
  // Only a failure of the player is logged. The two unknown references below return quietly.
  expect(warn).toHaveBeenCalledTimes(1);
  warn.mockRestore();
  await expect(playEncryptedSound('unknown')).resolves.toBeNull();
  await expect(preloadSfx('unknown')).resolves.toBe(false);
  // The fake player has no function to stop a sound.
  await expect(stopEncryptedSound('1')).resolves.toBe(false);
});
