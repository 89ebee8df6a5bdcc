import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon } from './icon';
import { Pressable } from './pressable';
import { Text } from './text';
import { colors, fonts, ZefaTokens } from './theme';

const { borderSubtle, gold, textMuted, textPrimary, textSecondary } = ZefaTokens.colors;

interface ZefaModalHeaderProps {
  title?: string;
  subtitle?: string;
  onClose?: () => void;
  /** Shows the help button instead of `rightAction`. */
  onInfo?: () => void;
  rightAction?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The title row of a modal. Both sides keep their width, so that the title stays centred. */
export function ZefaModalHeader({
  title,
  subtitle,
  onClose,
  onInfo,
  rightAction,
  style,
}: ZefaModalHeaderProps) {
  return (
    <View style={[styles.header, style]}>
      <View style={styles.left}>
        {onClose && (
          <Pressable
            accessibilityLabel="Close dialog"
            hitSlop={12}
            onPress={onClose}
            style={[styles.round, styles.close]}
          >
            <Icon name="close" size={22} color={textSecondary} />
          </Pressable>
        )}
      </View>
      <View style={styles.centre}>
        <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        {subtitle ? (
          <Text numberOfLines={1} style={styles.subtitle}>
            {subtitle}
          </Text>
        ) : null}
      </View>
      <View style={styles.right}>
        {onInfo ? (
          <Pressable
            accessibilityLabel="Help information"
            hitSlop={10}
            onPress={onInfo}
            style={[styles.round, styles.help]}
          >
            <Icon name="information-circle-outline" size={20} color={gold} />
          </Pressable>
        ) : (
          rightAction
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderBottomWidth: 1,
    borderBottomColor: borderSubtle,
  },
  left: { width: 40, alignItems: 'flex-start' },
  centre: { flex: 1, alignItems: 'center' },
  right: { width: 40, alignItems: 'flex-end' },
  round: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  close: { backgroundColor: colors.surface.soft },
  help: { backgroundColor: 'rgba(250, 204, 21, 0.12)' },
  title: {
    fontSize: 16,
    fontFamily: fonts.displayExtraBold,
    fontWeight: '800',
    color: textPrimary,
    letterSpacing: 0.3,
  },
  subtitle: { fontSize: 11, fontWeight: '500', color: textMuted, marginTop: 2 },
});
