import { textOf } from '@/lib/api/json';

const ORNAMENT = /^[^\p{L}\p{N}]+/u;
const TAG_LENGTH = 4;

/** A family's name without the crowns and stars before it; whole when it is made of nothing else. */
export const plainName = (name: string): string => textOf(name).replace(ORNAMENT, '').trim() || name;

/** The beginning of a name as a tag: as many whole characters as the server has room for. */
export function defaultTag(name: string): string {
  let tag = '';
  for (const character of name.toUpperCase()) {
    if (tag.length + character.length > TAG_LENGTH) break;
    tag += character;
  }
  return tag;
}
