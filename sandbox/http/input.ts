// Readers for bodies and queries, which can't be trusted: each gives a value of the wanted type, or nothing.
import { isOwnPath } from './addresses';
import { refuse } from './refusal';

export type Body = Record<string, unknown>;

const LONGEST_ADDRESS = 500;

/** The trimmed text, or "" when there is none. */
export const text = (value: unknown): string => (typeof value === 'string' ? value.trim() : '');

/** Control characters that change the direction of the text after them: "ecila" is then read as "alice". */
const TURNING_MARKS = /[\u202a-\u202e\u2066-\u2069]/g;
/** Any character that can be seen on the screen. */
const VISIBLE = /[^\p{Cf}\p{Cc}\p{Z}\p{M}\u2800\u3164\u115f\u1160\uffa0]/u;

/** A text for others to read, without marks that reorder it; "" if nothing of it can be seen. */
export function legible(value: unknown): string {
  const found = text(value).replace(TURNING_MARKS, '');
  return VISIBLE.test(found) ? found : '';
}

/** The trimmed text, at most `longest` characters; refused when it is missing or longer. */
export function requiredText(value: unknown, name: string, longest = 500): string {
  const found = legible(value);
  if (!found) throw refuse(400, 'MISSING_FIELDS', `${name} is required.`);
  if (found.length > longest)
    throw refuse(400, 'TEXT_TOO_LONG', `${name} is too long (at most ${longest} characters).`);
  return found;
}

/**
 * A display name in one line. Clients recognise anonymous users by the name "Anonymous" and hide their
 * ids. "System joined the room" would look like a message of the application.
 */
export function displayNameIn(value: unknown): string {
  const name = requiredText(value, 'Display name', 30).replace(/\s+/g, ' ');
  if (/^(?:anonymous|system)$/i.test(name)) throw refuse(400, 'INVALID_NAME', 'Choose another name.');
  return name;
}

/**
 * The path of an uploaded picture, or null for none. Pictures on other hosts are refused, because those hosts would
 * learn the IP address of everybody who sees them. The current picture (`held`) is always accepted.
 */
export function ownPicture(value: unknown, held?: string | null): string | null {
  const found = text(value);
  if (!found) return null;
  if (found === held || (isOwnPath(found) && found.length <= LONGEST_ADDRESS)) return found;
  throw refuse(400, 'INVALID_PICTURE', 'Upload the picture first.');
}

export function number(value: unknown): number | null {
  const found = typeof value === 'string' && value.trim() !== '' ? Number(value) : value;
  return typeof found === 'number' && Number.isFinite(found) ? found : null;
}

export function requiredNumber(value: unknown, name: string): number {
  const found = number(value);
  if (found === null) throw refuse(400, 'INVALID_INPUT', `${name} must be a number.`);
  return found;
}

export const inRange = (value: number, least: number, most: number): number =>
  Math.min(most, Math.max(least, value));

export const flag = (value: unknown): boolean => value === true || value === 'true';

export const texts = (value: unknown): string[] =>
  Array.isArray(value) ? value.filter((item): item is string => typeof item === 'string') : [];

/** One page of a list with page numbers, from 1 on. Numbers beyond the end give the last page. */
export function numberedPage<T>(
  list: readonly T[],
  query: { page?: string; pageSize?: string },
  defaultSize = 20,
) {
  const pageSize = inRange(Math.floor(number(query.pageSize) ?? defaultSize), 1, 100);
  const totalPages = Math.max(1, Math.ceil(list.length / pageSize));
  const page = inRange(Math.floor(number(query.page) ?? 1), 1, totalPages);
  return { items: list.slice((page - 1) * pageSize, page * pageSize), page, pageSize, totalPages };
}

/** One page of a list. The cursor is the index of the next item. */
export function page<T>(list: readonly T[], query: { cursor?: string; limit?: string }, defaultLimit = 20) {
  const start = Math.max(0, number(query.cursor) ?? 0);
  const limit = Math.min(100, Math.max(1, number(query.limit) ?? defaultLimit));
  const end = start + limit;
  return { items: list.slice(start, end), nextCursor: end < list.length ? String(end) : null };
}
