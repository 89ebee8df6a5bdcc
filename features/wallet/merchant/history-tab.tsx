/*
 * Loads the merchant's transfers when the tab is shown and lists them as detailed rows. `Loaded`
 * receives the whole query and calls its child with the data; a missing list and an empty one both
 * lead to the same notice.
 */
import { useQuery } from '@tanstack/react-query';
import { ScrollView, StyleSheet } from 'react-native';
import { Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { getMerchantHistory, MERCHANT_KEYS } from './api';
import { TransferRow } from './transfer-row';

export function HistoryTab() {
  // The request has a fixed limit of 20 entries, and nothing here asks for more.
  const history = useQuery({ queryKey: MERCHANT_KEYS.history, queryFn: getMerchantHistory });
  return (
    <ScrollView contentContainerStyle={styles.body}>
      <Loaded of={history}>
        {({ items }) =>
          items?.length ? (
            items.map((entry) => <TransferRow key={entry.id} entry={entry} isDetailed />)
          ) : (
            <Text style={styles.empty}>No transfer history found.</Text>
          )
        }
      </Loaded>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  body: { paddingHorizontal: 16, paddingBottom: 20 },
  empty: { marginTop: 50, textAlign: 'center', fontSize: 14, color: '#b3a9cc' },
});
