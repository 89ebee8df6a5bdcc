import { findMetadata } from './file-metadata';

const PLACE = '+28.6139+077.2090/';
const GONE = '\0'.repeat(PLACE.length);

/** A number as big-endian bytes. */
const number = (value: number, bytes: number) =>
  String.fromCharCode(
    ...Array.from({ length: bytes }, (_, i) => (i < bytes - 4 ? 0 : value >>> (8 * (bytes - 1 - i))) & 255),
  );
const box = (type: string, content: string) => number(8 + content.length, 4) + type + content;
const chunk = (type: string, content: string) =>
  `${type}${String.fromCharCode(content.length)}\0\0\0${content}`;
const gifEnd = String.fromCharCode(...Array.from({ length: 256 }, (_, i) => 255 - i));

/** Numbers of four bytes each. */
const longs = (...values: number[]) => values.map((value) => number(value, 4)).join('');
/** A drone's position track: three samples in two chunks, from byte `at` on. The last chunk claims more than it has. */
const flight = (at: number) =>
  box(
    'mdia',
    box('hdlr', `${longs(0, 0)}text`) +
      box(
        'minf',
        box('hdlr', `${longs(0, 0)}alis`) +
          box(
            'stbl',
            box('stsc', longs(0, 2, 1, 2, 1, 2, 9, 1)) +
              box('stsz', longs(0, 0, 3, 4, 5, PLACE.length - 9)) +
              box('stco', longs(0, 2, at, at + 9)),
          ),
      ),
  );
/** An MP4 that contains `place` wherever phones write it. `renameBox` changes the types of boxes with metadata. */
const film = (place: string, renameBox = (type: string) => type) =>
  box('ftyp', 'isom') +
  `${number(1, 4)}mdat${number(16 + 30 + place.length, 8)}` +
  'udta, and all that is seen too'.padEnd(30) +
  place +
  box(
    'moov',
    box('trak', box('mdia', box('hdlr', `${longs(0, 0)}vide`)) + box(renameBox('udta'), place)) +
      box('trak', flight(58)) +
      box(renameBox('meta'), place),
  ) +
  `${number(0, 4)}${renameBox('uuid')}${place}`;
/** A film that was cut off in a download. Its index comes before its data. */
const halfFilm = (place: string) =>
  `${box('ftyp', 'isom')}${box('moov', box('trak', flight(196)))}${number(99, 4)}mdat${place}`;
const webm = (tags: string) =>
  `\x1aE\xdf\xa3\x81-\x18S\x80g\x01${'\xff'.repeat(7)}\x12T\xc3g\x92${tags}\x1fC\xb6u\x84seen`;
const webp = (flags: string, type: string, place: string) =>
  `RIFF\0\0\0\0WEBP${chunk('VP8X', `${flags}123456789`)}${chunk(type, place)}${chunk('ANMF', 'seen')}`;
const gif = (place: string) => `GIF89a!\xff\x0bXMP DataXMP${place}\x01${gifEnd}seen`;

test.each([
  ['MP4', film(PLACE), film(GONE, () => 'free')],
  ['half-downloaded MP4', halfFilm(PLACE.slice(0, 12)), halfFilm(GONE.slice(0, 12))],
  ['WebM', webm(PLACE), webm(`\xec\x01${number(9, 7)}${'\0'.repeat(9)}`)],
  ['half-downloaded WebM', webm(PLACE).slice(0, -24), webm('\xec\x01\0').slice(0, -9)],
  ['WebP', webp('\x1e', 'EXIF', PLACE), webp('\x12', 'JUNK', GONE)],
  ['GIF', gif(PLACE), gif('\x01'.repeat(PLACE.length))],
])('removes the place from a %s, and changes nothing that is played', async (_, before, after) => {
  const file = Buffer.from(before, 'latin1');
  const read = (at: number, count: number) => Uint8Array.from(file.subarray(at, at + count));
  for (const [at, bytes] of await findMetadata(file.length, read)) file.set(bytes, at);
  expect(file.toString('latin1')).toBe(after);
});
