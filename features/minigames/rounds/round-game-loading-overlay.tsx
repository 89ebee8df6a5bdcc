/*
 * Puts a nearly opaque layer over a round game while it connects, and turns the same layer into an
 * error card when connecting takes too long. It keeps no state: two flags from the parent choose
 * between nothing, a spinner and the error card, and the retry button only calls back to the
 * parent. The layer goes away when the parent clears both flags.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';

interface RoundGameLoadingOverlayProps {
  isLoading: boolean;
  /**
   * Wins over `isLoading`: both may be true at once, and then the error card shows.
   * `useRoundResultGuarantee` reports a timeout exactly like that.
   */
  isTimeout: boolean;
  /**
   * Can be reached only during a timeout, since the button isn't rendered while the spinner turns.
   */
  onRetry: () => void;
}

/** Covers a game until the first round has loaded. */
export function RoundGameLoadingOverlay({ isLoading, isTimeout, onRetry }: RoundGameLoadingOverlayProps) {
  // Both flags must be false. Testing `isLoading` alone would hide the retry button from a parent
  // that ends loading when the timeout comes.
  if (!isLoading && !isTimeout) return null;
  // The card stays mounted when loading turns into a timeout and only its content changes, so on
  // Android the polite live region can read out the new text.
  return (
    <LinearGradient colors={['rgba(27, 14, 66, 0.97)', 'rgba(13, 6, 36, 0.98)']} style={styles.cover}>
      <View accessibilityLiveRegion="polite" style={styles.card}>
        {isTimeout ? (
          <Icon name="cloud-offline" size={44} color={colors.status.danger} />
        ) : (
          <ActivityIndicator size="large" color={colors.accent.gold} />
        )}
        <Text style={styles.title}>
          {isTimeout ? 'Connection Timed Out' : 'Connecting to Game Server...'}
        </Text>
        <Text style={styles.text}>
          {isTimeout
            ? 'Could not sync with game server. Please check your connection and try again.'
            : 'Syncing round odds and latest live state'}
        </Text>
        {isTimeout && (
          <Pressable accessibilityLabel="Retry Connection" onPress={onRetry} style={styles.retry}>
            <Icon name="refresh" size={18} color={colors.onGold} />
            <Text style={styles.retryText}>Retry</Text>
          </Pressable>
        )}
      </View>
    </LinearGradient>
  );
}

/**
 * The cover's padding leaves 24 on both sides of the card: a parent 360 wide gives a card of 312,
 * and from 368 on it stays at 320. The button's radius is half its minimum height, which makes its
 * ends round.
 */
const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    zIndex: 1_000,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
  },
  card: {
    width: '100%',
    maxWidth: 320,
    alignItems: 'center',
    gap: 12,
    padding: 24,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: colors.border.gold,
    backgroundColor: colors.surface.sheet,
  },
  title: {
    fontFamily: fonts.displayBold,
    fontSize: 18,
    lineHeight: 26,
    textAlign: 'center',
    color: colors.text.bright,
  },
  text: { fontSize: 13.5, lineHeight: 20, textAlign: 'center', color: colors.text.soft },
  retry: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginTop: 4,
    paddingHorizontal: 28,
    borderRadius: 22,
    backgroundColor: colors.accent.gold,
  },
  retryText: { fontSize: 15, lineHeight: 21, fontWeight: '800', color: colors.onGold },
});
