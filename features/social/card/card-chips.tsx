/*
 * Shows up to two small pills under each other, one for presence and one for the room role. Each
 * appears only if its text isn't empty, so false and an empty string both hide it. The texts
 * arrive finished from the caller, and touches pass through the whole column.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

interface CardChipsProps {
  /** Whether the user is online. Empty if the viewer may not know. */
  presence?: string | false;
  /**
   * Only colours the dot. Whether the pill appears depends on presence alone.
   */
  isOnline: boolean;
  /** The user's role in the room. */
  role?: string | false;
}

/** Shows whether the user is online, and their role. */
export const CardChips = ({ presence, isOnline, role }: CardChipsProps) => (
  <View style={styles.chips}>
    {!!presence && (
      <View style={styles.chip}>
        <View style={[styles.dot, isOnline && styles.online]} />
        <Text numberOfLines={1} style={styles.presence}>
          {presence}
        </Text>
      </View>
    )}
    {!!role && (
      <View style={[styles.chip, styles.role]}>
        <Text numberOfLines={1} style={styles.roleText}>
          {role}
        </Text>
      </View>
    )}
  </View>
);

/**
 * The column takes at most 34% of its parent's width, so long texts are cut to one line instead of
 * spreading across the card.
 */
const styles = StyleSheet.create({
  chips: { maxWidth: '34%', alignItems: 'flex-start', gap: 5, pointerEvents: 'none' },
  chip: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 99,
    backgroundColor: 'rgba(18, 8, 36, 0.72)',
  },
  dot: { width: 7, height: 7, borderRadius: 4, backgroundColor: colors.text.faint },
  online: { backgroundColor: hues.green[500] },
  presence: { flexShrink: 1, fontSize: 10.5, lineHeight: 15, color: hues.lilac[200] },
  role: { backgroundColor: 'rgba(66, 42, 30, 0.86)' },
  roleText: { color: hues.gold[300], fontSize: 11, lineHeight: 16, fontWeight: '700' },
});
