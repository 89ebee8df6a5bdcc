/*
 * Checks which queries contain a video id and which give null.
 */
import { directVideoId } from './direct-id';

const ID = 'ABC-efg_123';

// A plain id must match as a whole, so 10 or 12 characters fail, while a link uses the first 11
// and drops `xyz`. Of two `v` parameters, the last one counts.
test.each([
  [`  ${ID}  `, ID],
  ['ABCDEFGHIJ', null],
  ['ABCDEFGHIJKL', null],
  [`https://youtu.be/${ID}?t=30`, ID],
  [`www.youtube.com/watch?list=x&v=aaaaaaaaaaa&v=${ID}&t=2`, ID],
  [`look: https://m.youtube.com/watch?v=${ID}`, ID],
  [`youtube.com/shorts/${ID}xyz`, ID],
  [`youtube.com/live/${ID}`, ID],
  [`https://YOUTU.BE/${ID}`, null],
  [`https://example.com/watch?v=${ID}`, null],
  ['old songs', null],
  ['', null],
])('reads the query %p as the video id %p', (query, id) => {
  expect(directVideoId(query)).toBe(id);
});
