/** @jest-environment node */
import { Publisher } from './publisher';

/** A client's offer with one microphone for each direction. */
const offer = (...directions: string[]) =>
  [
    'v=0',
    'o=- 1 1 IN IP4 127.0.0.1',
    's=-',
    't=0 0',
    `a=group:BUNDLE ${Object.keys(directions).join(' ')}`,
    ...directions.flatMap((direction, mid) => [
      'm=audio 9 UDP/TLS/RTP/SAVPF 111',
      'c=IN IP4 0.0.0.0',
      'a=ice-ufrag:user',
      'a=ice-pwd:passwordpasswordpassword',
      `a=fingerprint:sha-256 ${Array(32).fill('00').join(':')}`,
      'a=setup:actpass',
      `a=mid:${mid}`,
      `a=${direction}`,
      `a=msid:- microphone-${mid}`,
      'a=rtcp-mux',
      'a=rtpmap:111 opus/48000/2',
    ]),
    '',
  ].join('\r\n');

test('rejects no section when a user closes the microphone and opens it again', async () => {
  const publisher = new Publisher({ bind: '127.0.0.1', announce: '127.0.0.1' }, () => {});
  await publisher.answer(offer('sendonly'));
  await publisher.answer(offer('inactive'));
  const answer = await publisher.answer(offer('inactive', 'sendonly'));
  await publisher.close();
  expect(answer.match(/^m=audio \d+/gm)).toEqual(['m=audio 9', 'm=audio 9']);
});
