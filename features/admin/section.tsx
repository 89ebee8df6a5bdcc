// The card that each part of the console is: a title, and what was loaded, or why there is nothing.
import { createContext, type ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/ui/icon';
import { Text } from '@/ui/text';

/** Brings the console back to its head, for lists whose next page begins there. */
export const ScrollToTop = createContext(() => {});

interface SectionProps {
  icon: IconName;
  color: string;
  title: string;
  /** The query behind it. */
  load?: { isPending: boolean; error: Error | null; refetch: () => unknown };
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
  const { icon, color, title, load, empty, action, isOpen, onToggle, tools, children } = props;
  const head = (
    <>
      <View style={[styles.disc, { backgroundColor: `${color}26` }]}>
        <Icon name={icon} size={17} color={color} />
      </View>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {action}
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
      {load?.isPending ? (
        <ActivityIndicator color={color} style={styles.waiting} />
      ) : (
        <>
          {load?.error && <LoadFailure error={load.error} onRetry={load.refetch} />}
          {children}
          {empty ? <Text style={styles.empty}>{empty}</Text> : null}
        </>
      )}
    </View>
  );
}

const LoadFailure = ({ error, onRetry }: { error: Error; onRetry: () => unknown }) => (
  <View style={styles.failure}>
    <Icon name="cloud-offline" size={18} color="#ff8a8a" />
    <Text numberOfLines={3} style={styles.failureText}>
      {`Could not load: ${error.message || 'no answer'}`}
    </Text>
    <Pressable accessibilityRole="button" hitSlop={8} onPress={() => void onRetry()} style={styles.retry}>
      <Text style={styles.retryText}>Try Again</Text>
    </Pressable>
  </View>
);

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
  waiting: { paddingVertical: 22 },
  empty: { paddingVertical: 18, color: '#9a90b5', fontSize: 13, lineHeight: 18, textAlign: 'center' },
  failure: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 9,
    padding: 10,
    borderRadius: 12,
    backgroundColor: 'rgba(255, 77, 77, 0.12)',
  },
  failureText: { flex: 1, color: '#ffc2c2', fontSize: 12.5, lineHeight: 17 },
  retry: { paddingHorizontal: 11, borderRadius: 14, backgroundColor: 'rgba(255, 255, 255, 0.12)' },
  retryText: { color: '#ffffff', fontSize: 12, lineHeight: 28, fontWeight: '800' },
});
