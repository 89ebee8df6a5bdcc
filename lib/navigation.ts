import { router } from 'expo-router';
import { Keyboard } from 'react-native';
import { getActiveView } from '@/lib/active-view';
import { session } from '@/lib/session';
import type { ChatKind } from '@/shared/wire/chat';

/** Goes back, or to `parent` if there is no screen to go back to, for example after opening a link. */
export function goBackOrParent(parent = '/(tabs)/messages'): void {
  // React Native 0.86 leaves it open if a web view on the next screen takes the focus (react-native pull request 57584).
  Keyboard.dismiss();
  if (router.canGoBack()) router.back();
  // Signed-out users can open some screens by link, but no tab.
  else router.replace(parent.startsWith('/(tabs)') && !session.userId() ? '/login' : parent);
}

/** Opens a route so that going back from it stays within the application. */
export function navigateWithHomeBeneath(route: string): void {
  try {
    if (router.canGoBack()) {
      router.push(route);
      return;
    }
    router.replace('/(tabs)');
    // The home screen must be mounted before another one can be pushed.
    setTimeout(() => router.push(route), 0);
  } catch {
    router.push(route);
  }
}

export interface ChatTarget {
  /** A user's id, or a group's. */
  targetId: string;
  kind: ChatKind;
}

let openChatInRoom = (_target: ChatTarget): boolean => false;

/** Called by the room, which opens chats in a sheet. `open` returns false if no room is on screen. */
export function connectRoomChats(open: typeof openChatInRoom): void {
  openChatInRoom = open;
}

/** Opens a chat: in a sheet if a room is on screen, else as a screen. */
export function openChat(targetId: string, kind: ChatKind = 'dm'): void {
  if (openChatInRoom({ targetId, kind })) return;
  // The user comes from the card of the person with whom they are chatting.
  if (getActiveView() === `${kind === 'dm' ? 'chat' : 'group'}:${targetId}`) return;
  const folder = kind === 'group' ? 'group' : 'dm';
  router.push(`/(tabs)/messages/${folder}/${encodeURIComponent(targetId)}`);
}

export interface TabRoute {
  name: string;
  params?: object;
  state?: { index?: number; routes?: readonly TabRoute[] };
}

const PATHS_WITHOUT_TABS = ['dm', 'group', 'starred', 'new-dm', 'new-group'].map(
  (name) => `/messages/${name}`,
);

/** Whether the tab bar is shown: chats need the whole height. */
export function shouldShowTabBar(
  { name, params, state }: TabRoute,
  options: { tabBarStyle?: unknown } = {},
  path?: string,
): boolean {
  if ((options.tabBarStyle as { display?: string } | undefined)?.display === 'none') return false;
  const pathWithoutGroup = path?.replace(/^\/\(tabs\)/, '');
  if (pathWithoutGroup && PATHS_WITHOUT_TABS.some((prefix) => pathWithoutGroup.startsWith(prefix)))
    return false;
  if (name !== 'messages') return true;

  const focused = state?.routes?.[state.index ?? state.routes.length - 1];
  if (focused) return focused.name === 'index';
  // The parameters only count until the tab has opened: later, they may name a chat that the user has left.
  const target = (params as { screen?: unknown } | undefined)?.screen;
  return typeof target !== 'string' || !target || target === 'index';
}
