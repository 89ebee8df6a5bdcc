// The quests of the account: completed ones, open ones, and rewards to claim.

import { useQuery } from '@tanstack/react-query';
import { Image } from 'expo-image';
import type { TFunction } from 'i18next';
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { CosmeticPreviewModal } from '@/features/cosmetics/cosmetic-preview-modal';
import { useOwnRecord } from '@/features/users/use-own-record';
import { useDeed } from '@/hooks/use-deed';
import { formatNumber } from '@/lib/formatters';
import { goBackOrParent } from '@/lib/navigation';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { STORE_RIDE_ICON_MAP } from '@/shared/ride-art';
import type { QuestItem } from '@/shared/wire/quests';
import { useAuthStore } from '@/store/auth.store';
import { AppBackground } from '@/ui/app-background';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon, type IconName } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { BackButton } from '@/ui/primitives/back-button';
import { Loaded } from '@/ui/primitives/loaded';
import { ProgressBar } from '@/ui/primitives/progress-bar';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, hues, spacing } from '@/ui/theme';
import { claimQuest, getQuests } from './api';
import { type Celebrated, Celebration, MedalNotice } from './parts/overlays';
import { QuestCard } from './parts/quest-card';
import { chosenBy, FILTERS, type QuestFilter, type QuestView, summaryOf, viewOf } from './quest-view';

/**
 * The record type demands an entry for each filter, so a new name in FILTERS doesn't compile until
 * it has a chip here. `text` is the English default that is shown when `key` has no translation.
 */
const CHIPS: Record<QuestFilter, { icon: IconName; key: string; text: string }> = {
  all: { icon: 'trophy', key: 'allQuests', text: 'All Quests' },
  newcomer: { icon: 'sparkles', key: 'newcomer', text: 'Newcomer' },
  gifting: { icon: 'gift', key: 'giftingMilestones', text: 'Gifting' },
  host: { icon: 'mic', key: 'hostPopularity', text: 'Host Stars' },
  social: { icon: 'people', key: 'socialClan', text: 'Social & Clan' },
};

/**
 * Only the beginning of the key: the query below adds the user id. TanStack Query matches keys by
 * their beginning unless told otherwise, so this short form can stand for the quests of whichever
 * account is signed in.
 */
const QUESTS_KEY = ['quests'];

/** The queries that a claim changes. */
const CHANGED_BY_CLAIM = [
  QUESTS_KEY,
  APP_QUERY_KEYS.user.wallet,
  APP_QUERY_KEYS.user.inventory,
  APP_QUERY_KEYS.user.profile(),
];

/**
 * From the category of a reward item to the type that the preview expects. Categories that are not
 * listed are previewed as a ride, so a new kind of item that is not a ride needs an entry here.
 */
const PREVIEW_TYPES: Record<string, string> = { frame: 'frame', chat_bubble_skin: 'bubble' };

/**
 * Builds the content of the celebration from the quest that was claimed. The coins and the item
 * are also passed on unformatted, next to the finished subtitle.
 */
function celebrationOf(
  { rewardCoins: coins, rewardItem: item }: QuestView,
  t: TFunction<'events'>,
): Celebrated {
  const gold = formatNumber(coins);
  // An item doesn't replace the gold, so both are named: an item "Frame" for 7 days with 500 coins
  // reads "7d Frame + 500 Gold". Without an item the line speaks of the gold alone.
  const subtitle = item
    ? `${item.durationDays}d ${item.name} + ${gold} Gold`
    : `+${gold} Gold credited to your wallet!`;
  return { title: t('questCelebration'), subtitle, coins, item };
}

/**
 * The loaded quests pass through three steps: viewOf adds texts and icons, summaryOf counts them
 * for the hero card, and chosenBy picks those for the list. A card reports back through its
 * callbacks: a claim goes to `run`, while a preview or a medal notice is opened by putting the
 * item or the quest into state. Each overlay is on screen as long as its state is not null, and
 * closing it sets the state back to null.
 */
export function QuestsScreen() {
  const { t } = useTranslation('events');
  const { t: common } = useTranslation('common');
  // Becomes part of the query key, so that after a change of account the cached quests of the
  // previous one are not shown.
  const userId = useAuthStore((s) => s.userId);
  const top = useTopInset();
  const bottom = useBottomInset(40);
  const [filter, setFilter] = useState<QuestFilter>('all');
  // The reward item in the preview, not the quest that it belongs to.
  const [item, setItem] = useState<QuestItem | null>(null);
  // Holds a whole view, because the notice needs the translated texts too.
  const [medal, setMedal] = useState<QuestView | null>(null);
  // A snapshot made at the time of the claim. It doesn't depend on the list, so it stays the same
  // when the quests load again behind it.
  const [celebrated, setCelebrated] = useState<Celebrated | null>(null);

  // The whole query object is kept because `Loaded` takes it to wrap the list. The hero card stays
  // outside of that wrapper and has to cope with missing data by itself.
  const load = useQuery({ queryKey: [...QUESTS_KEY, userId], queryFn: getQuests });
  const { data } = load;
  // Needed only for the avatar in the cards and in the preview. It may still be missing, hence the
  // optional access below.
  const { user: own } = useOwnRecord();
  // Before the data arrives this is an empty list, so the steps after it need no special case. `t`
  // is a dependency because the texts are translated here: a change of language has to build the
  // views again.
  const quests = useMemo(() => (data ?? []).map((quest) => viewOf(quest, t)), [data, t]);
  // Made from all the quests and not from `shown`, so the numbers in the hero card stay put when
  // another chip is chosen. While loading, the totals are 0 of 1: the progress bar gets 0 / 1 = 0
  // rather than a division by zero, and the texts show a dash as long as `data` is missing.
  const summary = useMemo(() => summaryOf(quests), [quests]);
  // Filtering happens on the device, so choosing a chip sends no request.
  const shown = useMemo(() => chosenBy(filter, quests), [filter, quests]);

  // One deed serves all the cards, and each card gets the same `busy`, so a running claim is
  // visible to the whole list and not only to the card that was pressed. The claim sends the id as
  // the server gave it, because viewOf leaves the id alone even when it finds the look through an
  // alias.
  const { busy, run } = useDeed((quest: QuestView) => claimQuest(quest.id), {
    changes: CHANGED_BY_CLAIM,
    failure: ['Claim Failed', 'Failed to claim reward from server. Please try again.'],
    // The result of the claim is not used: the amounts come from the quest that was passed to
    // `run`, as it was before the claim.
    onDone: (_, quest) => setCelebrated(celebrationOf(quest, t)),
  });

  return (
    <AppBackground>
      <View style={[styles.header, { marginTop: Math.max(top, spacing.sm) }]}>
        <BackButton label={common('back')} onPress={() => goBackOrParent('/(tabs)')} />
        <Text numberOfLines={2} style={styles.headerTitle}>
          {t('rewardQuestsMilestones')}
        </Text>
        <View style={styles.spacer} />
      </View>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={{ paddingBottom: bottom + 32 }}>
        <View style={styles.hero}>
          <Image
            source={require('@/assets/banners/newbie_tasks_art.jpg')}
            contentFit="cover"
            contentPosition="top"
            transition={200}
            style={styles.picture}
          />
          <View style={styles.heroWords}>
            <View style={styles.pills}>
              <Text style={styles.pill}>MILESTONES & BADGES</Text>
              {summary.claimable > 0 && (
                <Text style={[styles.pill, styles.readyPill]}>
                  {`🎉 ${summary.claimable} ${t('claimReward')}`}
                </Text>
              )}
            </View>
            <Text accessibilityRole="header" style={styles.heroTitle}>
              {t('rewardQuestsMilestones')}
            </Text>
            <Text style={styles.heroText}>
              Complete newcomer challenges, gifting ranks & broadcast milestones for instant gold coins and
              luxury trial cosmetics!
            </Text>
            <View style={styles.stats}>
              <View style={styles.stat}>
                <Text style={styles.statLabel}>{t('completedMilestones')}</Text>
                <Text style={styles.statValue}>{data ? `${summary.completed} / ${summary.count}` : '—'}</Text>
              </View>
              <View style={styles.stat}>
                <Text style={styles.statLabel}>{t('totalGoldRewards')}</Text>
                <View style={styles.earned}>
                  <CurrencyIcon type="gold" amount={summary.earned} size={17} />
                  <Text style={[styles.statValue, styles.gold]}>
                    {data ? formatNumber(summary.earned) : '—'}
                  </Text>
                </View>
              </View>
            </View>
            <ProgressBar
              label={t('completedMilestones')}
              progress={summary.completed / summary.count}
              color={colors.accent.gold}
              trackColor="rgba(255, 255, 255, 0.14)"
              height={9}
            />
          </View>
        </View>

        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.chips}>
          {FILTERS.map((name) => {
            // Typed by the filter name, so the lookup can't come back empty.
            const { icon, key, text } = CHIPS[name];
            // Decides the colours of the chip and also its accessibility state, so that screen
            // readers learn which filter is active.
            const isChosen = name === filter;
            return (
              <Pressable
                key={name}
                accessibilityState={{ selected: isChosen }}
                onPress={() => setFilter(name)}
                style={[styles.chip, isChosen && styles.chosen]}
              >
                <Icon name={icon} size={15} color={isChosen ? hues.brown[700] : '#c9b8ee'} />
                <Text style={[styles.chipText, isChosen && styles.chosenText]}>{t(key, text)}</Text>
              </Pressable>
            );
          })}
        </ScrollView>

        <Loaded of={load}>
          <View style={styles.list}>
            {shown.map((quest) => (
              <QuestCard
                key={quest.id}
                quest={quest}
                avatarUrl={own?.avatarUrl}
                isBusy={busy}
                onClaim={run}
                onPreview={setItem}
                onMedal={setMedal}
              />
            ))}
          </View>
        </Loaded>
      </ScrollView>
      {medal && <MedalNotice quest={medal} onClose={() => setMedal(null)} />}
      {celebrated && <Celebration celebrated={celebrated} onClose={() => setCelebrated(null)} />}
      {item && (
        <CosmeticPreviewModal
          visible
          item={{
            type: PREVIEW_TYPES[item.category] ?? 'ride',
            title: item.name,
            assetUrl: item.assetKey,
            iconUrl: STORE_RIDE_ICON_MAP[item.assetKey],
          }}
          avatarUrl={own?.avatarUrl}
          onClose={() => setItem(null)}
        />
      )}
    </AppBackground>
  );
}

/**
 * The hero picture lies behind the words: it is positioned absolutely and 260 high, while the
 * words start after a padding of 128 and so cover its lower part. Their gradient runs from
 * transparent to #170a30, which is also the background of the card, so the picture fades out
 * without an edge. If one of these two colours changes, the other has to follow. The clipping on
 * `hero` keeps the picture inside the rounded corners, and a chip is a full pill because its
 * radius of 19 is half of its minimum height.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 14, paddingBottom: 10 },
  spacer: { width: 36 },
  headerTitle: {
    flex: 1,
    color: hues.white,
    fontFamily: fonts.displayBold,
    fontSize: 17,
    lineHeight: 23,
    textAlign: 'center',
  },
  hero: {
    marginHorizontal: 14,
    borderRadius: 24,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 200, 77, 0.4)',
    overflow: 'hidden',
    backgroundColor: '#170a30',
    boxShadow: '0px 10px 30px rgba(0, 0, 0, 0.45)',
  },
  picture: { position: 'absolute', top: 0, left: 0, right: 0, height: 260 },
  heroWords: {
    gap: 8,
    paddingTop: 128,
    paddingHorizontal: 16,
    paddingBottom: 16,
    ...gradient(down(['rgba(23, 10, 48, 0)', 'rgba(23, 10, 48, 0.55) 36%', '#170a30 66%'])),
  },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 7 },
  pill: {
    paddingHorizontal: 10,
    borderRadius: 11,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 200, 77, 0.92)',
    color: hues.brown[700],
    fontSize: 10.5,
    lineHeight: 21,
    fontWeight: '900',
    letterSpacing: 0.4,
  },
  readyPill: { backgroundColor: colors.status.success, color: '#04301a', letterSpacing: 0 },
  heroTitle: { color: hues.white, fontFamily: fonts.displayExtraBold, fontSize: 22, lineHeight: 28 },
  heroText: { color: hues.lilac[200], fontSize: 12.5, lineHeight: 18 },
  stats: { flexDirection: 'row', gap: 9 },
  stat: {
    flex: 1,
    paddingHorizontal: 11,
    paddingVertical: 8,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  statLabel: { color: '#a99bc9', fontSize: 11, lineHeight: 15 },
  statValue: { color: hues.white, fontFamily: fonts.displayExtraBold, fontSize: 18, lineHeight: 25 },
  earned: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  gold: { color: hues.gold[500] },
  chips: { gap: 8, paddingHorizontal: 14, paddingVertical: 14 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 38,
    paddingHorizontal: 14,
    borderRadius: 19,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  chosen: { borderColor: hues.gold[500], backgroundColor: colors.accent.gold },
  chipText: { color: hues.lilac[200], fontSize: 13, lineHeight: 18, fontWeight: '700' },
  chosenText: { color: hues.brown[700], fontWeight: '800' },
  list: { paddingHorizontal: 14 },
});
