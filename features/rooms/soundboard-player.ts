// Plays the sounds of the soundboard when people in the room press its buttons, called pads. Each phone plays its own
// copy of the sound, so nothing is sent through the voice connection.

import { type AudioPlayer, createAudioPlayer } from 'expo-audio';
import { isRoomAudioAllowed } from '@/features/voice/audio-gate';
import { audioSourceRegistry } from '@/features/voice/audio-source-registry';
import { logger } from '@/lib/logger';
import { remember, storage } from '@/lib/mmkv';
import { currentAppState, onAppStateChange } from '@/lib/platform/app-state';
import { randomText } from '@/lib/random-text';
import { endSound } from '@/modules/end-sound';
import { ensurePadCached, prefetchAtmospherePads } from './soundboard/pad-files';
import { getSoundboardPad } from './soundboard/pads';

export {
  ensurePadCached,
  getPadCdnUrl,
  prefetchAtmospherePads,
  prefetchStarterPads,
} from './soundboard/pad-files';

/**
 * Starting one more pad releases the oldest one first.
 */
export const MAX_CONCURRENT_SOUNDBOARD_PLAYERS = 3;
export const SOUNDBOARD_DEFAULT_VOLUME = 0.6;
export const SOUNDBOARD_PREPARE_TIMEOUT_MS = 1500;
/**
 * Longest time that a player may live if the end of its sound is never reported.
 */
export const SOUNDBOARD_SAFETY_RELEASE_MS = 6000;
export const MMKV_SOUNDBOARD_MUTED_KEY = 'soundboard_muted';

type Silence = 'UNKNOWN_PAD' | 'LOCAL_MUTED' | 'ROOM_SPEAKER_MUTED' | 'TIMEOUT_DROPPED' | 'PLAY_ERROR';
export type PadResult = { played: true } | { played: false; reason: Silence };

interface Sounding {
  id: string;
  padId: string;
  player: AudioPlayer;
  release: () => void;
}

/** The oldest comes first. */
let sounding: Sounding[] = [];

const silent = (reason: Silence): PadResult => ({ played: false, reason });

/** Whether the user has muted the soundboard on this phone, for all rooms. */
export function isSoundboardMuted(): boolean {
  // If the setting can't be read, the soundboard counts as not muted.
  try {
    return storage.getBoolean(MMKV_SOUNDBOARD_MUTED_KEY) ?? false;
  } catch {
    return false;
  }
}

export const setSoundboardMuted = (isMuted: boolean): boolean => remember(MMKV_SOUNDBOARD_MUTED_KEY, isMuted);

export const getActivePlayerCount = (): number => sounding.length;

export function releaseAllSoundboardPlayers(): void {
  // Walks over a copy, because each release replaces the list.
  for (const { release } of [...sounding]) release();
}

// Registered once, when the module loads. Sounds stop as soon as the app leaves the foreground.
onAppStateChange((state) => {
  if (state !== 'active') releaseAllSoundboardPlayers();
});

const isSpeakerOff = () => !isRoomAudioAllowed() || audioSourceRegistry.isSpeakerMuted();

/** Plays a pad that somebody has pressed. Drops a clip that isn't ready in time, because late sounds are confusing. */
export async function playRemoteSoundboardPad(padId: string): Promise<PadResult> {
  const pad = getSoundboardPad(padId);
  if (!pad) return silent('UNKNOWN_PAD');
  if (isSoundboardMuted()) return silent('LOCAL_MUTED');
  if (isSpeakerOff()) return silent('ROOM_SPEAKER_MUTED');
  if (pad.pack === 'atmosphere') prefetchAtmospherePads();

  // Losing the race doesn't cancel the loading. The file can still arrive and serve the next
  // press.
  const uri = await Promise.race([
    ensurePadCached(padId),
    new Promise<null>((resolve) => setTimeout(resolve, SOUNDBOARD_PREPARE_TIMEOUT_MS, null)),
  ]);
  // An empty result from the loader gets the same reason as a timeout.
  if (!uri) return silent('TIMEOUT_DROPPED');
  // The state may have changed during the wait.
  if (currentAppState() !== 'active' || isSoundboardMuted() || isSpeakerOff()) return silent('LOCAL_MUTED');
  try {
    // Ends because each release takes its own entry out of the list. With three sounding, one
    // release leaves two, and start brings it back to three.
    while (sounding.length >= MAX_CONCURRENT_SOUNDBOARD_PLAYERS) sounding[0]?.release();
    start(padId, uri);
    return { played: true };
  } catch (error) {
    logger.error(`[Soundboard] Play error for ${padId}:`, error);
    return silent('PLAY_ERROR');
  }
}

function start(padId: string, uri: string): void {
  const player = createAudioPlayer(uri);
  const id = `${padId}-${Date.now()}-${randomText(4)}`;
  // Does nothing until the registration below succeeds, so release can also run before that.
  let unregister = () => {};
  // The arrow function is needed: release is declared further down and can't be read yet, only
  // when the timer fires.
  const safety = setTimeout(() => release(), SOUNDBOARD_SAFETY_RELEASE_MS);

  const release = () => {
    // The timer, the end of the sound, a mute, a stop or a newer pad may all call release. Only
    // the first call finds the entry, so the player is ended once.
    if (!sounding.some((entry) => entry.id === id)) return;
    sounding = sounding.filter((entry) => entry.id !== id);
    unregister();
    clearTimeout(safety);
    endSound(player);
  };

  // The entry has to be in the list before anything below can throw. Otherwise the release in the
  // catch block would return early and leave the player open.
  sounding = [...sounding, { id, padId, player, release }];
  try {
    player.volume = SOUNDBOARD_DEFAULT_VOLUME;
    unregister = audioSourceRegistry.register({
      id: `soundboard-${id}`,
      type: 'soundboard',
      // Muting ends the clip for good, and unmuting doesn't bring it back.
      setMuted: (isMuted) => isMuted && release(),
      stop: release,
    });
    player.addListener('playbackStatusUpdate', ({ didJustFinish }) => didJustFinish && release());
    player.play();
  } catch (error) {
    // Cleans up first, then lets playRemoteSoundboardPad log the error and report PLAY_ERROR.
    release();
    throw error;
  }
}
