import { textOf } from '@/lib/api/json';

const ORNAMENT = /^[^\p{L}\p{N}]+/u;
const TAG_LENGTH = 4;

/** For families without a motto of their own. */
export const USUAL_MOTTO = 'Active community & family on Tavrio ✨';

/** The name without the crowns and stars at its beginning. If it has nothing else, the whole name. */
export const plainName = (name: string): string => textOf(name).replace(ORNAMENT, '').trim() || name;

/** The beginning of a name as its tag: as many whole characters as the server accepts. "Red Lions" becomes "RED". */
export function defaultTag(name: string): string {
  let tag = '';
  for (const character of name.toUpperCase()) {
    if (tag.length + character.length > TAG_LENGTH) break;
    tag += character;
  }
  return tag.trimEnd();
}
