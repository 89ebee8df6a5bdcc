/*
 * Draws one notification as a pressable row with icon, heading, optional body and time. The
 * wording comes from `notificationTexts`; the row adds only the time and the marks of an unread
 * item. A tap hands the whole item to the parent, which decides what to open.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatMoment } from '@/lib/formatters';
import { sentence } from '@/lib/sentence';
import type { NotificationRecord } from '@/shared/wire/notification';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, spacing, ZefaTokens as zefa } from '@/ui/theme';
import { notificationTexts } from './notification-texts';

interface NotificationRowProps {
  item: NotificationRecord;
  /**
   * Gets the item as an argument, so one function can serve all rows.
   */
  onPress: (item: NotificationRecord) => void;
}

/**
 * Kept outside the component, so each row passes the same object to `formatMoment`.
 */
const TIME_FORMAT = { month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit' } as const;

/**
 * `memo` compares by reference: a row is drawn again when it gets another `item` or `onPress`. An
 * item changed in place would keep its old look.
 */
export const NotificationRowItem = memo(function NotificationRowItem({
  item,
  onPress,
}: NotificationRowProps) {
  // `body` can be undefined or empty. The row therefore chooses between a text and null, and no
  // bare string can end up outside a `Text`, which React Native doesn't allow.
  const { icon, heading, body } = notificationTexts(item);
  // Null and a missing date both count as unread. A tap doesn't change this here; the marks go
  // once the item arrives with a `readAt`.
  const isUnread = !item.readAt;
  return (
    <Pressable onPress={() => onPress(item)} style={[styles.row, isUnread && styles.unread]}>
      <View style={styles.disc}>
        <Text style={styles.icon}>{icon}</Text>
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.heading}>
          {heading}
        </Text>
        {body ? (
          <Text numberOfLines={2} style={styles.body}>
            {sentence(body)}
          </Text>
        ) : null}
        <Text style={styles.time}>{formatMoment(item.createdAt, TIME_FORMAT)}</Text>
      </View>
      {isUnread && <View accessibilityLabel="Unread" style={styles.dot} />}
    </Pressable>
  );
});

/**
 * `unread` is applied after `row` and replaces its border and background colours. The radius of
 * the disc and the dot is half their width, 22 of 44 and 4 of 8, which makes them round. `texts`
 * takes the width that they leave.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: spacing.md,
    marginBottom: 8,
    padding: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.06)',
    backgroundColor: 'rgba(255, 255, 255, 0.03)',
  },
  unread: { borderColor: zefa.colors.borderGold, backgroundColor: zefa.colors.bgElevated },
  disc: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: 'rgba(139, 92, 246, 0.18)',
  },
  icon: { fontSize: 22, lineHeight: 30 },
  texts: { flex: 1, gap: 1 },
  heading: { fontFamily: fonts.displaySemiBold, fontSize: 16, lineHeight: 22, color: colors.text.primary },
  body: { fontSize: 13.5, lineHeight: 18, color: colors.text.secondary },
  time: { marginTop: 2, fontSize: 11.5, lineHeight: 16, color: '#8d88a6' },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.accent.gold },
});
