/*
 * Maps a notification to a navigation call through one chain of tests, where the first match wins.
 * The link is first cut down to its path, then compared with known prefixes; some branches also
 * accept a category. Links that need an id open nothing when it is missing or unusable, and a
 * notification that matches no branch does nothing.
 */
import { router } from 'expo-router';
import { askToJoinAgency } from '@/features/agencies/ask-to-join';
import { openRoom } from '@/features/room-session/open-room';
import { openChat } from '@/lib/navigation';
import type { NotificationRecord } from '@/shared/wire/notification';
import { linkId } from '../link-id';

/** Opens what a notification points to. The link decides, the category stands in for a missing one. */
export function openNotification({ category, deepLink, payload }: NotificationRecord): void {
  // Query and hash go first, then the closing slashes: "rooms/r1/?a=1" becomes "rooms/r1/" and
  // then "rooms/r1". In the other order the slash before the question mark would stay.
  const link = (deepLink ?? '').replace(/[?#].*$/s, '').replace(/\/+$/, '');
  const isOneOf = (...prefixes: string[]) => prefixes.some((prefix) => link.startsWith(prefix));
  const idAfter = (prefix: string) => {
    const id = linkId(link, prefix);
    // An id with a slash is a longer path, such as "r1/admin", and is refused rather than opened
    // as a room or chat.
    return id?.includes('/') ? null : id;
  };
  const withId = (prefix: string, open: (id: string) => unknown) => {
    const id = idAfter(prefix);
    if (id) open(id);
  };

  // Stands first so that a friend request leads to the requests even if its link names a room. The
  // other categories are tested later and give way to the links above them.
  if (isOneOf('tavrio://friends') || category === 'friend_request') {
    router.push('/(tabs)/friends?requests=true');
  } else if (isOneOf('tavrio://rooms/')) {
    withId('tavrio://rooms/', (id) => openRoom(id));
  } else if (isOneOf('tavrio://messages/')) {
    withId('tavrio://messages/', (id) => openChat(id, 'dm'));
  } else if (isOneOf('tavrio://groups/')) {
    withId('tavrio://groups/', (id) => openChat(id, 'group'));
  } else if (`${link}/`.startsWith('tavrio://moments/')) {
    // The test above puts back the slash that was cut off, so "moments" alone matches too. The id
    // is then null, which opens the whole feed.
    const id = idAfter('tavrio://moments/');
    router.push(id ? `/moments/${encodeURIComponent(id)}` : '/moments');
  } else if (isOneOf('tavrio://profile/cp', 'tavrio://cp')) {
    router.push('/(tabs)/profile');
  } else if (isOneOf('tavrio://user/') || category === 'follow') {
    // The link may name no user here, if only the category matched, so the id from the payload
    // goes along.
    openFollower(link, payload?.followerId);
  } else if (isOneOf('tavrio://wallet') || category === 'reward' || category === 'withdrawal') {
    router.push('/wallet');
  } else if (isOneOf('tavrio://clan', 'tavrio://family') || category === 'family_application') {
    router.push('/clan');
  } else if (isOneOf('tavrio://agency/')) {
    withId('tavrio://agency/', (id) => openAgency(id, category, payload?.agencyName));
  } else if (deepLink && (link === 'tavrio://ludo' || link === 'tavrio://teen-patti')) {
    // The table that one was invited to stands behind it.
    router.push(deepLink.replace('tavrio://', '/'));
  }
}

function openFollower(link: string, followerId?: string): void {
  // With an empty link the payload's id is used. Other links keep their scheme, as only the user
  // prefix is removed.
  const id = link.replace('tavrio://user/', '').trim() || String(followerId ?? '');
  // An address of another kind holds slashes, and opens nothing.
  if (id && id !== '.' && id !== '..' && !id.includes('/')) router.push(`/user/${encodeURIComponent(id)}`);
}

/** Invitations ask; all other news is for members. */
function openAgency(id: string, category?: string, name?: string): void {
  if (category === 'agency_request' || category === 'agency_target_settled') router.push('/agency');
  else askToJoinAgency(id, name);
}
