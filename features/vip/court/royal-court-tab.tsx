// The court: an area for users with a Royal Patent. Others are invited to get one.
import { useQuery } from '@tanstack/react-query';
import { memo } from 'react';
import { View } from 'react-native';
import { useFreshOnReturn } from '@/hooks/use-fresh-on-return';
import { useNewDays } from '@/hooks/use-new-days';
import { listOf } from '@/lib/api/json';
import { Loaded } from '@/ui/primitives/loaded';
import { useScale } from '@/ui/scale';
import { COURT_KEYS, getCourtOverview } from '../api';
import { Coronation } from './coronation';
import { courtStyles } from './court-styles';
import { Decrees } from './decrees';
import { Honors, Seniority } from './honors';
import { Invitation } from './invitation';

const FRESH_MS = 30_000;

export const RoyalCourtTab = memo(function RoyalCourtTab({ onGetPatent }: { onGetPatent: () => void }) {
  const styles = courtStyles(useScale().scale);
  const overview = useQuery({
    queryKey: COURT_KEYS.overview,
    queryFn: getCourtOverview,
    staleTime: FRESH_MS,
  });
  useFreshOnReturn(COURT_KEYS.overview);
  useNewDays(COURT_KEYS.overview, COURT_KEYS.coronation());
  // Offers no patent until it is known whether the user already has one. Otherwise, they could buy it twice.
  return (
    <Loaded of={overview}>
      {({ isPatentHolder, dailyDecrees, honors, seniority }) =>
        isPatentHolder ? (
          <View style={styles.sections}>
            {dailyDecrees && (
              <Decrees decrees={listOf(dailyDecrees).filter(({ decree }) => decree?.id)} styles={styles} />
            )}
            {honors && <Honors honors={honors} styles={styles} />}
            {seniority && <Seniority seniority={seniority} styles={styles} />}
            <Coronation styles={styles} />
          </View>
        ) : (
          <Invitation onGetPatent={onGetPatent} styles={styles} />
        )
      }
    </Loaded>
  );
});
