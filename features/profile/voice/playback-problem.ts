// Finds out why a recording doesn't play, from the phone's error message.

export type PlaybackProblem = 'network' | 'missing' | 'format' | 'other';

const SIGNS: [PlaybackProblem, RegExp][] = [
  ['network', /network|connection|timeout|offline/i],
  ['missing', /404|not found|does not exist/i],
  ['format', /format|codec|unsupported|decode/i],
];

/** The reason for a playback error. If its text doesn't tell, a request checks whether the file still exists. */
export async function playbackProblem(words: string, address: string): Promise<PlaybackProblem> {
  const known = SIGNS.find(([, sign]) => sign.test(words))?.[0];
  if (known) return known;
  const answer = await fetch(address, { method: 'HEAD' }).catch(() => null);
  return answer?.status === 404 ? 'missing' : 'other';
}
