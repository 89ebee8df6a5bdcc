import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { colors } from '../theme';

interface SkeletonRowProps {
  height?: number;
  avatarSize?: number;
  /** Whether the loaded rows will have a button. */
  hasAction?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The placeholder for a person in a list that is still loading. It is not animated. */
export const SkeletonRow = ({ height = 56, avatarSize = 40, hasAction = true, style }: SkeletonRowProps) => (
  <View style={[styles.row, { height }, style]}>
    <View style={[styles.fill, { width: avatarSize, height: avatarSize, borderRadius: avatarSize / 2 }]} />
    <View style={styles.texts}>
      <View style={[styles.fill, styles.name]} />
      <View style={styles.detail} />
    </View>
    {hasAction && <View style={[styles.fill, styles.action]} />}
  </View>
);

interface SkeletonListProps extends Omit<SkeletonRowProps, 'height'> {
  count?: number;
  rowHeight?: number;
}

export const SkeletonList = ({ count = 6, rowHeight, avatarSize, hasAction, style }: SkeletonListProps) => (
  <View style={[styles.list, style]}>
    {Array.from({ length: count }, (_, place) => (
      <SkeletonRow key={place} height={rowHeight} avatarSize={avatarSize} hasAction={hasAction} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  list: { width: '100%' },
  row: { width: '100%', flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  fill: { backgroundColor: colors.surface.soft },
  texts: { flex: 1, gap: 6 },
  name: { width: '55%', height: 14, borderRadius: 7 },
  detail: { width: '35%', height: 10, borderRadius: 5, backgroundColor: colors.surface.faint },
  action: { width: 68, height: 28, borderRadius: 14 },
});
