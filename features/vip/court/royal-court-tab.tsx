// The members' area of those who hold a Royal Patent. Everybody else is invited.
import { useQuery } from '@tanstack/react-query';
import { memo } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { listOf } from '@/lib/json';
import { ErrorState } from '@/ui/primitives/error-state';
import { useScale } from '@/ui/scale';
import { colors } from '@/ui/theme';
import { getCourtOverview } from '../api';
import { Coronation } from './coronation';
import { courtStyles } from './court-styles';
import { Decrees } from './decrees';
import { Honors, Seniority } from './honors';
import { Invitation } from './invitation';

const FRESH_MS = 30_000;

export const RoyalCourtTab = memo(function RoyalCourtTab({ onGetPatent }: { onGetPatent: () => void }) {
  const styles = courtStyles(useScale().scale);
  const { data, isLoading, refetch } = useQuery({
    queryKey: ['court-overview'],
    queryFn: getCourtOverview,
    staleTime: FRESH_MS,
  });
  if (isLoading) return <ActivityIndicator size="large" color={colors.accent.gold} style={styles.waiting} />;
  // Whether somebody holds a patent is not known: to sell them one could be to sell it twice.
  if (!data) return <ErrorState onRetry={() => void refetch()} />;
  if (!data.isPatentHolder) return <Invitation onGetPatent={onGetPatent} styles={styles} />;
  const { honors, seniority } = data;
  const decrees = listOf(data.dailyDecrees).filter(({ decree }) => decree?.id);
  return (
    <View style={styles.sections}>
      {data.dailyDecrees && <Decrees decrees={decrees} styles={styles} />}
      {honors && <Honors honors={honors} styles={styles} />}
      {seniority && <Seniority seniority={seniority} styles={styles} />}
      <Coronation styles={styles} />
    </View>
  );
});
