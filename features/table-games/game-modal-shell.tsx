import { StatusBar } from 'expo-status-bar';
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { GameErrorBoundary } from '@/features/minigames/game-error-boundary';
import { OverKeyboardBar } from '@/lib/platform/keyboard';
import { useRoomStore } from '@/store/room.store';
import { AppModal } from '@/ui/app-modal';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { GAME_CHAT_BAR_HEIGHT, GameChatDock } from './room/game-chat-dock';
import { GameSeatStrip } from './room/game-seat-strip';

/** Whether games show the seats and the chat of the room. */
export const GAME_SHELL_V2_ENABLED = true;

interface GameModalShellProps {
  visible: boolean;
  /** Called when the user wants to close the game. The caller decides what happens. */
  onRequestClose: () => void;
  /** The game's name in crash reports. */
  gameName?: string;
  /** Closes the window after a crash, or when the user opens a message. Needed if `onRequestClose` gives up a seat. */
  onDismiss?: () => void;
  children?: ReactNode;
  /** Drawn behind the game. Ignores touches. */
  backdrop?: ReactNode;
  style?: StyleProp<ViewStyle>;
  backgroundColor?: string;
  testID?: string;
  chatDock?: boolean;
  seatStrip?: boolean;
  roomId?: string;
}

/** The window of all table games, with the room's seats above the game and its chat below. */
export const GameModalShell = memo(function GameModalShell(props: GameModalShellProps) {
  const { visible, onRequestClose, onDismiss = onRequestClose, testID } = props;
  return (
    <AppModal
      visible={visible}
      onClose={onDismiss}
      onBack={onRequestClose}
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      dismissible
      dismissOnBackdropPress={false}
      isOpaque
      ignoresKeyboard
      testID={testID}
    >
      {visible && <Shell {...props} />}
    </AppModal>
  );
});

function Shell({
  children,
  gameName,
  onRequestClose,
  onDismiss = onRequestClose,
  backdrop,
  style,
  backgroundColor = '#0b0618',
  chatDock = true,
  seatStrip = true,
  roomId,
}: GameModalShellProps) {
  const { width } = useWindowDimensions();
  const top = useTopInset();
  const bottom = useBottomInset();
  const activeId = useRoomStore((s) => s.room?._id);
  const chatRoomId = roomId || activeId;
  // Tables outside of rooms have no chat.
  const hasDock = GAME_SHELL_V2_ENABLED && chatDock && !!chatRoomId;
  return (
    <View style={[styles.container, { backgroundColor }, style]}>
      <StatusBar style="light" />
      {backdrop && <View style={styles.backdrop}>{backdrop}</View>}
      <View
        style={[
          styles.column,
          { paddingTop: top, paddingBottom: bottom + (hasDock ? GAME_CHAT_BAR_HEIGHT : 0) },
        ]}
      >
        {GAME_SHELL_V2_ENABLED && seatStrip && <GameSeatStrip width={width} />}
        <View style={styles.body}>
          <GameErrorBoundary gameName={gameName} onDismiss={onDismiss}>
            <OverKeyboardBar height={hasDock ? GAME_CHAT_BAR_HEIGHT : 0}>{children}</OverKeyboardBar>
          </GameErrorBoundary>
        </View>
      </View>
      {hasDock && <GameChatDock roomId={chatRoomId} bottomInset={bottom} />}
    </View>
  );
}

const styles = StyleSheet.create({
  container: { flex: 1, overflow: 'hidden' },
  backdrop: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  column: { flex: 1 },
  body: { flex: 1 },
});
