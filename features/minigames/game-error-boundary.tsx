/*
 * Replaces a game that throws while rendering with a card that names the game and the error. React
 * first asks for a new state, which switches render from the children to the card, and then calls
 * the catch method, which logs and reports. Restarting clears that state again. Errors in event
 * handlers and asynchronous code don't come here, as React's boundaries catch neither.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { reportClientError } from '@/lib/client-errors';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues, radii, spacing, ZefaTokens } from '@/ui/theme';
import { MAX_FONT_SCALE_MULTIPLIER } from './game-scale';

interface Props {
  /**
   * Used in the card's title, the log and the report. Without it the report is tagged
   * 'game-minigame'.
   */
  gameName?: string;
  /** Called to close the game. */
  onDismiss?: () => void;
  children?: ReactNode;
}

interface State {
  /**
   * Kept apart from the error because JavaScript can throw null, which must still show the card.
   */
  hasError: boolean;
  error: Error | null;
}

/** Catches a crash of a game, so that the rest of the application goes on. The player can restart or close the game. */
export class GameErrorBoundary extends Component<Props, State> {
  override state: State = { hasError: false, error: null };

  /**
   * Must stay free of side effects, since React calls it while rendering. The state it returns is
   * merged in before the card is rendered.
   */
  static getDerivedStateFromError(error: Error): State {
    return { hasError: true, error };
  }

  /**
   * Runs once the card is committed, so logging and reporting belong here.
   */
  override componentDidCatch(error: Error, { componentStack }: ErrorInfo): void {
    const { gameName } = this.props;
    console.error(
      `[GameErrorBoundary:${gameName || 'Game'}] Caught game render crash:`,
      error,
      componentStack,
    );
    reportClientError(error, `game-${gameName || 'minigame'}`);
  }

  /**
   * An arrow function, so that it keeps its instance when passed to onPress. If the game throws
   * again, the card comes back.
   */
  private restart = () => this.setState({ hasError: false, error: null });

  override render(): ReactNode {
    const { gameName, onDismiss, children } = this.props;
    const { hasError, error } = this.state;
    // While the card is on screen the children aren't rendered, so the crashed game loses its
    // component state and a restart mounts it anew.
    if (!hasError) return children;
    return (
      <View style={styles.place}>
        <View style={styles.card}>
          <Text style={styles.emoji}>🎮 ⚠️</Text>
          <Text
            accessibilityRole="header"
            maxFontSizeMultiplier={MAX_FONT_SCALE_MULTIPLIER}
            style={styles.title}
          >
            {gameName || 'Game'} encountered an issue
          </Text>
          <Text maxFontSizeMultiplier={MAX_FONT_SCALE_MULTIPLIER} style={styles.text}>
            {error?.message || 'An unexpected error occurred in the game.'}
          </Text>
          <View style={styles.buttons}>
            <Pressable onPress={this.restart} style={[styles.button, styles.restart]}>
              <Text numberOfLines={1} style={styles.restartText}>
                Restart Game
              </Text>
            </Pressable>
            {onDismiss && (
              <Pressable onPress={onDismiss} style={[styles.button, styles.close]}>
                <Text numberOfLines={1} style={styles.closeText}>
                  Close
                </Text>
              </Pressable>
            )}
          </View>
        </View>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  place: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.lg },
  card: {
    width: '100%',
    maxWidth: 360,
    alignItems: 'center',
    gap: spacing.sm,
    padding: spacing.lg,
    borderRadius: radii.lg,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderGold,
    backgroundColor: colors.surface.sheet,
    ...ZefaTokens.shadows.cardElevated,
  },
  emoji: { fontSize: 36, lineHeight: 48 },
  title: {
    fontFamily: fonts.displayBold,
    fontSize: 19,
    lineHeight: 26,
    color: colors.text.bright,
    textAlign: 'center',
  },
  text: { fontSize: 14, lineHeight: 20, color: colors.text.secondary, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: spacing.sm + spacing.xs, marginTop: spacing.md },
  button: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 20, borderRadius: radii.pill },
  restart: { backgroundColor: colors.accent.gold },
  restartText: { fontFamily: fonts.displayBold, fontSize: 15, color: hues.black },
  close: { backgroundColor: colors.surface.strong },
  closeText: { fontFamily: fonts.displayBold, fontSize: 15, color: colors.text.bright },
});
