import { StatusBar } from 'expo-status-bar';
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { GameErrorBoundary } from '@/features/minigames/game-error-boundary';
import { useRoomStore } from '@/store/room.store';
import { AppModal } from '@/ui/app-modal';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { GAME_CHAT_BAR_HEIGHT, GameChatDock } from './room/game-chat-dock';
import { GameSeatStrip } from './room/game-seat-strip';

/** Games show the room's seats and its chat. */
export const GAME_SHELL_V2_ENABLED = true;

/** Faces above a game need so much room, also where the screen begins without a bar. */
const MIN_TOP = 6;

interface GameModalShellProps {
  visible: boolean;
  /** The caller decides what closing means. */
  onRequestClose: () => void;
  /** What a crash of the game is told of. */
  gameName?: string;
  /** Closes a crashed game, where closing means more than that. */
  onDismiss?: () => void;
  children?: ReactNode;
  /** Behind the game; takes no touches. */
  backdrop?: ReactNode;
  style?: StyleProp<ViewStyle>;
  backgroundColor?: string;
  testID?: string;
  chatDock?: boolean;
  seatStrip?: boolean;
  roomId?: string;
}

/** The window in which every game at a table is played, with the voice room above and below it. */
export const GameModalShell = memo(function GameModalShell(props: GameModalShellProps) {
  const { visible, onRequestClose, testID } = props;
  return (
    <AppModal
      visible={visible}
      onClose={onRequestClose}
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      dismissible
      dismissOnBackdropPress={false}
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
  const top = useTopInset(MIN_TOP);
  const bottom = useBottomInset();
  const activeId = useRoomStore((s) => s.room?._id);
  const chatRoomId = roomId || activeId;
  // Some tables stand in no room.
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
            {children}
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
