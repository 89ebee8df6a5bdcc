/*
 * Draws one line of a wallet history, with the title and date on the left and whatever amounts the
 * caller passes on the right. The date goes through `dateText`, which puts a fixed word in place
 * of an empty result.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatMoment } from '@/lib/formatters';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

interface EntryRowProps {
  title: string;
  /**
   * When missing, it is formatted as an empty text; if that yields nothing, the row reads
   * "Recent".
   */
  createdAt?: string;
  /** How the hour is written. */
  hour?: 'numeric' | '2-digit';
  children: ReactNode;
}

/** For example "Mar 5, 3:07 PM", in the phone's locale. */
const dateText = (createdAt = '', hour: EntryRowProps['hour']) =>
  formatMoment(createdAt, { month: 'short', day: 'numeric', hour, minute: '2-digit' }) || 'Recent';

/** An entry of the wallet's history. The children show the amounts. */
export const EntryRow = ({ title, createdAt, hour = 'numeric', children }: EntryRowProps) => (
  <View style={styles.row}>
    <View style={styles.texts}>
      <Text numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      <Text style={styles.date}>{dateText(createdAt, hour)}</Text>
    </View>
    <View style={styles.amounts}>{children}</View>
  </View>
);

/**
 * `texts` takes all the width that the amounts leave, so a long title is cut to one line and the
 * amounts stay at the right edge.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 58,
    paddingVertical: 8,
    borderBottomWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.07)',
  },
  texts: { flex: 1 },
  title: { fontSize: 14.5, lineHeight: 20, fontWeight: '600', color: colors.text.bright },
  date: { fontSize: 12, lineHeight: 17, color: hues.lilac[700] },
  amounts: { alignItems: 'flex-end', gap: 1 },
});
