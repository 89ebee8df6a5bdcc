// Addresses in links, pushes and older versions name paths where no screen lives. These lead on to the right one.
import { Redirect, router, useLocalSearchParams } from 'expo-router';
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { openRoom } from '@/features/room-session/open-room';
import { openChat } from '@/lib/navigation';
import { session } from '@/lib/session';
import type { ChatKind } from '@/shared/wire/chat';
import { useRoomStore } from '@/store/room.store';
import { colors } from '@/ui/theme';

/** The parameters of the address; of one given twice, the first. */
export function useTextParams(): Record<string, string | undefined> {
  const params = useLocalSearchParams();
  return Object.fromEntries(
    Object.entries(params).map(([name, value]) => [name, Array.isArray(value) ? value[0] : value]),
  );
}

export const AliasSpinner = () => (
  <View style={styles.page}>
    <ActivityIndicator size="large" color={colors.accent.gold} />
  </View>
);

/** Gives its own place in the stack to another route, so that going back never leads here. */
export const Alias = ({ to }: { to: string }) => (
  <>
    <Redirect href={to} />
    <AliasSpinner />
  </>
);

/** Opens a chat: within the room for somebody who is in one, else as a screen in place of this one. */
export function ChatAlias({ id, kind }: { id?: string; kind: ChatKind }) {
  useEffect(() => {
    const { activeRoomId, isInRoomScreen, isMinimized } = useRoomStore.getState();
    const isRoomInFront = activeRoomId !== null && isInRoomScreen && !isMinimized;
    if (!id) {
      router.replace('/(tabs)/messages');
    } else if (isRoomInFront && router.canGoBack()) {
      openChat(id, kind);
      router.back();
    } else {
      router.replace(`/(tabs)/messages/${kind}/${encodeURIComponent(id)}`);
    }
  }, [id, kind]);
  return <AliasSpinner />;
}

/** Opens a room over the screen before this one. A room that lets nobody in leaves the user there. */
export function RoomAlias({ id, ...parameters }: Record<string, string | undefined>) {
  const query = new URLSearchParams(
    Object.entries(parameters).filter((entry): entry is [string, string] => entry[1] !== undefined),
  ).toString();
  useEffect(() => {
    if (router.canGoBack()) router.back();
    else router.replace(session.userId() ? '/(tabs)' : '/');
    if (!id || !session.userId()) return;
    // The screen beneath must be there before something can lie upon it.
    setTimeout(() => void openRoom(id, Object.fromEntries(new URLSearchParams(query))), 0);
  }, [id, query]);
  return <AliasSpinner />;
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: '#05030a' },
});
