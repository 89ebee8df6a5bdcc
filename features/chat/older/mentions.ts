// Names after an "@": whom the composer offers while one is typed, and whom a text mentions.
export interface MentionUser {
  userId: string;
  username: string;
  displayName?: string;
}

/** What mentions everybody in the group. */
export const EVERYONE = 'all';
const MAX_OFFERED = 7;

const nameOf = ({ displayName, username }: MentionUser): string => displayName || username;

/** Where the name that is being typed begins; -1 while none is. */
function startOfMention(text: string): number {
  const at = text.lastIndexOf('@');
  return at === 0 || text[at - 1] === ' ' ? at : -1;
}

/** The people to choose from, besides everybody; null while nobody is being mentioned. */
export function mentionChoices(text: string, people: readonly MentionUser[]): MentionUser[] | null {
  const start = startOfMention(text);
  if (start < 0) return null;
  const wanted = text.slice(start + 1).toLowerCase();
  return people
    .filter(({ username, displayName = '' }) =>
      [username, displayName].some((name) => name.toLowerCase().includes(wanted)),
    )
    .slice(0, MAX_OFFERED);
}

export const completeMention = (text: string, chosen: MentionUser | typeof EVERYONE): string =>
  `${text.slice(0, startOfMention(text))}@${chosen === EVERYONE ? EVERYONE : nameOf(chosen)} `;

/** User ids, and "all" for everybody; nothing where nobody is mentioned. */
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
