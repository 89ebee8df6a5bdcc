import { contains } from './search-text';

test.each([
  ['জয়া র\u09beয\u09bc', 'রা\u09df'],
  ['ज\u093cैदी', '\u095bैदी'],
  ['𝓟𝓻𝓲𝔂𝓪 👑', 'priya'],
  ['10490832', '১০৪৯'],
])('%s is found by %s', (name, typed) => expect(contains(name, typed)).toBe(true));
