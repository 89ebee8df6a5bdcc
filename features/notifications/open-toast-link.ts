import { router } from 'expo-router';
import { Linking } from 'react-native';
import { openRoom } from '@/features/room-session/open-room';
import { openChat } from '@/lib/navigation';
import { linkId } from './link-id';

const SCHEME = 'tavrio://';

const withId: [prefix: string, open: (id: string) => unknown][] = [
  ['tavrio://rooms/', (id) => openRoom(id)],
  ['tavrio://messages/', (id) => openChat(id, 'dm')],
  ['tavrio://groups/', (id) => openChat(id, 'group')],
  ['tavrio://user/', (id) => router.push(`/user/${encodeURIComponent(id)}`)],
];

const places: [prefix: string, route: string][] = [
  ['tavrio://friends', '/(tabs)/friends?requests=true'],
  ['tavrio://wallet', '/wallet'],
  ['tavrio://clan', '/clan'],
  ['tavrio://family', '/clan'],
  ['tavrio://profile/cp', '/(tabs)/profile'],
  ['tavrio://cp', '/(tabs)/profile'],
];

/** Opens the address of a toast. Unlike the list of notifications it follows every address, also those of others. */
export function openToastLink(link: string): void {
  const named = withId.find(([prefix]) => link.startsWith(prefix));
  if (named) {
    const id = linkId(link, named[0]);
    if (id) named[1](id);
    return;
  }
  const place = places.find(([prefix]) => link.startsWith(prefix));
  if (place) router.push(place[1]);
  else if (link.startsWith(SCHEME)) openRoute(link);
  else openOutside(link);
}

function openRoute(link: string): void {
  try {
    router.push(`/${link.slice(SCHEME.length)}`);
  } catch {
    openOutside(link);
  }
}

function openOutside(link: string): void {
  Linking.openURL(link).catch(() => {});
}
