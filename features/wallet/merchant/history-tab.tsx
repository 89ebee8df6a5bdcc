import { useQuery } from '@tanstack/react-query';
import { ActivityIndicator, ScrollView, StyleSheet } from 'react-native';
import { listOf } from '@/lib/json';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { getMerchantHistory, MERCHANT_KEYS } from './api';
import { TransferRow } from './transfer-row';

export function HistoryTab() {
  const { data, isLoading } = useQuery({ queryKey: MERCHANT_KEYS.history, queryFn: getMerchantHistory });
  const items = listOf(data?.items);
  return (
    <ScrollView contentContainerStyle={styles.body}>
      {isLoading && <ActivityIndicator size="large" color={colors.accent.gold} style={styles.loading} />}
      {items.map((entry) => (
        <TransferRow key={entry.id} entry={entry} isDetailed />
      ))}
      {!isLoading && items.length === 0 && <Text style={styles.empty}>No transfer history found.</Text>}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  body: { paddingHorizontal: 16, paddingBottom: 20 },
  loading: { marginTop: 50 },
  empty: { marginTop: 50, textAlign: 'center', fontSize: 14, color: '#b3a9cc' },
});
