// All families, for users who aren't in one yet.

import { FlashList } from '@shopify/flash-list';
import { Image } from 'expo-image';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { KeyboardAvoidingView } from '@/lib/platform/keyboard';
import type { FamilyRecord } from '@/shared/wire/family';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { diagonal, down, gradient } from '@/ui/identity/gradient';
import { ListCell } from '@/ui/list-cell';
import { Pressable } from '@/ui/pressable';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { SearchField } from '@/ui/primitives/search-field';
import { Tabs } from '@/ui/primitives/tabs';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { useFoundingFees } from '../founding/fees';
import { EmptyNotice } from '../parts/empty-notice';
import { FamilyCard } from './family-card';
import { type FamilyFilter, shownFamilies } from './shown-families';
import { useJoining } from './use-joining';

/**
 * Translation keys in the "clans" namespace. They also serve as React keys in the advertisement,
 * so none may occur twice.
 */
const PERKS = ['clanPerkWars', 'clanPerkRooms', 'clanPerkChat', 'clanPerkLeaderboard'];
/**
 * Maps each filter to the translation key of its tab. The tabs are built from Object.keys, so the
 * order here is their order on the screen. The cast there isn't checked: a key added here shows up
 * as a tab even if FamilyFilter doesn't know it.
 */
const FILTERS = { all: 'filterAll', top: 'filterTop', active: 'filterActive' } as const;
/**
 * Least distance between the button and the screen's lower edge. An inset of 0 gives 16, an inset
 * of 34 stays 34.
 */
const MIN_MARGIN = 16;
/**
 * The dock lies over the list, so the list needs empty space at its end, or the last card could
 * never be scrolled clear of the button. The dock takes 34 above the button and at least 54 for
 * the button itself, 88 in all, which leaves 32 to spare. The bottom margin is added on both sides
 * and cancels out.
 */
const SPACE_FOR_BUTTON = 120;

interface FamilyBrowserProps {
  /**
   * Carries the state of loading as well as the data. Rows are made from the data, while Loaded
   * gets the whole value when there are no rows.
   */
  list: Load<FamilyRecord[]>;
  onStartFounding: () => void;
}

/**
 * Searching and filtering happen on the phone: both are local state, and each change runs
 * shownFamilies over the complete list again. The heading, search field and tabs are the list's
 * header, so they scroll away with the cards, whereas the button stays in its dock.
 */
export function FamilyBrowser({ list, onStartFounding }: FamilyBrowserProps) {
  const { t } = useTranslation('clans');
  const [search, setSearch] = useState('');
  const [filter, setFilter] = useState<FamilyFilter>('all');
  // One hook serves all rows, so its two flags don't belong to a single family. While a join is
  // running, the button of each family without an application is disabled; while a withdrawal is
  // running, that of each family with one.
  const { join, isJoining, isPendingFor, askToWithdraw, isWithdrawing } = useJoining();
  const bottom = Math.max(useBottomInset(), MIN_MARGIN);
  const { goldCoins } = useFoundingFees();
  // Empty while nothing has loaded as well as when there are no families. That is why the count in
  // the first tab tests list.data: it shows "(0)" for a loaded, empty list and no number before
  // that.
  const all = list.data ?? [];
  // The tab's count uses the complete list, the count beside the heading this one. The latter is
  // hidden at zero, where the empty notice takes over.
  const shown = shownFamilies(all, filter, search);

  return (
    <KeyboardAvoidingView style={styles.screen}>
      <FlashList
        CellRendererComponent={ListCell}
        data={shown}
        extraData={[isJoining, isWithdrawing, isPendingFor]}
        keyExtractor={({ _id }) => _id}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{
          paddingHorizontal: 14,
          paddingTop: 6,
          paddingBottom: SPACE_FOR_BUTTON + bottom,
        }}
        renderItem={({ item, index }) => {
          // Label, busy flag and action of the button all depend on this one value and have to
          // change together, or a tap could withdraw where the card offers to join. The place
          // comes from the index in the shown list: a family that is fifth among all gets #1 and
          // its medal when a search leaves only that family.
          const isApplied = isPendingFor(item._id);
          return (
            <FamilyCard
              family={item}
              place={index + 1}
              isApplied={isApplied}
              isBusy={isApplied ? isWithdrawing : isJoining}
              onPress={isApplied ? askToWithdraw : join}
            />
          );
        }}
        ListHeaderComponent={
          <View style={styles.header}>
            <Advertisement />
            <View style={styles.titleRow}>
              <Text accessibilityRole="header" style={styles.title}>
                {t('findJoinAClanFamily')}
              </Text>
              {shown.length > 0 && <Text style={styles.count}>{`${shown.length} ${t('clansCount')}`}</Text>}
            </View>
            <SearchField
              accessibilityLabel="Search families"
              placeholder="Search families by name or tag..."
              returnKeyType="search"
              value={search}
              onChangeText={setSearch}
            />
            <Tabs
              look="outline"
              isUneven
              tabs={(Object.keys(FILTERS) as FamilyFilter[]).map((key) => ({
                key,
                label: t(FILTERS[key]) + (key === 'all' && list.data ? ` (${all.length})` : ''),
              }))}
              activeKey={filter}
              onSelect={setFilter}
            />
          </View>
        }
        ListEmptyComponent={
          <Loaded of={list}>
            {search ? (
              <EmptyNotice
                icon="shield-outline"
                title="No Matching Clans Found"
                text={`No clans found matching "${search}". Try another keyword or create your own clan!`}
              />
            ) : (
              <EmptyNotice
                icon="shield-outline"
                title="No Clans Founded Yet"
                text="Be the first leader to create a Family family on Tavrio and recruit top gifters and hosts!"
              />
            )}
          </Loaded>
        }
      />
      <View style={[styles.dock, { paddingBottom: bottom }]}>
        <Pressable onPress={onStartFounding} style={styles.found}>
          <CurrencyIcon type="gold" amount={goldCoins} size={22} />
          <Text numberOfLines={2} style={styles.foundText}>
            {t('foundAClanDualFee')}
          </Text>
          <Icon name="shield" size={20} color={hues.brown[700]} />
        </Pressable>
      </View>
    </KeyboardAvoidingView>
  );
}

/**
 * The picture and the shade fill the box and come first, so the texts are painted over them. The
 * shade has to stay between the two, as it darkens the picture towards the bottom, where the small
 * print is.
 */
function Advertisement() {
  const { t } = useTranslation('clans');
  return (
    <View style={styles.ad}>
      <Image source={require('@/assets/clans/hall.jpg')} contentFit="cover" style={StyleSheet.absoluteFill} />
      <View style={[StyleSheet.absoluteFill, styles.shade]} />
      <Text allowFontScaling={false} style={styles.shield}>
        🛡️
      </Text>
      <View style={styles.adTitleRow}>
        <Text style={styles.adTitle}>{t('guildsAndFamilies')}</Text>
        <Text style={styles.hot}>HOT</Text>
      </View>
      <Text style={styles.adText}>{t('guildsSubtitle')}</Text>
      <View style={styles.perks}>
        {PERKS.map((perk) => (
          <Text key={perk} style={styles.perk}>
            {t(perk)}
          </Text>
        ))}
      </View>
    </View>
  );
}

/**
 * The dock reaches across the full width and fades in above the button. With "box-none" it takes
 * no touches itself, so cards behind the fade can still be tapped and scrolled, while the button
 * inside works as usual. The advertisement needs overflow "hidden" to cut the picture to its round
 * corners.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: { gap: 12, paddingBottom: 14 },
  ad: {
    alignItems: 'center',
    padding: 18,
    paddingTop: 14,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.45)',
    overflow: 'hidden',
    boxShadow: '0px 8px 26px rgba(124, 58, 237, 0.4)',
  },
  shade: gradient(down(['rgba(26, 7, 64, 0.1)', 'rgba(26, 7, 64, 0.72)', 'rgba(18, 4, 46, 0.92)'])),
  shield: { fontSize: 50, lineHeight: 66, textShadowColor: 'rgba(255, 200, 77, 0.9)', textShadowRadius: 22 },
  adTitleRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  adTitle: { color: hues.white, fontFamily: fonts.displayExtraBold, fontSize: 24, lineHeight: 35 },
  hot: {
    paddingHorizontal: 7,
    borderRadius: 7,
    overflow: 'hidden',
    backgroundColor: hues.red[500],
    color: hues.white,
    fontSize: 10,
    lineHeight: 17,
    fontWeight: '900',
  },
  adText: { maxWidth: 330, color: hues.lilac[100], fontSize: 13, lineHeight: 19, textAlign: 'center' },
  perks: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 7, marginTop: 12 },
  perk: {
    paddingHorizontal: 10,
    borderRadius: 13,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.16)',
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
    overflow: 'hidden',
    color: hues.white,
    fontSize: 12,
    lineHeight: 25,
    fontWeight: '700',
  },
  titleRow: {
    flexDirection: 'row',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    gap: 10,
    marginTop: 4,
  },
  title: { flexShrink: 1, color: hues.white, fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 27 },
  count: { color: hues.lilac[600], fontSize: 12, lineHeight: 17 },
  dock: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingHorizontal: 18,
    paddingTop: 34,
    pointerEvents: 'box-none',
    ...gradient(down(['rgba(12, 4, 28, 0)', 'rgba(12, 4, 28, 0.92)'])),
  },
  found: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 9,
    minHeight: 54,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 27,
    ...gradient(diagonal([hues.gold[100], hues.gold[700], hues.amber[500]])),
    boxShadow: '0px 6px 22px rgba(255, 190, 60, 0.5)',
  },
  foundText: {
    flexShrink: 1,
    color: hues.brown[700],
    fontSize: 15,
    lineHeight: 21,
    fontWeight: '900',
    textAlign: 'center',
  },
});
