// The displays above the board.

import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useGameScale } from '@/features/minigames/game-scale';
import { formatNumber } from '@/lib/formatters';
import { MULTIPLIER_LADDER } from '@/shared/gem-cascade';
import { Icon } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

interface TopBarProps {
  /**
   * Added to the bar's own 8 of padding, so an inset of 47 starts the content 55 below the top of
   * the bar.
   */
  topInset: number;
  onClose: () => void;
  onOpenInfo: () => void;
  /**
   * Without it the trophy button is left out. The title doesn't move, because the side keeps its
   * fixed width.
   */
  onOpenLeaderboard?: () => void;
}

/**
 * Lays out the close button, the title and the info buttons in one row. Both sides have the same
 * width and the title takes what is left, which keeps it centred whichever buttons are shown. A
 * title that is too wide shrinks to fit its single line instead of wrapping.
 */
export function GemCascadeTopBar({ topInset, onClose, onOpenInfo, onOpenLeaderboard }: TopBarProps) {
  // Scales the font of the title with the game, while the buttons and icons keep their fixed
  // sizes.
  const { fs } = useGameScale();
  return (
    <View style={[styles.bar, { paddingTop: topInset + 8 }]}>
      <View style={styles.side}>
        <Pressable accessibilityLabel="Close game" hitSlop={12} onPress={onClose} style={styles.round}>
          <Icon name="close" size={24} />
        </Pressable>
      </View>
      <View style={styles.titles}>
        <Text
          accessibilityRole="header"
          numberOfLines={1}
          adjustsFontSizeToFit
          style={[styles.title, { fontSize: fs(21) }]}
        >
          ZER EDODARI
        </Text>
        <View style={styles.rule}>
          <View style={styles.ruleLine} />
          <Icon name="diamond" size={9} color={hues.amber[200]} />
          <View style={styles.ruleLine} />
        </View>
      </View>
      <View style={[styles.side, styles.end]}>
        {onOpenLeaderboard && (
          <Pressable
            accessibilityLabel="Lucky Leaderboard"
            hitSlop={8}
            onPress={onOpenLeaderboard}
            style={[styles.round, styles.small]}
          >
            <Icon name="trophy" size={19} color={hues.amber[200]} />
          </Pressable>
        )}
        <InfoIconButton onPress={onOpenInfo} accessibilityLabel="Rules and odds" />
      </View>
    </View>
  );
}

/**
 * Shows the hint while `lastWin` is 0 and the amount otherwise. A new spin sets `lastWin` in
 * `GemPlay` back to 0, which unmounts the amount, so the animation runs again even if the next win
 * is exactly as large. `memo` skips the many renders of a spin in which the win doesn't change.
 */
export const GemCascadeWinDisplay = memo(({ lastWin }: { lastWin: number }) => (
  <View style={styles.win}>
    {lastWin > 0 ? (
      <Animated.View style={[styles.winAmount, appear]}>
        <Text style={styles.winLabel}>WIN</Text>
        <Text numberOfLines={1} adjustsFontSizeToFit style={styles.winText}>
          {`+${formatNumber(lastWin)}`}
        </Text>
      </Animated.View>
    ) : (
      <Text style={styles.hint}>Match 5 or more gems</Text>
    )}
  </View>
));

/**
 * Grows past the final size and settles back: the scale reaches 1.15 after 60% of 360 ms, which is
 * 216 ms, and then returns to 1. It may be declared below the component because it is read at
 * render time, when the module has finished loading.
 */
const appear = {
  animationName: {
    from: { opacity: 0, transform: [{ scale: 0.5 }] },
    '60%': { opacity: 1, transform: [{ scale: 1.15 }] },
    to: { opacity: 1, transform: [{ scale: 1 }] },
  },
  animationDuration: 360,
} as const;

/**
 * Built once when the module loads, so renders of the ladder share one style object.
 */
const current = gradient(down([hues.amber[200], hues.amber[500], hues.amber[700]]));

/** The multiplier ladder, on which each further fall of a spin pays more. Highlights the current step. */
export const GemCascadeLadder = memo(({ multiplier }: { multiplier: number }) => (
  <View style={styles.ladder}>
    <Text style={styles.ladderLabel}>COMBO</Text>
    <View style={styles.track}>
      {MULTIPLIER_LADDER.map((value) => {
        // Needs an exact match, while the reached style below uses `<=`. On a ladder of 1, 2, 3, 5
        // and 8, a multiplier of 3 lights the first three steps and highlights the third. A
        // multiplier that isn't on the ladder would highlight none.
        const isCurrent = value === multiplier;
        // The ladder values serve as keys, so they must be distinct. In the style lists later
        // entries win, so the styles of the current step must come after those of the reached
        // steps, or its text would keep the reached colour.
        return (
          <View
            key={value}
            style={[
              styles.step,
              value <= multiplier && styles.reached,
              isCurrent && [styles.current, current],
            ]}
          >
            <Text
              style={[
                styles.stepText,
                value <= multiplier && styles.reachedText,
                isCurrent && styles.currentText,
              ]}
            >
              {`×${value}`}
            </Text>
          </View>
        );
      })}
    </View>
  </View>
));

/**
 * Used for the blur radius, the padding and the negative margin, which have to change together. A
 * padding below the radius would clip the glow, and a margin that doesn't match the padding would
 * shift the neighbouring views.
 */
const GLOW = 14;
/** The shadow of single-line text is cut off at its box. The padding makes room, and the margin undoes it. */
const glow = {
  textShadowOffset: { width: 0, height: 0 },
  textShadowRadius: GLOW,
  padding: GLOW,
  margin: -GLOW,
} as const;

/**
 * Some numbers depend on each other. The round buttons have a radius of half their width, so
 * `small` must override the radius along with the size, and it has to follow `round` in a style
 * list. The fixed height of `win` keeps the views around it in place when the hint and the amount
 * swap.
 */
const styles = StyleSheet.create({
  bar: { width: '100%', flexDirection: 'row', alignItems: 'center', paddingHorizontal: 14, gap: 8 },
  side: { width: 80, flexDirection: 'row', alignItems: 'center', gap: 8 },
  end: { justifyContent: 'flex-end' },
  round: {
    width: 42,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 21,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.2)',
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  small: { width: 36, height: 36, borderRadius: 18, borderColor: 'rgba(253, 230, 138, 0.4)' },
  titles: { flex: 1, alignItems: 'center' },
  title: {
    fontFamily: fonts.displayExtraBold,
    lineHeight: 30,
    color: hues.amber[200],
    textShadowColor: hues.amber[500],
    ...glow,
  },
  rule: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  ruleLine: { width: 34, height: 1, backgroundColor: 'rgba(253, 230, 138, 0.5)' },

  // Takes the full width, because a box that fits the text would cut off the glow.
  win: { alignSelf: 'stretch', height: 66, justifyContent: 'center', paddingHorizontal: 24 },
  winAmount: { alignItems: 'center' },
  winLabel: { fontSize: 11, fontWeight: '900', letterSpacing: 2, color: hues.amber[200] },
  winText: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 36,
    lineHeight: 42,
    color: hues.yellow[200],
    textShadowColor: 'rgba(250, 204, 21, 0.85)',
    ...glow,
  },
  hint: { fontSize: 14, fontWeight: '600', color: hues.lilac[500], textAlign: 'center' },

  ladder: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  ladderLabel: { fontSize: 11, fontWeight: '900', letterSpacing: 1, color: hues.lilac[700] },
  track: {
    flexDirection: 'row',
    gap: 5,
    padding: 4,
    borderRadius: 19,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  step: { minWidth: 42, height: 28, alignItems: 'center', justifyContent: 'center', borderRadius: 14 },
  reached: { backgroundColor: 'rgba(245, 158, 11, 0.24)' },
  current: { transform: [{ scale: 1.1 }], boxShadow: '0px 0px 14px rgba(245, 158, 11, 0.8)' },
  stepText: { fontSize: 14, fontWeight: '900', color: '#6f6890' },
  reachedText: { color: hues.amber[200] },
  currentText: { color: hues.brown[700] },
});
