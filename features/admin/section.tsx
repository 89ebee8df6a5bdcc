// The card for each part of the console: a title, and the loaded rows or the reason why there are none.

import { createContext, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { failureText } from '@/lib/api/server-error';
import { formatNumber } from '@/lib/formatters';
import { Icon, type IconName } from '@/ui/icon';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

/** Scrolls the console to its top. The list of users, which begins there, calls it after turning to another page. */
export const ScrollToTop = createContext(() => {});

type LoadWithError = Load & { error: Error | null };

/** Props that make `Loaded` show the actual error, because staff can make use of it. */
export const sayingWhy = ({ error }: Pick<LoadWithError, 'error'>) => ({
  isSmall: true,
  message: `Could not load: ${failureText(error)}`,
});

interface SectionProps {
  icon: IconName;
  color: string;
  title: string;
  /** Shown beside the title, once it is known. */
  count?: number;
  /** The query from which the rows come. */
  load?: LoadWithError;
  /** Shown if there are no rows. Falsy if there are some. */
  empty?: string | false | null;
  /** Shown beside the title. */
  action?: ReactNode;
  /** Search and filters. They are always shown, even if the list can't be loaded. */
  tools?: ReactNode;
  children?: ReactNode;
}

export function Section(props: SectionProps) {
  const { icon, color, title, count, load, empty, action, tools, children } = props;
  const rows = (
    <>
      {children}
      {empty ? <Text style={styles.empty}>{empty}</Text> : null}
    </>
  );
  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <View style={[styles.disc, { backgroundColor: `${color}26` }]}>
          <Icon name={icon} size={17} color={color} />
        </View>
        <Text accessibilityRole="header" style={styles.title}>
          {count === undefined ? title : `${title} (${formatNumber(count)})`}
        </Text>
        {action}
      </View>
      {tools}
      {load ? (
        <Loaded of={load} {...sayingWhy(load)}>
          {rows}
        </Loaded>
      ) : (
        rows
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: 9,
    padding: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.09)',
    backgroundColor: 'rgba(30, 22, 52, 0.72)',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 9 },
  disc: { width: 30, height: 30, alignItems: 'center', justifyContent: 'center', borderRadius: 10 },
  title: { flex: 1, color: hues.white, fontSize: 15.5, lineHeight: 21, fontWeight: '800' },
  empty: { paddingVertical: 18, color: hues.lilac[800], fontSize: 13, lineHeight: 18, textAlign: 'center' },
});
