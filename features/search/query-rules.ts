// Decides whether a text is worth a search: it must be a complete id, or enough of a name.

const FULL_ID = /^[0-9a-f]{24}$/i;
/** The end of a full id, see `shortId`. */
const SHORT_ID = /^[0-9a-f]{6}$/i;
const NUMBER_ID = /^[0-9]{5,10}$/;
/** An id that a user has bought. */
const CUSTOM_ID = /^[A-Za-z0-9_-]{3,10}$/;

const SHORT_NUMBER = /^[0-9]{1,4}$/;
const BEGUN_SHORT_ID = /^(?=.*[0-9])[0-9a-f]{1,5}$/i;
const BEGUN_FULL_ID = /^[0-9a-f]{7,23}$/i;

const SHORTEST_NAME = 3;

export const normalizeSearchQuery = (text: string): string => text.trim().replace(/\s+/g, ' ');

export const isFullObjectId = (text: string): boolean => FULL_ID.test(text.trim());
export const isShortHexId = (text: string): boolean => SHORT_ID.test(text.trim());
export const isNumericDisplayId = (text: string): boolean => NUMBER_ID.test(text.trim());
export const isCustomId = (text: string): boolean => CUSTOM_ID.test(text.trim());

export const isCompleteId = (text: string): boolean =>
  isFullObjectId(text) || isShortHexId(text) || isNumericDisplayId(text);

/** An incomplete id, which the user is still typing. It would only find wrong results. */
export function isPartialId(text: string): boolean {
  const id = text.trim();
  return !isCompleteId(id) && [SHORT_NUMBER, BEGUN_SHORT_ID, BEGUN_FULL_ID].some((form) => form.test(id));
}

export const isValidNameQuery = (text: string): boolean =>
  !isPartialId(text) && text.trim().length >= SHORTEST_NAME;

/** The bounds of all texts that begin with `text`. Not used yet. */
export function getPrefixRangeBounds(text: string): [string, string] {
  const start = text.trim().toLowerCase();
  if (!start) return ['', ''];
  const last = start.length - 1;
  return [start, start.slice(0, last) + String.fromCharCode(start.charCodeAt(last) + 1)];
}

export function classify(text: string): { canSearch: boolean; isUnderMinChars: boolean } {
  const query = normalizeSearchQuery(text);
  const isComplete = isCompleteId(query);
  const isTooShort = query.length > 0 && query.length < SHORTEST_NAME;
  return {
    canSearch: isComplete || isValidNameQuery(query),
    isUnderMinChars: isPartialId(query) || (!isComplete && isTooShort),
  };
}
