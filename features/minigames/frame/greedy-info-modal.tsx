/*
 * Shows the help sheet of a round game: how to play, what each tile pays and how likely it is, and
 * how the two combos work. The skin supplies names, glyphs and optional texts, while multipliers
 * and chances come from a shared odds table, matched by position. The main component first builds
 * plain row data from these and then renders it through small helpers for figures, sections and
 * table rows. Nothing here keeps state of its own, and the one action is closing the sheet.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ROUND_PRIZES } from '@/shared/game-odds';
import { Icon, type IconName } from '@/ui/icon';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { MAX_FONT_SCALE_MULTIPLIER, useGameScale } from '../game-scale';
import { GameSheetShell } from '../game-sheet-shell';
import { COMBO_CHANCE_PERCENT, type GreedySkin, ROUND_GAME_RTP_PERCENT } from './skins';

interface GreedyInfoModalProps {
  skin: GreedySkin;
  onClose: () => void;
}

/** All wheels and the fruit game have the same odds. Only the names of the tiles differ. */
const ODDS = ROUND_PRIZES.greedy;
/**
 * Border colours of the tiles' dots in the table, matched by position with the skin's `foods`.
 * There are eight; a ninth food would get no colour from here.
 */
const RINGS = [
  hues.red[500],
  hues.green[500],
  hues.yellow[500],
  hues.orange[500],
  hues.orange[400],
  hues.pink[400],
  hues.purple[400],
  hues.amber[400],
];
const COMBO_RING = hues.yellow[300];

/**
 * The position in this list gives the number shown beside a step. The title doubles as the React
 * key, so titles must differ.
 */
const STEPS: [title: string, text: string, icon: IconName][] = [
  ['Pick a chip', 'Choose 1K to 1M Gold from the chip tray.', 'disc'],
  ['Tap up to 8 tiles', 'Each tap adds your chip to that tile. Bet before the countdown ends.', 'hand-left'],
  ['Watch the wheel', 'The highlight chases round the wheel and lands on one tile.', 'sync'],
  [
    'Get paid',
    'Back the winning tile and it pays its displayed multiplier exactly with zero platform fee.',
    'trophy',
  ],
];

const GOOD_TO_KNOW = [
  'Played only with Gold Coins. Gold has no cash value.',
  'Every result is decided by the server, never by your phone.',
  'The number under JACKPOT is the total Gold staked by all players today (IST).',
];

/**
 * Limits how far the system's font setting can enlarge a text. The emoji turn scaling off
 * altogether, because they have fixed line heights and, in the table, a fixed box.
 */
const fontProps = { maxFontSizeMultiplier: MAX_FONT_SCALE_MULTIPLIER };

/**
 * Uses the first four names, giving "A, B, C and D". With fewer than four the text would contain
 * "undefined".
 */
const splitText = (names: string[]) =>
  `Splits your chip over ${names.slice(0, 3).join(', ')} and ${names[3]}. It can also land (about 1 in 446 spins) and pays each of those tiles its own multiplier.`;

/** The rules and odds of a wheel, or of the fruit game. */
export function GreedyInfoModal({ skin, onClose }: GreedyInfoModalProps) {
  const { fs } = useGameScale();
  // The defaults apply when the skin leaves a field undefined, but not when it is null. `feeRate`
  // is a fraction, so 0.05 would mean 5%.
  const { foods, comboLeft, comboRight, rtpPercent: rtp = ROUND_GAME_RTP_PERCENT, feeRate = 0 } = skin;
  const names = foods.map(({ name }) => name);
  const comboChance = `${COMBO_CHANCE_PERCENT.toFixed(2)}%`;
  // The foods come first in the skin's order, then the right combo, then the left one. The names
  // serve as React keys in the table, so they have to be unique, also against the combo names
  // built here.
  const rows = [
    ...foods.map(({ id, name }, place) => {
      // Odds are found by position, not by id. Reordering `foods` alone would show a tile with
      // another tile's odds, and a food without an entry would throw here, because the `!` has no
      // effect at run time.
      const { multiplier, chance } = ODDS[place]!;
      // What the fee leaves of the multiplier: ×5 becomes ×5.00 at a rate of 0 and would become
      // ×4.75 at 0.05.
      const gets = `×${(multiplier * (1 - feeRate)).toFixed(2)}`;
      // Three cells in the order of the header after TILE; the name is put in front when the row
      // is rendered. `chance` is already a percentage, so it is rounded but not multiplied.
      const cells = [`×${multiplier}`, gets, `${chance.toFixed(2)}%`];
      return { name, glyph: skin.glyph[id], ring: RINGS[place], cells };
    }),
    ...[comboRight, comboLeft].map(({ label, glyph }) => ({
      name: `${label} combo`,
      glyph,
      ring: COMBO_RING,
      cells: ['own ×', 'own ×', comboChance],
    })),
  ];
  // Called as a function, not rendered as a component. A component defined in here would be a new
  // type on each render, and React would remount it.
  const note = (text: string) => (
    <Text {...fontProps} style={[styles.footnote, { fontSize: fs(10, 10) }]}>
      {text}
    </Text>
  );

  // Unless the skin brings its own texts, the combo section splits the names by position: the
  // right combo names the first four foods, the left one those from the fifth on. The left combo
  // therefore needs at least eight foods for a complete sentence.
  return (
    <GameSheetShell
      visible
      onClose={onClose}
      title={skin.title}
      subtitle="How to play · Payouts · Odds"
      badge={`No fee (${rtp}% RTP)`}
      maxHeight="88%"
    >
      <View style={styles.row}>
        <Figure value={`${rtp}%`} label="Return to player" color={hues.gold[600]} />
        <Figure value="0%" label="Platform fee" color={hues.violet[400]} />
        <Figure value="×45" label="Top multiplier" color={hues.sky[400]} />
      </View>
      <Text {...fontProps} style={[styles.note, { fontSize: fs(11) }]}>
        {`Over many rounds the game returns about ${rtp} Gold for every 100 Gold staked, so players lose Gold in the long run. A single round can still win or lose big. Please play for fun.`}
      </Text>

      <Section title="How to play">
        {STEPS.map(([title, text, icon], place) => (
          <View key={title} style={styles.step}>
            <View style={styles.number}>
              <Text {...fontProps} style={[styles.numberText, { fontSize: fs(12) }]}>
                {place + 1}
              </Text>
            </View>
            <View style={styles.grow}>
              <Text {...fontProps} style={[styles.strong, { fontSize: fs(13) }]}>
                {title}
              </Text>
              <Text {...fontProps} style={[styles.soft, { fontSize: fs(11) }]}>
                {text}
              </Text>
            </View>
            <Icon name={icon} size={18} color={hues.gold[600]} />
          </View>
        ))}
      </Section>

      <Section title="Payouts & chances">
        <View style={styles.table}>
          <TableRow cells={['TILE', 'PAYS', 'YOU GET*', 'CHANCE']} style={styles.head} />
          {rows.map(({ name, glyph, ring, cells }, place) => (
            <TableRow
              key={name}
              cells={[name, ...cells]}
              style={place % 2 === 1 && styles.shaded}
              dot={
                <View style={[styles.dot, { borderColor: ring }]}>
                  <Text allowFontScaling={false} style={styles.glyph}>
                    {glyph}
                  </Text>
                </View>
              }
            />
          ))}
        </View>
        {note(
          "Combo rows: when a combo lands (about 1 in 446 rounds each), every bet on one of its 4 tiles is paid that tile's own multiplier on the tile's stake.",
        )}
        {note(
          `*Zero platform fee deducted from payouts. Example: 1,000 on ${names[0]} wins ×5 = 5,000 Gold back.`,
        )}
      </Section>

      <Section title={`${comboLeft.label} & ${comboRight.label}`}>
        <View style={styles.row}>
          {(
            [
              [comboLeft, skin.comboLeftText ?? splitText(names.slice(4))],
              [comboRight, skin.comboRightText ?? splitText(names.slice(0, 4))],
            ] as const
          ).map(([{ label, glyph }, text]) => (
            <View key={label} style={styles.combo}>
              <Text allowFontScaling={false} style={styles.comboGlyph}>
                {glyph}
              </Text>
              <Text {...fontProps} style={[styles.comboLabel, { fontSize: fs(14) }]}>
                {label}
              </Text>
              <Text {...fontProps} style={[styles.soft, styles.centred, { fontSize: fs(11) }]}>
                {text}
              </Text>
            </View>
          ))}
        </View>
        {note(
          skin.comboFootnote ??
            'Each combo uses 4 of your 8 tiles, so you can place both combos in one round.',
        )}
      </Section>

      <Section title="Good to know">
        {GOOD_TO_KNOW.map((line) => (
          <View key={line} style={styles.line}>
            <Icon name="shield-checkmark" size={16} color={hues.green[400]} />
            <Text {...fontProps} style={[styles.soft, styles.grow, { fontSize: fs(11.5) }]}>
              {line}
            </Text>
          </View>
        ))}
      </Section>
    </GameSheetShell>
  );
}

/**
 * The border and the number share one colour, and `flex: 1` in the style gives figures in a row
 * equal widths.
 */
function Figure({ value, label, color }: { value: string; label: string; color: string }) {
  const { fs } = useGameScale();
  return (
    <View style={[styles.figure, { borderColor: color }]}>
      <Text {...fontProps} style={[styles.value, { fontSize: fs(20), color }]}>
        {value}
      </Text>
      <Text {...fontProps} style={[styles.label, { fontSize: fs(10, 10) }]}>
        {label}
      </Text>
    </View>
  );
}

/**
 * The title is marked as a header, so screen reader users can jump from section to section.
 */
function Section({ title, children }: { title: string; children: ReactNode }) {
  const { fs } = useGameScale();
  return (
    <View style={styles.section}>
      <Text {...fontProps} accessibilityRole="header" style={[styles.title, { fontSize: fs(15) }]}>
        {title}
      </Text>
      {children}
    </View>
  );
}

/**
 * Serves as header and as body row: without a `dot`, the cells get the header's text style. The
 * first cell takes 2.2 shares of the width against 1 for each other cell, about 42% with four
 * cells, and may wrap to two lines while the others stay on one. `style` may be `false`, which
 * React Native ignores, so a caller can pass a condition.
 */
function TableRow({ cells, dot, style }: { cells: string[]; dot?: ReactNode; style?: object | false }) {
  const isHead = !dot;
  return (
    <View style={[styles.tableRow, style]}>
      {cells.map((cell, place) => (
        <View key={place} style={place === 0 ? styles.first : styles.cell}>
          {place === 0 && dot}
          <Text
            {...fontProps}
            numberOfLines={place === 0 ? 2 : 1}
            style={[styles.cellText, isHead && styles.headText, place === 0 && styles.firstText]}
          >
            {cell}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * `overflow: 'hidden'` on the table clips the shaded rows to its rounded corners. Step numbers and
 * dots are round because their radius is half their side (12 of 24, 13 of 26), so change both
 * together.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  figure: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: 10,
    paddingHorizontal: 4,
    borderRadius: 16,
    borderWidth: 1.5,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  value: { fontWeight: '900' },
  label: { textAlign: 'center', color: '#cfc6f4' },
  note: {
    marginTop: 10,
    padding: 10,
    borderRadius: 12,
    lineHeight: 17,
    color: hues.lilac[100],
    backgroundColor: 'rgba(139, 92, 246, 0.16)',
  },
  section: { gap: 8, marginTop: 20 },
  title: { fontWeight: '900', color: hues.gold[300] },
  step: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderRadius: 14,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  number: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: hues.violet[600],
  },
  numberText: { lineHeight: 16, fontWeight: '900', color: hues.white },
  grow: { flex: 1 },
  strong: { fontWeight: '800', color: hues.white },
  soft: { lineHeight: 16, color: '#cfc6f4' },
  centred: { textAlign: 'center' },
  table: {
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    overflow: 'hidden',
  },
  tableRow: { flexDirection: 'row', alignItems: 'center', minHeight: 36, paddingHorizontal: 8 },
  head: { minHeight: 30, backgroundColor: 'rgba(139, 92, 246, 0.35)' },
  shaded: { backgroundColor: 'rgba(255, 255, 255, 0.05)' },
  first: { flex: 2.2, flexDirection: 'row', alignItems: 'center', gap: 8 },
  cell: { flex: 1, alignItems: 'center' },
  cellText: { fontSize: 11.5, fontWeight: '700', color: hues.white },
  headText: { fontSize: 10.5, fontWeight: '900', color: hues.lilac[100] },
  firstText: { flexShrink: 1 },
  dot: {
    width: 26,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    borderWidth: 1.5,
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
  glyph: { fontSize: 15, lineHeight: 20 },
  footnote: { lineHeight: 15, color: '#a99fd6' },
  combo: {
    flex: 1,
    alignItems: 'center',
    gap: 4,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 210, 74, 0.35)',
    backgroundColor: 'rgba(255, 210, 74, 0.07)',
  },
  comboGlyph: { fontSize: 30, lineHeight: 38 },
  comboLabel: { fontWeight: '900', color: hues.gold[600] },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
