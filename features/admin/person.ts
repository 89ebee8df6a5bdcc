// How the console displays people, and finds them by what is typed.

import { shortId } from '@/lib/short-id';
import type { AdminUser, AppVersionRecord } from '@/shared/wire/admin';
import type { ConsolePerson } from '@/shared/wire/admin-content';
import { colors } from '@/ui/theme';

/** Servers may send null for deleted accounts. */
export const nameOf = (person?: Pick<AdminUser, 'displayName' | 'username'> | null): string =>
  person?.displayName || person?.username || '';

/** The public ID, or the end of the account's id if there is none. */
export const shortIdOf = ({ displayId, _id }: { displayId?: string | null; _id: string }): string =>
  displayId || shortId(_id);

/** "Mitali Rao · ID: 10641293". For deleted accounts, only the account's id is known. */
export const whoIs = (userId: string, person?: ConsolePerson): string =>
  person
    ? `${nameOf(person)} · ID: ${shortIdOf({ displayId: person.displayId, _id: userId })}`
    : `User ID: ${userId}`;

/** Normalises a typed name, to search for it and compare it. */
export const nameIn = (text: string): string => text.trim().replace(/^@/, '').toLowerCase();

/** What a user can be called. The ids come first: somebody may have chosen another user's id as a user name. */
const CALLS: ((user: AdminUser) => string | null | undefined)[] = [
  ({ _id }) => _id,
  ({ displayId }) => displayId,
  ({ username }) => username,
  ({ email }) => email,
  ({ _id }) => _id.slice(-6),
];

/** Finds the user whom a name from `nameIn` belongs to. */
export function findCalled(name: string, users: readonly AdminUser[] = []): AdminUser | undefined {
  for (const callOf of CALLS) {
    const found = users.find((user) => callOf(user)?.toLowerCase() === name);
    if (found) return found;
  }
  return undefined;
}

export function appVersionLabel({
  appVersion,
  appBuild,
  appUpdateStatus,
  latestAppVersion,
}: AppVersionRecord): { text: string; color: string } {
  if (!appVersion) return { text: 'App version: not seen yet', color: '#9a9aa8' };
  const version = `v${appVersion}${appBuild ? ` (${appBuild})` : ''}`;
  const latest = `(latest ${latestAppVersion || '?'})`;
  if (appUpdateStatus === 'unsupported')
    return { text: `${version} · Unsupported version`, color: '#ff5c5c' };
  if (appUpdateStatus === 'update_required')
    return { text: `${version} · Must update ${latest}`, color: '#ff5c5c' };
  if (appUpdateStatus === 'update_available')
    return { text: `${version} · Update available ${latest}`, color: '#ffb020' };
  return { text: `${version} · Up to date`, color: colors.status.success };
}
