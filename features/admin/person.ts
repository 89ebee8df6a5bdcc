// How the console displays people, and finds them by what is typed.

import { shortId } from '@/lib/short-id';
import type { AdminUser, AppVersionRecord } from '@/shared/wire/admin';
import type { ConsolePerson } from '@/shared/wire/admin-content';
import { colors } from '@/ui/theme';

export const nameOf = ({ displayName, username }: Pick<AdminUser, 'displayName' | 'username'>): string =>
  displayName || username || '';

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

export const isCalled = (name: string) => (user: AdminUser) =>
  [user._id, user._id.slice(-6), user.displayId, user.username, user.email].some(
    (one) => one?.toLowerCase() === name,
  );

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
