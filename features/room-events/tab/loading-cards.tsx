import { StyleSheet, View } from 'react-native';
import { Skeleton, SkeletonCircle } from '@/ui/primitives/skeleton';
import { radii, spacing } from '@/ui/theme';

export const LoadingCards = () => (
  <View style={styles.list}>
    <LoadingCard />
    <LoadingCard />
  </View>
);

const LoadingCard = () => (
  <View style={styles.card}>
    <Skeleton height={130} borderRadius={radii.lg} />
    <Skeleton width="60%" height={16} />
    <View style={styles.row}>
      <SkeletonCircle size={24} />
      <Skeleton width="40%" height={12} />
    </View>
    <View style={[styles.row, styles.apart]}>
      <Skeleton width="30%" height={12} />
      <Skeleton width={88} height={28} borderRadius={radii.pill} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  list: { gap: spacing.lg, padding: spacing.md },
  card: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  apart: { justifyContent: 'space-between' },
});
