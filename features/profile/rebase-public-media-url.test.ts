import { env } from '@/config/env';
import { rebasePublicMediaUrl } from './rebase-public-media-url';

test("loads public media from the API's host", () => {
  Object.assign(env, { apiBaseUrl: 'https://api.test/', publicMediaHost: 'media.test' });
  const here = 'https://api.test/m/public/media/voice/a.m4a?v=2';
  expect(rebasePublicMediaUrl('http://old.test/m/public/media/voice/a.m4a?v=2')).toBe(here);
  expect(rebasePublicMediaUrl('https://media.test/public/media/voice/a.m4a?v=2')).toBe(here);
  for (const other of ['https://other.test/public/media/a.m4a', 'https://old.test/m/uploads/a.m4a', '', null])
    expect(rebasePublicMediaUrl(other)).toBe(other);
});
