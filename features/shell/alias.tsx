// Routes that exist only in links, push notifications and older versions. They redirect to the right screen.
import { router, useLocalSearchParams, useNavigation } from 'expo-router';
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { openRoom } from '@/features/room-session/open-room';
import { openChat, type TabRoute } from '@/lib/navigation';
import { session } from '@/lib/session';
import type { ChatKind } from '@/shared/wire/chat';
import { useAuthStore } from '@/store/auth.store';
import { useRoomStore } from '@/store/room.store';
import { colors } from '@/ui/theme';

/** The parameters of the route. If one is given several times, the first counts. */
export function useTextParams(): Record<string, string | undefined> {
  const params = useLocalSearchParams();
  return Object.fromEntries(
    Object.entries(params).map(([name, value]) => [name, Array.isArray(value) ? value[0] : value]),
  );
}

const AliasSpinner = () => (
  <View style={styles.page}>
    <ActivityIndicator size="large" color={colors.accent.gold} />
  </View>
);

/**
 * Replaces the current route, so that going back doesn't lead here. If the screen below is the right one already, for
 * example because the user has tapped a notification about it, returns to that screen instead of opening it again.
 */
export function Alias({ to }: { to: string }) {
  const isSignedIn = useAuthStore((s) => s.userId !== null);
  const isForSignedIn = !to.startsWith('/(auth)/');
  const target = isSignedIn === isForSignedIn ? to : isSignedIn ? '/(tabs)' : '/login';
  const navigation = useNavigation();
  useEffect(() => {
    const { routes = [], index = 0 } = navigation.getState() ?? {};
    const isBelow = `/${routes[index - 1]?.name}` === target.split('?')[0];
    if (isBelow) router.dismissTo(target);
    else router.replace(target);
  }, [navigation, target]);
  return <AliasSpinner />;
}

/** The chat that the user sees on `route`, if any. */
function chatOn({ name, params = {}, state }: TabRoute): TabRoute | undefined {
  if (/^(dm|group)\//.test(name)) return { name, params };
  const focused = state?.routes?.[state.index ?? state.routes.length - 1];
  if (focused) return chatOn(focused);
  // A page that a link has opened has no state before the next navigation, only parameters.
  const { screen, params: inner } = params as { screen?: string; params?: object };
  return screen ? chatOn({ name: screen, params: inner }) : undefined;
}

/** Opens a chat: inside the room if the user comes from one, otherwise as a screen that replaces this one. */
export function ChatAlias({ id, kind }: { id?: string; kind: ChatKind }) {
  const navigation = useNavigation();
  useEffect(() => {
    const { routes = [], index = 0 } = navigation.getState() ?? {};
    if (!session.userId()) {
      router.replace('/login');
    } else if (!id) {
      router.replace('/(tabs)/messages');
    } else if (useRoomStore.getState().activeRoomId && routes[index - 1]?.name === 'room/[id]') {
      onceInRoom(() => openChat(id, kind));
      router.back();
    } else {
      // For example, the user has left a chat for a moment, and returns by a notification. If it is about the same chat, it is
      // not opened again. Another one replaces it, or "back" would lead through all chats from which the user came.
      const below = routes[index - 1];
      const open = below && chatOn(below);
      if (open) router.back();
      const isSame = open?.name.startsWith(`${kind}/`) && Object.values(open.params ?? {}).includes(id);
      if (!isSame) router.replace(`/(tabs)/messages/${kind}/${encodeURIComponent(id)}`);
    }
  }, [navigation, id, kind]);
  return <AliasSpinner />;
}

const MAX_WAIT_MS = 2_000;

/** Runs the action once the room screen is in front again. */
function onceInRoom(action: () => void): void {
  const stop = useRoomStore.subscribe(({ isInRoomScreen, isMinimized }) => {
    if (!isInRoomScreen || isMinimized) return;
    stop();
    action();
  });
  setTimeout(stop, MAX_WAIT_MS);
}

/**
 * Opens a room over the previous screen, where the user stays if the room doesn't let them in. Ignores
 * `autoJoinSeat`, which takes a seat at a game table without asking: a link could name a table with any price.
 */
export function RoomAlias({ id, autoJoinSeat: _, ...parameters }: Record<string, string | undefined>) {
  // A string, because the effect below would run again for each new object.
  const query = new URLSearchParams(
    Object.entries(parameters).filter((entry): entry is [string, string] => entry[1] !== undefined),
  ).toString();
  useEffect(() => {
    if (router.canGoBack()) router.back();
    else router.replace(session.userId() ? '/(tabs)' : '/login');
    if (!id || !session.userId()) return;
    // The previous screen must be there first.
    setTimeout(() => void openRoom(id, Object.fromEntries(new URLSearchParams(query))), 0);
  }, [id, query]);
  return <AliasSpinner />;
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: '#05030a' },
});
