/*
 * Shows the rules and odds of the game in a sheet, built from fixed tables of text. Nothing here
 * is read from the loaded odds, the chips or the payouts in TARGETS, so a change to any of those
 * needs the same change in these texts. Only the sector pictures are shared with the game. The
 * caller owns the visibility: the component keeps no state and just passes visible and onClose to
 * the shell.
 */
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { ArtImage } from '../frame/art-image';
import { MAX_FONT_SCALE_MULTIPLIER, useGameScale } from '../game-scale';
import { GameSheetShell } from '../game-sheet-shell';
import { SPIN77_SYMBOLS } from './targets';

/**
 * Each colour serves as both the border and the figure's text colour. The return follows from the
 * sectors below: 7 × 14.11% = 98.77% and 2.3 × 42.94% = 98.76%, both rounded to 98.8%. A new
 * payout or chance therefore changes this figure too.
 */
const STATS = [
  ['98.8%', 'Return to player', hues.amber[400]],
  ['0%', 'Platform fee', hues.violet[400]],
  ['7×', 'Super Win', hues.sky[400]],
] as const;

/**
 * The fourth entry must be a key of SPIN77_SYMBOLS; as const keeps it a literal, so the compiler
 * checks the lookup. The names serve as React keys and must differ. The chances are rounded and
 * add up to 99.99%.
 */
const SECTORS = [
  ['Lucky 77', '7×', '14.11%', '77', 'Top super win prize on the bottom straight sector.'],
  ['Watermelon', '2.3×', '42.94%', 'watermelon', 'Pays 2.3× your bet on the left turntable target.'],
  ['Plum', '2.3×', '42.94%', 'plum', 'Pays 2.3× your bet on the right turntable target.'],
] as const;

/**
 * Each note is its own React key, so no text may appear twice.
 */
const NOTES = [
  'Played only with Gold Coins. Gold has no cash value.',
  'Zero platform fee: displayed multipliers are paid exactly.',
  'Every outcome is drawn server-side using cryptographic randoms.',
];

/**
 * Spread into the texts of this sheet's body. It limits how far the system's font setting can
 * enlarge them, on top of the scaling by fs().
 */
const fontProps = { maxFontSizeMultiplier: MAX_FONT_SCALE_MULTIPLIER };

interface Spin77InfoModalProps {
  visible: boolean;
  onClose: () => void;
}

export function Spin77InfoModal({ visible, onClose }: Spin77InfoModalProps) {
  // Font and picture sizes depend on the screen, so they are set inline during rendering. The
  // stylesheet below is created once and holds only fixed values.
  const { s, fs } = useGameScale();
  const heading = (text: string) => (
    <Text {...fontProps} accessibilityRole="header" style={[styles.heading, { fontSize: fs(15) }]}>
      {text}
    </Text>
  );
  // The paragraph on how to play repeats values kept elsewhere: 1K and 1M are the first and last
  // of CHIPS, and the two sectors match MAX_TARGETS.
  return (
    <GameSheetShell
      visible={visible}
      onClose={onClose}
      title="77 Deza Rules & Odds"
      subtitle="Turntable Wheel · 3 Bettable Sectors"
      badge="No fee (98.8% RTP)"
      maxHeight="85%"
      contentContainerStyle={styles.content}
    >
      <View style={styles.row}>
        {STATS.map(([figure, label, borderColor]) => (
          <View key={label} style={[styles.card, styles.stat, { borderColor }]}>
            <Text {...fontProps} style={[styles.figure, { fontSize: fs(18), color: borderColor }]}>
              {figure}
            </Text>
            <Text {...fontProps} style={[styles.note, styles.center, { fontSize: fs(10) }]}>
              {label}
            </Text>
          </View>
        ))}
      </View>
      {heading('How to play')}
      <View style={styles.card}>
        <Text {...fontProps} style={[styles.text, { fontSize: fs(12) }]}>
          Choose a chip (1K to 1M Gold) and place bets on up to two sectors (Watermelon, Lucky 77, or Plum)
          during the 30-second betting countdown. The turntable wheel spins for 10 seconds and lands on the
          winner.
        </Text>
      </View>
      {heading('Sectors & Payouts')}
      {SECTORS.map(([name, pays, chance, picture, description]) => (
        <View key={name} style={[styles.card, styles.sector]}>
          <ArtImage source={SPIN77_SYMBOLS[picture]} size={s(36)} />
          <View style={styles.grow}>
            <View style={styles.row}>
              <Text {...fontProps} style={[styles.name, { fontSize: fs(14) }]}>
                {name}
              </Text>
              <Text {...fontProps} style={[styles.badge, { fontSize: fs(11) }]}>
                {`Pays ${pays}`}
              </Text>
            </View>
            <Text {...fontProps} style={[styles.note, { fontSize: fs(11) }]}>
              {`${description} (Chance: ${chance})`}
            </Text>
          </View>
        </View>
      ))}
      {heading('Good to know')}
      {NOTES.map((note) => (
        <View key={note} style={styles.row}>
          <Icon name="shield-checkmark" size={16} color={hues.green[400]} />
          <Text {...fontProps} style={[styles.text, styles.grow, { fontSize: fs(11.5) }]}>
            {note}
          </Text>
        </View>
      ))}
    </GameSheetShell>
  );
}

/**
 * The stat cards share their row equally through flex: 1. In a sector, grow gives the text column
 * the width left by the picture, so long descriptions wrap, and flex on the name pushes the badge
 * to the right edge. The badge needs overflow: 'hidden' because iOS does not otherwise clip a
 * text's background to its rounded corners.
 */
const styles = StyleSheet.create({
  content: { gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  card: {
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  stat: { flex: 1, alignItems: 'center', paddingHorizontal: 4 },
  figure: { fontWeight: '900' },
  heading: { marginTop: 4, fontWeight: '900', color: hues.gold[200] },
  text: { lineHeight: 18, color: hues.lilac[100] },
  note: { lineHeight: 16, color: hues.lilac[500] },
  center: { textAlign: 'center' },
  sector: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  grow: { flex: 1 },
  name: { flex: 1, fontWeight: '800', color: hues.white },
  badge: {
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 10,
    overflow: 'hidden',
    fontWeight: '800',
    color: hues.brown[800],
    backgroundColor: hues.amber[400],
  },
});
