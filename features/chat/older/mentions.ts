// Suggests users while a mention is typed, and finds the mentions in a finished text.
import { contains } from '@/lib/search-text';

export interface MentionUser {
  userId: string;
  username: string;
  displayName?: string;
}

/** "@all" mentions everybody in the group. */
export const EVERYONE = 'all';
const MAX_SUGGESTIONS = 7;

const nameOf = ({ displayName, username }: MentionUser): string => displayName || username;

/** The index of the "@" of the mention that is being typed, or -1. */
function startOfMention(text: string): number {
  const at = text.lastIndexOf('@');
  return at === 0 || text[at - 1] === ' ' ? at : -1;
}

/** The users to suggest; null if no mention is being typed. */
export function mentionChoices(text: string, people: readonly MentionUser[]): MentionUser[] | null {
  const start = startOfMention(text);
  if (start < 0) return null;
  const typedName = text.slice(start + 1);
  return people
    .filter(({ username, displayName = '' }) =>
      [username, displayName].some((name) => contains(name, typedName)),
    )
    .slice(0, MAX_SUGGESTIONS);
}

export const completeMention = (text: string, chosen: MentionUser | typeof EVERYONE): string =>
  `${text.slice(0, startOfMention(text))}@${chosen === EVERYONE ? EVERYONE : nameOf(chosen)} `;

/**
 * The ids of the mentioned users, and "all" for everybody. Undefined if the text mentions nobody. A name also
 * counts inside a longer word: "@allison" mentions everybody.
 */
export function mentionsIn(text: string, people: readonly MentionUser[]): string[] | undefined {
  const mentioned = people.filter(
    (person) => text.includes(`@${nameOf(person)}`) || text.includes(`@${person.username}`),
  );
  const ids = [
    ...(text.includes(`@${EVERYONE}`) ? [EVERYONE] : []),
    ...mentioned.map(({ userId }) => userId),
  ];
  return ids.length > 0 ? ids : undefined;
}
