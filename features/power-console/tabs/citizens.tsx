/*
 * Shows a country's citizens as a searchable, sortable list that grows page by page. The filter
 * belongs to the parent: a keystroke or a tap on a sort tab sends a complete new filter up, and
 * the next render builds the query from it. The pages loaded so far become rows through
 * citizensIn, and ConsoleList draws a card for each row. Reaching the end of the list asks for the
 * next page. The buttons on a card change nothing here; they call the openers that the parent
 * passes in.
 */
import { useInfiniteQuery } from '@tanstack/react-query';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { loadNextPage } from '@/lib/pages';
import type { Citizen } from '@/shared/wire/power-console';
import { SearchField } from '@/ui/primitives/search-field';
import { Tabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { ConsoleList, type Openers, type TabProps } from '../parts/console-list';
import { Person, RowButtons } from '../parts/person';
import { type CitizenSort, citizensQuery, SORTS } from '../queries';
import { citizensIn, shortBalance } from '../region';

/**
 * The second entry of each pair is the key read from the citizen's wallet, and the order here is
 * the order on the card. `as const` keeps the keys as literal types, so the compiler can check the
 * wallet lookup.
 */
const BALANCES = [
  ['🪙', 'goldCoins'],
  ['🟡', 'superCoins'],
  ['💎', 'diamonds'],
  ['💠', 'superDiamonds'],
] as const;

/** Kept while the console is open, even if another tab is selected. */
export interface CitizenFilter {
  /**
   * Kept exactly as typed, spaces included, because the field shows it again. Only the query gets
   * a trimmed copy.
   */
  text: string;
  sort: CitizenSort;
}

interface CitizensTabProps extends Pick<TabProps, 'country' | 'open'> {
  filter: CitizenFilter;
  /**
   * Takes the whole next filter, not just the changed part. The callers spread the current one
   * first, so a new text keeps the sort and a new sort keeps the text.
   */
  onFilter: (filter: CitizenFilter) => void;
}

export function CitizensTab({ country, open, filter, onFilter }: CitizensTabProps) {
  const citizens = useInfiniteQuery(citizensQuery(filter.text.trim(), filter.sort, country));
  const { data, isError, refetch, isFetching, isPlaceholderData } = citizens;
  const found = data && citizensIn(data.pages);
  // The totals come from the last page loaded, which may differ from what earlier pages said. With
  // three pages loaded and a last one that reports 7 and 130, the line reads "Page 3 of 7 (130
  // citizens)". The empty object keeps the destructuring valid while there is no data.
  const { totalPages = 1, total = 0 } = data?.pages.at(-1) ?? {};
  return (
    <View style={styles.tab}>
      <View style={styles.tools}>
        <SearchField
          accessibilityLabel="Search citizen"
          placeholder="Search citizen by username or ID..."
          value={filter.text}
          onChangeText={(text) => onFilter({ ...filter, text })}
          returnKeyType="search"
        />
        <Tabs
          isUneven
          tabs={SORTS}
          activeKey={filter.sort}
          onSelect={(sort) => onFilter({ ...filter, sort })}
        />
        <Text style={styles.count}>
          {data ? `Page ${data.pages.length} of ${totalPages} (${total} citizens)` : ' '}
        </Text>
      </View>
      <ConsoleList
        // An empty result of the previous search doesn't count for this one.
        rows={{ data: isPlaceholderData && found?.length === 0 ? undefined : found, isError, refetch }}
        keyOf={({ _id }) => _id}
        draw={(citizen) => <CitizenCard citizen={citizen} open={open} />}
        onEndReached={() => {
          // The end can be reached several times during one load. isFetching is also true during a
          // background refetch, so no page is requested on top of that either.
          if (!isFetching) loadNextPage(citizens);
        }}
        ListFooterComponent={
          data && isFetching ? <ActivityIndicator size="small" color={colors.accent.gold} /> : null
        }
        empty={{
          icon: 'people',
          title: 'No Regional Citizens Found',
          text: 'Try adjusting your search criteria',
        }}
      />
    </View>
  );
}

function CitizenCard({ citizen, open }: { citizen: Citizen; open: Openers }) {
  const { _id, wallet, isBanned } = citizen;
  return (
    <>
      <Person person={citizen} isBanned={isBanned} />
      <View style={styles.balances}>
        {BALANCES.map(([sign, currency]) => (
          <Text key={currency} style={styles.balance}>{`${sign} ${shortBalance(wallet?.[currency])}`}</Text>
        ))}
      </View>
      <RowButtons
        buttons={[
          {
            label: 'Dossier',
            icon: 'document-text',
            color: hues.blue[400],
            onPress: () => open.dossier(_id),
          },
          {
            label: 'Recruits',
            icon: 'person-add',
            color: hues.emerald[400],
            onPress: () => open.recruits(_id),
          },
          { label: 'Role', icon: 'shield', color: hues.amber[400], onPress: () => open.role(citizen) },
          { label: 'Trial', icon: 'gift', color: hues.purple[400], onPress: () => open.trial(citizen) },
          {
            label: 'Ban',
            icon: 'ban',
            color: hues.red[400],
            isDimmed: isBanned,
            onPress: () => open.ban(citizen),
          },
        ]}
      />
    </>
  );
}

/**
 * Two balances of 46% fit in a row and a third doesn't, so the four wrap into two rows of two.
 * flexGrow then fills the width that is left.
 */
const styles = StyleSheet.create({
  tab: { flex: 1 },
  tools: { gap: 8, paddingHorizontal: 12, paddingTop: 10 },
  count: { color: colors.text.faint, fontSize: 11.5, lineHeight: 16 },
  balances: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  balance: {
    flexGrow: 1,
    flexBasis: '46%',
    paddingHorizontal: 9,
    borderRadius: 9,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
    color: hues.lilac[100],
    fontSize: 12,
    lineHeight: 24,
    fontWeight: '700',
  },
});
