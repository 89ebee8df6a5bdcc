// The card that each part of the console is: a title, and what was loaded, or why there is nothing.
import { createContext, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { failureText } from '@/lib/api/server-error';
import { formatNumber } from '@/lib/formatters';
import { Icon, type IconName } from '@/ui/icon';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';

/** Brings the console back to its head, for lists whose next page begins there. */
export const ScrollToTop = createContext(() => {});

type Asked = Load & { error: Error | null };

/** For `Loaded`: the staff reads why something is missing. */
export const sayingWhy = ({ error }: Pick<Asked, 'error'>) => ({
  isSmall: true,
  message: `Could not load: ${failureText(error)}`,
});

interface SectionProps {
  icon: IconName;
  color: string;
  title: string;
  /** Beside the title, once it is known. */
  count?: number;
  /** What the rows wait for. */
  load?: Asked;
  /** Shown in place of rows; nothing while there are some. */
  empty?: string | false | null;
  /** Beside the title. */
  action?: ReactNode;
  /** A card that opens and closes with a tap on its head. */
  isOpen?: boolean;
  onToggle?: () => void;
  /** Search and filters: there from the start, whatever the list does. */
  tools?: ReactNode;
  children?: ReactNode;
}

export function Section(props: SectionProps) {
  const { icon, color, title, count, load, empty, action, isOpen, onToggle, tools, children } = props;
  const head = (
    <>
      <View style={[styles.disc, { backgroundColor: `${color}26` }]}>
        <Icon name={icon} size={17} color={color} />
      </View>
      <Text accessibilityRole="header" style={styles.title}>
        {count === undefined ? title : `${title} (${formatNumber(count)})`}
      </Text>
      {action}
    </>
  );
  const rows = (
    <>
      {children}
      {empty ? <Text style={styles.empty}>{empty}</Text> : null}
    </>
  );
  return (
    <View style={styles.card}>
      {onToggle ? (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={title}
          accessibilityState={{ expanded: isOpen }}
          hitSlop={10}
          onPress={onToggle}
          style={styles.header}
        >
          {head}
          <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color="#9a90b5" />
        </Pressable>
      ) : (
        <View style={styles.header}>{head}</View>
      )}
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
  title: { flex: 1, color: '#ffffff', fontSize: 15.5, lineHeight: 21, fontWeight: '800' },
  empty: { paddingVertical: 18, color: '#9a90b5', fontSize: 13, lineHeight: 18, textAlign: 'center' },
});
