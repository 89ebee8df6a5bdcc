/*
 * Checks which media URLs are moved to the API's host and which come back unchanged, including
 * empty and null ones.
 */
import { env } from '@/config/env';
import { rebasePublicMediaUrl } from './rebase-public-media-url';

beforeAll(() => {
  // The function reads `env` at each call, so setting it here is enough. The base URL's trailing
  // slash mustn't appear doubled in results.
  Object.assign(env, { apiBaseUrl: 'https://api.test/', publicMediaHost: 'media.test' });
});

test("moves public media from former hosts to the API's host", () => {
  const here = 'https://api.test/m/public/media/voice/a.m4a?v=2';
  expect(rebasePublicMediaUrl('http://old.test/m/public/media/voice/a.m4a?v=2')).toBe(here);
  expect(rebasePublicMediaUrl('https://media.test/public/media/voice/a.m4a?v=2')).toBe(here);
});

test.each(['https://other.test/public/media/a.m4a', 'https://old.test/m/uploads/a.m4a', '', null])(
  "doesn't change %p, which is no public media of Tavrio",
  (other) => expect(rebasePublicMediaUrl(other)).toBe(other),
);
