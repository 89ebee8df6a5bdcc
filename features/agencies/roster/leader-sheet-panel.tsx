// For leaders: the progress of every host this month, and what it pays.

import { useQuery } from '@tanstack/react-query';
import { memo, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useNewDays } from '@/hooks/use-new-days';
import { listOf } from '@/lib/api/json';
import { formatCompact } from '@/lib/format-compact';
import type { TargetSheet } from '@/shared/wire/agency';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { SearchField } from '@/ui/primitives/search-field';
import { ScrollableTabs, Tabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { AGENCY_KEYS, getAgencyTargetSheet } from '../api';
import { GOLD, LILAC } from '../targets/colors';
import { sortedTiers } from '../targets/standing';
import { HostCard } from './host-card';
import { chooseHosts, type HostChoice, SORTS, STATUSES, totalsOf } from './host-list';
import { ShareSheetButton } from './share-sheet-button';
import { STATUS_LOOKS } from './status-looks';

/**
 * A sheet loaded less than 15 seconds ago counts as fresh, so mounting the panel again, for
 * example by switching tabs, shows it from the cache without another request.
 */
const FRESH_MS = 15_000;
/**
 * Both the first number of cards and the step of the button below them: 20, 40, 60 and so on. The
 * cards stand in a plain view that mounts all it is given, so this limit keeps a large agency from
 * mounting hundreds at once.
 */
const PAGE = 20;

interface LeaderSheetPanelProps {
  agencyId: string;
  agencyName: string | null;
}

/**
 * Loads one agency's sheet and shows it twice: as totals over all hosts, and as cards for the
 * hosts picked with the controls. Both props are plain values, so `memo` skips the cards when the
 * parent renders again for the same agency.
 */
export const LeaderSheetPanel = memo(function LeaderSheetPanel({
  agencyId,
  agencyName,
}: LeaderSheetPanelProps) {
  const { t, i18n } = useTranslation('agencies');
  // Search, filter and sort share one object that is replaced on every change, so its identity can
  // serve as a dependency of the memo below.
  const [choice, setChoice] = useState<HostChoice>({ filter: 'all', sort: 'sc', search: '' });
  // Isn't reset by a new search, filter or sort: after opening 60 cards, up to 60 of the next
  // choice are shown.
  const [limit, setLimit] = useState(PAGE);
  const load = useQuery({
    queryKey: AGENCY_KEYS.targetSheet(agencyId),
    queryFn: (query) => getAgencyTargetSheet(agencyId, query),
    staleTime: FRESH_MS,
  });
  useNewDays(AGENCY_KEYS.targetSheet(agencyId));
  const sheet = load.data;
  // Sorted once per set of tiers, because the share button expects them lowest first. Before the
  // sheet arrives this runs with undefined.
  const tiers = useMemo(() => sortedTiers(sheet?.tiers), [sheet?.tiers]);
  // Runs again for new hosts, a new choice or another language, whose rules decide the order of
  // names, but not when only `limit` grows. `chooseHosts` filters into a new array before sorting,
  // so the cached list keeps the server's order.
  const chosen = useMemo(
    () => chooseHosts(listOf(sheet?.hosts), choice, i18n.language),
    [sheet?.hosts, choice, i18n.language],
  );
  // Has to stay below the hooks, which React needs in the same order on every render. A failed
  // reload doesn't lead here, since the query keeps its earlier data.
  if (!sheet) return <Loaded of={load} />;

  // `hosts` are all hosts of the sheet, so the number in the heading ignores search and filter.
  const { cycleKey, monthKey, hosts = [] } = sheet;
  // Matching hosts that have no card yet. With 45 matches it is 25 at first and 5 after one tap;
  // after two taps it is 45 - 60 = -15, and the button is gone.
  const rest = chosen.length - limit;
  return (
    <View style={styles.panel}>
      <View style={styles.row}>
        <View style={styles.grow}>
          <Text accessibilityRole="header" style={styles.title}>
            {t('ts_sheetTitle')}
          </Text>
          <Text style={styles.note}>
            {`${cycleKey ? `Cycle: ${cycleKey}` : monthKey} · ${hosts.length} Hosts`}
          </Text>
        </View>
        <ShareSheetButton agencyName={agencyName} monthKey={cycleKey ?? monthKey} tiers={tiers} />
      </View>
      <Totals sheet={sheet} />
      <Controls choice={choice} onChange={(change) => setChoice({ ...choice, ...change })} />
      {chosen.slice(0, limit).map((host) => (
        <HostCard key={host.userId} host={host} />
      ))}
      {chosen.length === 0 && <Text style={styles.empty}>{t('ts_noHosts')}</Text>}
      {rest > 0 && (
        <Pressable onPress={() => setLimit(limit + PAGE)} style={styles.more}>
          <Text style={styles.moreText}>{`${t('loadMoreHosts')} (${rest} remaining)`}</Text>
        </Pressable>
      )}
    </View>
  );
});

/**
 * Gets the whole sheet rather than the chosen hosts, so these figures stay put while the leader
 * searches or filters.
 */
function Totals({ sheet }: { sheet: TargetSheet }) {
  const { t } = useTranslation('agencies');
  const { projectedOwnerShareSd, baseSdTotal, hosts = [] } = sheet;
  // The order matters: figures counted from the hosts come first, and those sent by the server
  // replace them field by field. If the server sends no totals, the counted ones remain.
  const totals = { ...totalsOf(hosts), ...sheet.totals };
  // Translation key, amount, unit, colour and currency icon of each tile. The translation key is
  // also the React key, so it may occur only once.
  const tiles = [
    ['leaderBonusShare', projectedOwnerShareSd, 'SD', GOLD, 'superDiamond'],
    ['totalGiftValue', totals.totalSc, 'SC', hues.white, 'superCoin'],
    ['baseSdDistributed', baseSdTotal, 'SD', LILAC, 'superDiamond'],
  ] as const;
  // In the bar, the number of hosts is the segment's `flexGrow`: 6, 2, 1 and 1 hosts share the
  // width left by the gaps as 60, 20, 10 and 10 percent. A status without hosts gets no width.
  // Screen readers get the bar as one element that reads out the counts.
  return (
    <View style={styles.totals}>
      <View style={styles.row}>
        <Icon name="stats-chart" size={18} color={GOLD} />
        <Text style={styles.totalsTitle}>{t('agencyTotals')}</Text>
      </View>
      <View style={styles.tiles}>
        {tiles.map(([key, amount, unit, color, currency]) => (
          <View key={key} style={styles.tile}>
            <CurrencyIcon type={currency} amount={amount} size={26} />
            <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.amount, { color }]}>
              {formatCompact(amount)}
              <Text style={styles.unit}>{` ${unit}`}</Text>
            </Text>
            <Text numberOfLines={2} style={styles.tileLabel}>
              {t(key)}
            </Text>
          </View>
        ))}
      </View>
      <View
        accessible
        accessibilityLabel={STATUSES.map(
          (status) => `${totals[STATUS_LOOKS[status].total]} ${t(STATUS_LOOKS[status].label)}`,
        ).join(', ')}
        style={styles.spread}
      >
        {STATUSES.map((status) => (
          <View
            key={status}
            style={{
              flexGrow: totals[STATUS_LOOKS[status].total],
              backgroundColor: STATUS_LOOKS[status].color,
            }}
          />
        ))}
      </View>
      <View style={styles.pills}>
        {STATUSES.map((status) => {
          const { color, label, total } = STATUS_LOOKS[status];
          return (
            <View key={status} style={styles.pill}>
              <View style={[styles.dot, { backgroundColor: color }]} />
              <Text style={styles.pillText}>{`${totals[total]} ${t(label)}`}</Text>
            </View>
          );
        })}
      </View>
    </View>
  );
}

interface ControlsProps {
  choice: HostChoice;
  /**
   * Gets just the field that changed. The panel merges it into the rest of the choice.
   */
  onChange: (change: Partial<HostChoice>) => void;
}

/**
 * Keeps no state of its own: a tap or a typed letter goes up to the panel and returns as the new
 * `choice`.
 */
function Controls({ choice, onChange }: ControlsProps) {
  const { t } = useTranslation('agencies');
  // The tabs are built from `STATUSES` and `SORTS`, so a new entry there appears here by itself.
  // "all" is no status and therefore needs its own label.
  return (
    <>
      <SearchField
        placeholder={t('searchHosts')}
        value={choice.search}
        onChangeText={(search) => onChange({ search })}
      />
      <ScrollableTabs
        look="gold"
        tabs={(['all', ...STATUSES] as const).map((key) => ({
          key,
          label: t(key === 'all' ? 'allHosts' : STATUS_LOOKS[key].label),
        }))}
        activeKey={choice.filter}
        onSelect={(filter) => onChange({ filter })}
      />
      <View style={styles.row}>
        <Text style={styles.note}>{t('sortBy')}</Text>
        <Tabs
          look="violet"
          tabs={SORTS.map((key) => ({ key, label: key.toUpperCase() }))}
          activeKey={choice.sort}
          onSelect={(sort) => onChange({ sort })}
          style={styles.grow}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  grow: { flex: 1, minWidth: 0 },
  title: { color: hues.white, fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 25 },
  note: { color: hues.lilac[500], fontSize: 12, lineHeight: 17, fontWeight: '600' },
  totals: {
    gap: 12,
    padding: 14,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(255, 215, 0, 0.3)',
    ...gradient(
      'radial-gradient(circle at 10% 0%, rgba(255, 200, 77, 0.24), transparent 50%)',
      'linear-gradient(160deg, #35145f, #170a33)',
    ),
  },
  totalsTitle: { flex: 1, color: hues.gold[200], fontSize: 14, lineHeight: 20, fontWeight: '800' },
  tiles: { flexDirection: 'row', gap: 8 },
  tile: {
    flex: 1,
    minWidth: 0,
    alignItems: 'center',
    gap: 2,
    paddingVertical: 10,
    paddingHorizontal: 6,
    borderRadius: 16,
    backgroundColor: 'rgba(0, 0, 0, 0.26)',
  },
  amount: { fontFamily: fonts.displayExtraBold, fontSize: 18, lineHeight: 25 },
  unit: { fontSize: 11 },
  tileLabel: { color: hues.lilac[500], fontSize: 11, lineHeight: 15, textAlign: 'center' },
  spread: { flexDirection: 'row', gap: 2, height: 7, borderRadius: 4, overflow: 'hidden' },
  pills: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 6 },
  pill: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  dot: { width: 7, height: 7, borderRadius: 4 },
  pillText: { color: hues.lilac[100], fontSize: 11.5, lineHeight: 16, fontWeight: '700' },
  empty: { paddingVertical: 28, color: hues.lilac[500], fontSize: 14, lineHeight: 20, textAlign: 'center' },
  more: {
    alignItems: 'center',
    paddingVertical: 13,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(192, 132, 252, 0.45)',
    backgroundColor: 'rgba(139, 92, 246, 0.16)',
  },
  moreText: { color: '#e9d5ff', fontSize: 13.5, lineHeight: 19, fontWeight: '800' },
});
