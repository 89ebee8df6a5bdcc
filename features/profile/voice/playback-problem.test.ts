/*
 * Checks that the error's text decides first, and that the file's status counts only when the text
 * tells nothing.
 */
import { playbackProblem } from './playback-problem';

afterEach(() => jest.restoreAllMocks());

test.each([
  ['The Internet connection appears to be offline', 200, 'network'],
  ['Response code: 404', 200, 'missing'],
  ['Unsupported codec', 404, 'format'],
  ['Playback error (code 4)', 404, 'missing'],
  ['Playback error (code 4)', 200, 'other'],
])("the error %p with the file's status %p means %p", async (words, status, problem) => {
  // Stands in for the HEAD request; only the status matters.
  jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(null, { status }));
  expect(await playbackProblem(words, 'https://api.test/m/a.m4a')).toBe(problem);
});
