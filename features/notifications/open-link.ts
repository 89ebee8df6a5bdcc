import { router } from 'expo-router';
import { Linking } from 'react-native';
import { areFirstStepsOpen } from '@/features/onboarding/use-has-onboarded';
import { openRoom } from '@/features/room-session/open-room';
import { getCachedInstallRoomId } from '@/features/start-up/install-referrer';
import { keepLink } from '@/features/start-up/linked-page';
import { openChat } from '@/lib/navigation';

const SCHEME = 'tavrio://';

/** Opens links that consist of one of these names and an id. */
const openers = new Map<string, (id: string) => unknown>([
  ['rooms', (id) => openRoom(id)],
  ['messages', (id) => openChat(id, 'dm')],
  ['groups', (id) => openChat(id, 'group')],
  ['user', (id) => router.push(`/user/${encodeURIComponent(id)}`)],
]);

/** Links whose route has another path. All others lead to the route of the same path. */
const routes = new Map([
  ['friends', '/(tabs)/friends?requests=true'],
  ['wallet', '/wallet'],
  ['clan', '/clan'],
  ['family', '/clan'],
  ['profile', '/(tabs)/profile'],
  ['cp', '/(tabs)/profile'],
]);

/** Opens the link of a notification, for taps in the list as well as on a toast or push. */
export function openLink(link: string): void {
  if (!link.startsWith(SCHEME)) {
    openOutside(link);
    return;
  }
  const [path = '', query] = link.slice(SCHEME.length).replace(/#.*$/s, '').split('?');
  const parts = path.split('/').filter((part) => part.trim() !== '');
  if (parts.includes('.') || parts.includes('..')) return;
  if (areFirstStepsOpen()) {
    // Keep the room of an invitation: this link would replace it. The notification can still be opened from its list.
    if (!getCachedInstallRoomId()) keepLink(link);
    return;
  }
  const [place = '', id, ...rest] = parts;
  const open = openers.get(place);
  if (open) {
    if (id && rest.length === 0) open(id);
    return;
  }
  const screen = routes.get(place);
  // `navigate` doesn't open the screen in front a second time, but would replace one person's page by another's.
  const go = screen || !id ? router.navigate : router.push;
  try {
    go(screen ?? `/${parts.join('/')}${query ? `?${query}` : ''}`);
  } catch {
    openOutside(link);
  }
}

function openOutside(link: string): void {
  Linking.openURL(link).catch(() => {});
}
