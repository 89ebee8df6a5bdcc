// The songs on the phone, and the module that plays them into the microphone.
import { host, type NativeValue } from '../lent';
import { answers, expoModules } from '../modules';
import { files } from './files';

/** The length of each song. */
const SONGS_MS = { Monsoon: 3000, Sitara: 60_000 };
const POLL_MS = 100;

const songs = Object.entries(SONGS_MS).map(([title, ms], at) => {
  const uri = `file:///storage/Music/${title}.mp3`;
  files.set(uri, new Uint8Array(1000));
  return { id: String(at + 1), filename: `${title}.mp3`, uri, mediaType: 'audio', duration: ms / 1000 };
});
const granted = { status: 'granted', granted: true, canAskAgain: true, expires: 'never' };

answers.expo.ExpoMediaLibrary = {
  MediaType: { audio: 'audio', photo: 'photo', video: 'video', unknown: 'unknown' },
  SortBy: { default: 'default', creationTime: 'creationTime' },
  getPermissionsAsync: () => granted,
  requestPermissionsAsync: () => granted,
  getAssetsAsync: () => ({ assets: songs, hasNextPage: false, endCursor: '', totalCount: songs.length }),
};

const player = { isPlaying: false, positionMs: 0, durationMs: -1 };

/** Plays in real time, and reports the end. */
function advance(): void {
  if (!player.isPlaying) return;
  player.positionMs += POLL_MS;
  if (player.positionMs < player.durationMs) return;
  player.isPlaying = false;
  expoModules.TavrioMusicMixer.emit('onEnded');
}
host.timer(advance, POLL_MS, true);

answers.expo.TavrioMusicMixer = {
  attach: () => true,
  load(uri: string) {
    const durationMs = uri.includes('Monsoon') ? SONGS_MS.Monsoon : SONGS_MS.Sitara;
    Object.assign(player, { isPlaying: false, positionMs: 0, durationMs });
    host.log('info', `the microphone plays ${uri}`);
    return files.has(uri);
  },
  play: () => void Object.assign(player, { isPlaying: true }),
  pause: () => void Object.assign(player, { isPlaying: false }),
  stop: () => void Object.assign(player, { isPlaying: false }),
  seekTo: (positionMs: number) => void Object.assign(player, { positionMs }),
  getPositionMs: () => player.positionMs,
  getDurationMs: () => player.durationMs,
  setGain: () => null,
  setDropVoice: () => null,
  isVoiceChangerAvailable: () => true,
  setVoiceChangerActive: () => null,
  setVoiceChangerParams: () => null,
  setSuperNoiseCancellation: () => null,
} satisfies NativeValue;
