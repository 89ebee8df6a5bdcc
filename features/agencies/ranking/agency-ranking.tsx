/*
 * Loads the agency ranking for the user's country and picks what to show for the state of that
 * query.
 */
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { useOwnRecord } from '@/features/users/use-own-record';
import { ErrorState } from '@/ui/primitives/error-state';
import { Text } from '@/ui/text';
import { AGENCY_KEYS, getAgencyRanking } from '../api';
import { GOLD } from '../targets/colors';
import { AgencyLeaderboard, type AgencyLeaderboardProps } from './agency-leaderboard';

/** The agencies of the user's country, in the order of their rank. */
export function useAgencyRanking() {
  // Undefined until the user's record is there. The key holds null meanwhile, and a country that
  // arrives later forms a new key and so a query of its own.
  const country = useOwnRecord().user?.country;
  return useQuery({
    queryKey: AGENCY_KEYS.ranking(country ?? null),
    queryFn: () => getAgencyRanking(country),
  });
}

/** The ranking, or what is shown while it loads, fails or is empty. */
export function AgencyRanking(props: Omit<AgencyLeaderboardProps, 'agencies'>) {
  const { t } = useTranslation('agencies');
  const { data, isError, refetch } = useAgencyRanking();
  // Data is tested before the error, so a list that is already loaded stays visible if a later
  // refetch fails. Only a failure without data shows the retry.
  if (data?.length) return <AgencyLeaderboard agencies={data} {...props} />;
  if (data) return <Text style={styles.empty}>{t('noPublicAgenciesRegisteredYet')}</Text>;
  if (isError) return <ErrorState onRetry={() => void refetch()} />;
  return <ActivityIndicator color={GOLD} style={styles.spinner} />;
}

const styles = StyleSheet.create({
  spinner: { marginVertical: 30 },
  empty: { paddingVertical: 30, color: '#c9bcec', fontSize: 13, lineHeight: 19, textAlign: 'center' },
});
