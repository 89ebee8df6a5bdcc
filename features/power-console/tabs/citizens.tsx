import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import type { Citizen } from '@/shared/wire/power-console';
import { SearchField } from '@/ui/primitives/search-field';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { ConsoleList } from '../parts/console-list';
import { Person, RowButtons } from '../parts/person';
import { type Citizens, shortBalance } from '../region';

export const SORTS = [
  ['recharge', 'Top Rechargers'],
  ['coins', 'Gold Coins'],
  ['recent', 'Recently Joined'],
] as const;
export type CitizenSort = (typeof SORTS)[number][0];

const BALANCES = [
  ['🪙', 'goldCoins'],
  ['🟡', 'superCoins'],
  ['💎', 'diamonds'],
  ['💠', 'superDiamonds'],
] as const;

export interface RowActions {
  dossier: (userId: string) => void;
  recruits: (userId: string) => void;
  role: (citizen: Citizen) => void;
  trial: (citizen: Citizen) => void;
  ban: (citizen: Citizen) => void;
}

export interface TabListProps {
  isLoading: boolean;
  refreshing: boolean;
  onRefresh: () => void;
}

interface CitizensTabProps extends TabListProps {
  citizens: Citizens;
  search: string;
  sort: CitizenSort;
  actions: RowActions;
  onSearch: (text: string) => void;
  onSort: (sort: CitizenSort) => void;
  onSubmit: () => void;
  onMore: () => void;
}

export function CitizensTab(props: CitizensTabProps) {
  const { citizens, search, sort, actions, onSearch, onSort, onSubmit, onMore, ...list } = props;
  const { rows, page, totalPages, total } = citizens;
  return (
    <View style={styles.tab}>
      <View style={styles.tools}>
        <SearchField
          accessibilityLabel="Search citizen"
          placeholder="Search citizen by username or ID..."
          value={search}
          onChangeText={onSearch}
          onSubmitEditing={onSubmit}
          returnKeyType="search"
        />
        <View style={styles.sorts}>
          {SORTS.map(([name, label]) => (
            <Pressable
              key={name}
              accessibilityRole="button"
              accessibilityState={{ selected: name === sort }}
              onPress={() => onSort(name)}
              style={[styles.sort, name === sort && styles.chosen]}
            >
              <Text
                numberOfLines={1}
                adjustsFontSizeToFit
                minimumFontScale={0.75}
                style={[styles.sortText, name === sort && styles.chosenText]}
              >
                {label}
              </Text>
            </Pressable>
          ))}
        </View>
        <Text style={styles.count}>{`Page ${page} of ${totalPages} (${total} citizens)`}</Text>
      </View>
      <ConsoleList
        {...list}
        rows={rows}
        keyOf={({ _id }) => _id}
        draw={(citizen) => <CitizenCard citizen={citizen} actions={actions} />}
        onEndReached={onMore}
        ListFooterComponent={
          list.isLoading ? <ActivityIndicator size="small" color={colors.accent.gold} /> : null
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

function CitizenCard({ citizen, actions }: { citizen: Citizen; actions: RowActions }) {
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
          { label: 'Dossier', icon: 'document-text', color: '#60a5fa', onPress: () => actions.dossier(_id) },
          { label: 'Recruits', icon: 'person-add', color: '#34d399', onPress: () => actions.recruits(_id) },
          { label: 'Role', icon: 'shield', color: '#fbbf24', onPress: () => actions.role(citizen) },
          { label: 'Trial', icon: 'gift', color: '#c084fc', onPress: () => actions.trial(citizen) },
          {
            label: 'Ban',
            icon: 'ban',
            color: '#f87171',
            isDimmed: isBanned,
            onPress: () => actions.ban(citizen),
          },
        ]}
      />
    </>
  );
}

const styles = StyleSheet.create({
  tab: { flex: 1 },
  tools: { gap: 8, paddingHorizontal: 12, paddingTop: 10 },
  sorts: { flexDirection: 'row', gap: 7 },
  sort: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 34,
    paddingHorizontal: 6,
    borderRadius: 10,
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  chosen: { backgroundColor: '#f59e0b' },
  sortText: { color: '#c3b8e2', fontSize: 12, lineHeight: 17, fontWeight: '700' },
  chosenText: { color: '#241300', fontWeight: '900' },
  count: { color: '#8f82ad', fontSize: 11.5, lineHeight: 16 },
  balances: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  balance: {
    flexGrow: 1,
    flexBasis: '46%',
    paddingHorizontal: 9,
    borderRadius: 9,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
    color: '#e9dcff',
    fontSize: 12,
    lineHeight: 24,
    fontWeight: '700',
  },
});
