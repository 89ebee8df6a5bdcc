// Why a recording does not play, out of whatever words the phone has for it.

export type PlaybackProblem = 'network' | 'missing' | 'format' | 'other';

const SIGNS: [PlaybackProblem, RegExp][] = [
  ['network', /network|connection|timeout|offline/i],
  ['missing', /404|not found|does not exist/i],
  ['format', /format|codec|unsupported|decode/i],
];

/** Some players only say that it failed: then the server tells whether the file is still there. */
export async function playbackProblem(words: string, address: string): Promise<PlaybackProblem> {
  const known = SIGNS.find(([, sign]) => sign.test(words))?.[0];
  if (known) return known;
  const answer = await fetch(address, { method: 'HEAD' }).catch(() => null);
  return answer?.status === 404 ? 'missing' : 'other';
}
