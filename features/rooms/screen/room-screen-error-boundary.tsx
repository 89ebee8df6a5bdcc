/*
 * Shows its children until one of them throws while rendering, then replaces them with a message
 * and two buttons. React first takes the new state from `getDerivedStateFromError`, then calls
 * `componentDidCatch`, which reports the crash and mutes the microphone. The crash itself does not
 * leave the room: the room's store keeps its state, so that the user can go back in. Leaving tears
 * the room down first and navigates afterwards.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { reportClientError } from '@/lib/client-errors';
import { teardownRoom } from '@/lib/room-teardown';
import { useRoomStore } from '@/store/room.store';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';

interface Props {
  router: { replace: (route: string) => void };
  roomId?: string;
  /** Replaces the usual way of leaving the room. */
  onLeave?: () => Promise<unknown>;
  children: ReactNode;
}

interface State {
  /**
   * Kept apart from `error`, because code may throw null. The fallback must appear then, too, with
   * its general text.
   */
  hasError: boolean;
  error: Error | null;
}

/** Catches crashes of a room's screen. The user can enter the room again, or leave. */
export class RoomScreenErrorBoundary extends Component<Props, State> {
  override state: State = { hasError: false, error: null };

  /**
   * React may call this more than once for a crash, so it must have no side effects. Those are in
   * `componentDidCatch`.
   */
  static getDerivedStateFromError(error: Error): State {
    return { hasError: true, error };
  }

  override componentDidCatch(error: Error, { componentStack }: ErrorInfo): void {
    console.error('[RoomScreen] Caught room render crash:', error, componentStack);
    reportClientError(error, 'room-screen');
    // The user is still in the room, but no longer sees that others can hear them.
    useRoomStore.getState().setMicMuted(true);
  }

  /**
   * Mounts the children anew, with fresh local state. If they throw again, the boundary catches
   * that as well. The microphone stays muted until something else opens it.
   */
  private enterAgain = () => this.setState({ hasError: false, error: null });

  private leave = async () => {
    const { onLeave, roomId, router } = this.props;
    // Read when the button is pressed, because the active room may have changed since the crash.
    const { activeRoomId, leaveRoom } = useRoomStore.getState();
    try {
      // `onLeave` takes precedence, and no teardown is started here then. Without it, a room known
      // from either the props or the store is torn down. If neither knows one, resetting the store
      // is enough.
      if (onLeave) await onLeave();
      else if (roomId || activeRoomId) await teardownRoom();
      else leaveRoom();
    } catch (error) {
      console.error('[RoomScreenErrorBoundary] Error during room teardown on leave:', error);
    }
    // Separate from the first `try`, so that a failed teardown still takes the user out of the
    // broken screen.
    try {
      router.replace('/(tabs)');
    } catch {
      // There is no other way to navigate.
    }
  };

  override render(): ReactNode {
    const { hasError, error } = this.state;
    if (!hasError) return this.props.children;
    return (
      <View style={styles.screen}>
        <Icon name="warning" size={48} color={hues.amber[500]} />
        <Text accessibilityRole="header" style={styles.title}>
          Voice Room Encountered An Issue
        </Text>
        <Text style={styles.text}>
          {error?.message || 'An unexpected error occurred inside the voice room.'}
        </Text>
        <View style={styles.row}>
          <ZefaGoldButton title="Re-enter Room" onPress={this.enterAgain} />
          <Pressable onPress={this.leave} style={styles.leave}>
            <Text style={styles.leaveText}>Return to Lobby</Text>
          </Pressable>
        </View>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 28,
    gap: 12,
    backgroundColor: colors.background.base,
  },
  title: {
    fontFamily: fonts.displayBold,
    fontSize: 20,
    lineHeight: 30,
    color: hues.white,
    textAlign: 'center',
  },
  text: { fontSize: 14, lineHeight: 20, color: colors.text.secondary, textAlign: 'center' },
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 12, marginTop: 12 },
  leave: {
    justifyContent: 'center',
    paddingHorizontal: 20,
    paddingVertical: 11,
    borderRadius: 999,
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  leaveText: { fontFamily: fonts.displayBold, fontSize: 15, color: hues.white },
});
