// Parts of the console's lists.

import { type ReactNode, useEffect } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { useEvent } from '@/lib/use-event';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

interface RowProps {
  /** Shown before the texts, for example a picture. */
  before?: ReactNode;
  title?: string;
  /** Lines below the title. Empty ones are skipped. */
  facts?: (string | false | null | undefined)[];
  /** Buttons beside the texts. Larger ones go below, as children. */
  actions?: ReactNode;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/**
 * The upper part is left out if there is nothing to put in it, so a row with just children has no
 * blank space above them. Each fact's text is also its React key, so the facts of one row must
 * differ; labels such as "Reason:" see to that.
 */
export const Row = ({ before, title, facts = [], actions, children, style }: RowProps) => (
  <View style={[styles.row, style]}>
    {(before || title || facts.length > 0 || actions) && (
      <View style={styles.top}>
        {before}
        <View style={styles.words}>
          {title ? (
            <Text numberOfLines={2} style={styles.title}>
              {title}
            </Text>
          ) : null}
          {facts.map((fact) => (fact ? <Fact key={fact} text={fact} /> : null))}
        </View>
        {actions && <View style={styles.actions}>{actions}</View>}
      </View>
    )}
    {children}
  </View>
);

/** A line of text that can be copied. */
export const Fact = ({ text }: { text: string }) => (
  <Text selectable style={styles.fact}>
    {text}
  </Text>
);

/**
 * Each tone pairs a background with a text colour that is readable on it. `Chip` applies both to
 * one text, while `Pill` gives the background to the button and the colour to its label, icon and
 * spinner.
 */
const TONES = {
  good: { backgroundColor: 'rgba(61, 220, 132, 0.17)', color: '#63e9a0' },
  danger: { backgroundColor: 'rgba(255, 77, 77, 0.2)', color: '#ff8f8f' },
  gold: { backgroundColor: 'rgba(255, 200, 77, 0.2)', color: hues.gold[500] },
  amber: { backgroundColor: 'rgba(245, 158, 11, 0.2)', color: hues.amber[500] },
  violet: { backgroundColor: hues.violet[600], color: hues.white },
  plain: { backgroundColor: 'rgba(255, 255, 255, 0.09)', color: hues.lilac[200] },
};

/**
 * Taken from the table, so a tone that is added or removed there changes the accepted values as
 * well.
 */
export type Tone = keyof typeof TONES;

interface PillProps {
  label: string;
  /** "danger" is for buttons that reject, ban or remove. */
  tone?: Tone;
  icon?: IconName;
  /** True while the button's action is running. */
  busy?: boolean;
  /** Whether a spinner replaces the label while the button is busy. */
  hasSpinner?: boolean;
  disabled?: boolean;
  /**
   * May return a promise. `Pill` discards the result, so the handler has to deal with its own
   * failures.
   */
  onPress: () => unknown;
  style?: StyleProp<ViewStyle>;
}

/**
 * A button that can't be pressed while it is busy. Unless `hasSpinner` is set, the label stays
 * visible then. The accessibility label is set on the button itself, so it still has a name when
 * the spinner has replaced the text.
 */
export function Pill(props: PillProps) {
  const { label, tone = 'plain', icon, busy, hasSpinner, disabled, onPress, style } = props;
  const { backgroundColor, color } = TONES[tone];
  const isOff = busy || disabled;
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityState={{ disabled: isOff, busy }}
      disabled={isOff}
      hitSlop={4}
      onPress={() => void onPress()}
      style={[styles.pill, { backgroundColor }, style]}
    >
      {busy && hasSpinner ? (
        <ActivityIndicator size="small" color={color} />
      ) : (
        <>
          {icon && <Icon name={icon} size={14} color={color} />}
          <Text numberOfLines={2} style={[styles.pillText, { color }]}>
            {label}
          </Text>
        </>
      )}
    </Pressable>
  );
}

export const Chip = ({ text, tone = 'plain' }: { text: string; tone?: Tone }) => (
  <Text style={[styles.chip, TONES[tone]]}>{text}</Text>
);

export const Chips = ({ children }: { children: ReactNode }) => <View style={styles.chips}>{children}</View>;

/** "blind_date" is shown as "Blind date". */
export const inWords = (name: string) => name.charAt(0).toUpperCase() + name.slice(1).replaceAll('_', ' ');

/**
 * The caller owns the page number. `Pager` only asks for another one through `onTurn`, and shows
 * it when `page` changes.
 */
interface PagerProps {
  /** Starts at 1. */
  page: number;
  pageSize: number;
  /**
   * The number of rows on all pages together, not the number of pages.
   */
  total: number;
  isLoading?: boolean;
  onTurn: (page: number) => void;
}

/** Renders nothing if everything fits on one page. */
export function Pager({ page, pageSize, total, isLoading, onTurn }: PagerProps) {
  // 45 rows at 20 a page make 3 pages. An empty list still counts as one page, so that the jump to
  // the last page leads to page 1 and not to 0.
  const pages = Math.max(1, Math.ceil(total / pageSize));
  // With 20 rows a page, page 3 is gone once the total falls to 40. While loading, no conclusion
  // is drawn, because the total may be about to change.
  const isGone = page > pages && !isLoading;
  const turnToLast = useEvent(() => onTurn(pages));
  // The last page disappears with its only row, for example when an official is revoked.
  useEffect(() => {
    // Depends on `isGone` alone, so the jump happens when the page disappears and isn't repeated
    // at every render in which the caller passes a new `onTurn`.
    if (isGone) turnToLast();
  }, [isGone]);
  // Has to stay below the hooks, which React needs in the same order at every render. The effect
  // also matters when nothing is shown: if the total falls from 21 to 20 on page 2, this returns
  // null, yet the caller is still sent to page 1.
  if (total <= pageSize) return null;
  // Page 3 of 45 rows at 20 a page starts at row 41. Its end would be 60, which is limited to the
  // total, so the range reads "41–45 of 45".
  const first = formatNumber((page - 1) * pageSize + 1);
  const last = formatNumber(Math.min(page * pageSize, total));
  return (
    <View style={styles.pager}>
      <Turn icon="chevron-back" label="Previous page" disabled={page <= 1} onPress={() => onTurn(page - 1)} />
      <View style={styles.place}>
        <Text style={styles.pageText}>{`Page ${page} of ${formatNumber(pages)}`}</Text>
        <Text style={styles.range}>
          {`${first}–${last} of ${formatNumber(total)}${isLoading ? ' · loading…' : ''}`}
        </Text>
      </View>
      <Turn
        icon="chevron-forward"
        label="Next page"
        disabled={page >= pages}
        onPress={() => onTurn(page + 1)}
      />
    </View>
  );
}

interface TurnProps {
  icon: IconName;
  label: string;
  disabled: boolean;
  onPress: () => void;
}

/**
 * An arrow of the pager. It has just an icon, so the label is what a screen reader announces.
 */
const Turn = ({ icon, label, disabled, onPress }: TurnProps) => (
  <Pressable
    accessibilityLabel={label}
    disabled={disabled}
    hitSlop={6}
    onPress={onPress}
    style={styles.turn}
    disabledOpacity={0.35}
  >
    <Icon name={icon} size={20} />
  </Pressable>
);

/**
 * Small buttons are easier to hit than they look: a pill is at least 36 high, and its `hitSlop` of
 * 4 on each side makes that 44. The minimum width of `actions` lines up buttons with short labels,
 * and `flexShrink` lets a long label wrap inside its pill.
 */
const styles = StyleSheet.create({
  row: { gap: 8, padding: 10, borderRadius: 13, backgroundColor: 'rgba(255, 255, 255, 0.05)' },
  top: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  words: { flex: 1, gap: 1 },
  title: { color: hues.white, fontSize: 14, lineHeight: 19, fontWeight: '800' },
  fact: { color: hues.lilac[700], fontSize: 11.5, lineHeight: 16, fontVariant: ['tabular-nums'] },
  actions: { gap: 6, minWidth: 84 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    minHeight: 36,
    paddingHorizontal: 12,
    borderRadius: 18,
  },
  pillText: { flexShrink: 1, fontSize: 12.5, lineHeight: 15, fontWeight: '800', textAlign: 'center' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 5 },
  chip: {
    paddingHorizontal: 8,
    borderRadius: 8,
    overflow: 'hidden',
    fontSize: 11,
    lineHeight: 19,
    fontWeight: '800',
  },
  pager: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  place: { flex: 1, alignItems: 'center' },
  pageText: { color: hues.white, fontSize: 13, lineHeight: 18, fontWeight: '800' },
  range: { color: hues.lilac[800], fontSize: 11.5, lineHeight: 16, fontVariant: ['tabular-nums'] },
  turn: {
    width: 44,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
});
