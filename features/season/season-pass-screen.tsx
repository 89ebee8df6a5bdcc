// The season pass: free and premium rewards, missions, and the purchase of the premium pass.

import { useQuery } from '@tanstack/react-query';
import { Image } from 'expo-image';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { CosmeticPreviewModal } from '@/features/cosmetics/cosmetic-preview-modal';
import { useOwnRecord } from '@/features/users/use-own-record';
import { TopUpModal } from '@/features/wallet/top-up-modal';
import { useEverySecond } from '@/hooks/use-every-second';
import { useFreshOnReturn } from '@/hooks/use-fresh-on-return';
import { useNewDays } from '@/hooks/use-new-days';
import { listOf } from '@/lib/api/json';
import { goBackOrParent } from '@/lib/navigation';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { serverNow } from '@/lib/time/server-clock';
import type { Season, SeasonProgress, SeasonReward, SeasonTrack } from '@/shared/wire/season';
import { Icon } from '@/ui/icon';
import { diagonal, down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { ScreenHeader } from '@/ui/primitives/screen-header';
import { Tabs } from '@/ui/primitives/tabs';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { getCurrentSeason, getMySeasonProgress } from './api';
import { MissionList } from './missions/mission-list';
import { PurchaseSheet } from './parts/purchase-sheet';
import { seasonRules } from './parts/rules';
import { StateScreen } from './parts/states';
import { daysLeft } from './parts/time-left';
import { usePass } from './parts/use-pass';
import { resolveSeasonCosmetic } from './season-cosmetic';
import { chooseView } from './season-view';
import { TierTrack } from './track/tier-track';

/**
 * Stands in for the price of a season that has none or has 0. Pass hands the result to the
 * purchase sheet and to the rules.
 */
const USUAL_PRICE = 4_000_000;
/** Keeps the end of the list clear of the footer. */
const FOOTER_ROOM = 95;

/**
 * Runs one query for the season and one for the user's progress and lets chooseView reduce both to
 * a single view. Anything but a season goes to StateScreen. Pass receives the query result mine
 * itself and not the altered copy made for chooseView, so that it can still show the waiting or
 * failed state of the progress inside the season.
 */
export function SeasonPassScreen() {
  const current = useQuery({ queryKey: APP_QUERY_KEYS.catalog.season, queryFn: getCurrentSeason });
  const mine = useQuery({ queryKey: APP_QUERY_KEYS.user.season, queryFn: getMySeasonProgress });
  useNewDays(APP_QUERY_KEYS.catalog.season, APP_QUERY_KEYS.user.season);
  useFreshOnReturn(APP_QUERY_KEYS.user.season);
  // Only the first load of the progress may show the loading screen. Later attempts run in the background.
  const isFirstTry = mine.errorUpdateCount === 0;
  // A query without data goes back to pending when it is fetched again after a failure. Passed on
  // as it is, this would switch from the season to the loading screen, unmount Pass and lose its
  // tab and open sheets. After the first failure errorUpdateCount is 1, so isPending is false here
  // and the season stays.
  const view = chooseView(current, { ...mine, isPending: mine.isPending && isFirstTry });
  // Fetches both again, because either query can cause the state on screen: a 426 for the progress
  // alone already demands an update. The promises can be dropped, since refetch reports a failure
  // in the query result and doesn't reject by default.
  const retry = () => {
    void current.refetch();
    void mine.refetch();
  };
  // This return has to stay below all the hooks, which must run in the same order on every render.
  // It also narrows the view, so view.season exists from here on.
  if (view.kind !== 'season') return <StateScreen view={view} onRetry={retry} />;
  // The key closes previews and sheets when a new season starts.
  return <Pass key={view.season.id} season={view.season} mine={mine} />;
}

/**
 * What the preview modal gets as its item. All fields are required, so openPreview fills the gaps
 * before it stores one.
 */
interface Preview {
  type: string;
  title: string;
  assetUrl: string;
  iconUrl: string;
  description: string;
}

/**
 * The screen once a season is known. Being a component of its own, it can be remounted by its key,
 * and usePass is never called without a season. Tab, rules and preview are local state, while
 * claiming, buying and the top-up shop are driven by usePass.
 */
function Pass({ season, mine }: { season: Season; mine: Load<SeasonProgress> }) {
  // Undefined until a load has succeeded, which is not the same as having no premium pass. The
  // track and the footer below both rely on that difference.
  const progress = mine.data;
  const { t } = useTranslation('season');
  const top = useTopInset();
  const bottom = useBottomInset();
  // Also the key of the ScrollView, so a change of tab mounts a new one that starts at the top.
  const [tab, setTab] = useState<'track' | 'quests'>('track');
  const [areRulesOpen, setRulesOpen] = useState(false);
  const [preview, setPreview] = useState<Preview | null>(null);
  const { user } = useOwnRecord();
  const pass = usePass(season);
  // With || a price of 0 falls back as well, not only a missing one: 0 becomes 4,000,000 while
  // 2,500,000 stays. The sheet and the rules share this value and so can't disagree.
  const price = season.premiumPrice || USUAL_PRICE;

  // The tier is the one that TierTrack passes for resolving: the real tier in the first season and
  // 0 in the others. It is therefore unfit for display.
  const openPreview = (reward: SeasonReward, tier: number, track: SeasonTrack) => {
    const cosmetic = resolveSeasonCosmetic(reward, tier);
    // Currency and rewards that can't be resolved have nothing to preview, so tapping them does
    // nothing.
    if (!cosmetic || cosmetic.isCurrency) return;
    // The default applies only if iconUrl is undefined. A null or an empty string would be kept.
    const { type, title, assetUrl, iconUrl = assetUrl } = cosmetic;
    const description = track === 'free' ? 'Free Track reward' : 'Premium Track reward';
    setPreview({ type, title, assetUrl, iconUrl, description });
  };

  // TierTrack stands outside Loaded so that the rewards are visible even while the progress is
  // loading or has failed. On that tab Loaded gets null as its waiting content and its child draws
  // nothing. The bottom padding lets the last row scroll clear of the footer, which floats above
  // the list: an inset of 34 gives 95 + 34 = 129. The purchase sheet also disappears once the
  // progress reports the premium pass, even if its open flag is still set.
  return (
    <View style={styles.screen}>
      <Backdrop />
      <ScreenHeader
        title={season.name || 'Season 1: Neon Eclipse'}
        onBack={() => goBackOrParent('/(tabs)/profile')}
        paddingTop={top}
        headerRight={
          <InfoIconButton accessibilityLabel="Season Pass Rules" onPress={() => setRulesOpen(true)} />
        }
      />
      <Tabs
        tabs={[
          { key: 'track', label: t('title') },
          { key: 'quests', label: t('quests') },
        ]}
        activeKey={tab}
        onSelect={setTab}
        look="violet"
        style={styles.tabs}
      />
      <ScrollView
        key={tab}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingBottom: FOOTER_ROOM + bottom }]}
      >
        <Loaded of={mine} isSmall style={styles.missing} waiting={tab === 'track' ? null : undefined}>
          {({ quests }) => tab === 'quests' && <MissionList quests={listOf(quests)} />}
        </Loaded>
        {tab === 'track' && (
          <TierTrack
            season={season}
            progress={progress}
            avatarUrl={user?.avatarUrl}
            isBusy={pass.isClaiming}
            onClaim={pass.claim}
            onPreview={openPreview}
          />
        )}
      </ScrollView>
      <Footer
        season={season}
        // Unknown until the progress has loaded. Until then the pass isn't offered: the user may own it.
        premium={progress && !!progress.premium}
        bottom={bottom}
        onUnlock={() => pass.setPurchaseSheetOpen(true)}
      />
      {pass.isPurchaseSheetOpen && !progress?.premium && (
        <PurchaseSheet
          season={season}
          price={price}
          isBusy={pass.isBuying}
          onBuy={pass.buy}
          onClose={() => pass.setPurchaseSheetOpen(false)}
        />
      )}
      <InfoHelpModal
        {...seasonRules(t, season, price)}
        visible={areRulesOpen}
        onClose={() => setRulesOpen(false)}
      />
      {preview && (
        <CosmeticPreviewModal
          visible
          item={preview}
          avatarUrl={user?.avatarUrl}
          displayName={user?.displayName || user?.username || 'You'}
          onClose={() => setPreview(null)}
        />
      )}
      <TopUpModal
        visible={pass.shop !== null}
        targetShortfall={pass.shop?.shortfall}
        currency="superCoins"
        onClose={pass.closeShop}
      />
    </View>
  );
}

/**
 * Must be the first child of the screen, because later siblings are drawn above it. The two glows
 * are dots of 10 points whose light comes entirely from their wide shadows, and the clipping keeps
 * that light inside the backdrop.
 */
const Backdrop = () => (
  <View style={[StyleSheet.absoluteFill, styles.behind]}>
    <Image
      source={require('@/assets/season/neon_eclipse_bg.jpg')}
      contentFit="cover"
      style={StyleSheet.absoluteFill}
    />
    <View style={[StyleSheet.absoluteFill, styles.dimming]} />
    <View style={[styles.glow, styles.violet]} />
    <View style={[styles.glow, styles.cyan]} />
  </View>
);

interface FooterProps {
  season: Season;
  /** Undefined until it is known. */
  premium?: boolean;
  /**
   * The safe inset, added to the footer's own padding of 12: an inset of 34 gives 46.
   */
  bottom: number;
  onUnlock: () => void;
}

/**
 * Premium has three states here. True shows the badge, false offers the purchase, and undefined
 * shows neither, only the countdown and the name.
 */
function Footer({ season, premium, bottom, onUnlock }: FooterProps) {
  const { t } = useTranslation('season');
  // A single premium reward in any tier is enough to offer the pass. Without one there is nothing
  // to unlock, so the button is left out.
  const hasRewards = listOf(season.tiers).some(({ premiumReward }) => premiumReward);
  // useEverySecond is a hook although it is called inside the markup, so it must stay outside the
  // conditional parts below. The remaining time is counted from the server's clock, not from the
  // device's.
  return (
    <View style={[styles.footer, { paddingBottom: 12 + bottom }]}>
      <Icon name="time-outline" size={20} color="#00f0ff" />
      <View style={styles.ends}>
        <Text numberOfLines={1} adjustsFontSizeToFit style={styles.endsIn}>
          {useEverySecond(() => t('endsIn', daysLeft(season.endsAt, serverNow())))}
        </Text>
        <Text numberOfLines={1} style={styles.seasonName}>
          {season.name || 'Season 1'}
        </Text>
      </View>
      {premium && (
        <View style={styles.active}>
          <Icon name="checkmark-circle" size={16} color={hues.green[400]} />
          <Text numberOfLines={1} style={styles.activeText}>
            {t('premiumActive')}
          </Text>
        </View>
      )}
      {premium === false && hasRewards && (
        <Pressable onPress={onUnlock} style={styles.unlock}>
          <Icon name="star" size={15} color={hues.brown[700]} />
          <Text numberOfLines={2} style={styles.unlockText}>
            {t('unlockPremium')}
          </Text>
          <Icon name="chevron-forward" size={15} color={hues.brown[700]} />
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#0a0420' },
  behind: { overflow: 'hidden', pointerEvents: 'none' },
  dimming: gradient(
    down(['rgba(8, 4, 20, 0.45)', 'rgba(8, 4, 20, 0.55)', 'rgba(8, 4, 20, 0.72)', 'rgba(8, 4, 20, 0.92)']),
  ),
  glow: { position: 'absolute', width: 10, height: 10, borderRadius: 5 },
  violet: { top: 60, right: 30, boxShadow: '0px 0px 130px 90px rgba(150, 70, 255, 0.3)' },
  cyan: { bottom: 150, left: 20, boxShadow: '0px 0px 130px 80px rgba(0, 220, 255, 0.2)' },
  tabs: { marginHorizontal: 14, backgroundColor: colors.surface.scrim },
  content: { paddingHorizontal: 12, paddingTop: 14 },
  missing: { marginBottom: 12 },
  footer: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingTop: 12,
    paddingHorizontal: 14,
    borderTopWidth: 1,
    borderColor: 'rgba(0, 240, 255, 0.3)',
    backgroundColor: '#0a0420',
  },
  ends: { flex: 1 },
  endsIn: { color: hues.white, fontSize: 13, lineHeight: 18, fontWeight: '800' },
  seasonName: { color: hues.lilac[700], fontSize: 11, lineHeight: 15 },
  active: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    flexShrink: 1,
    paddingHorizontal: 12,
    paddingVertical: 9,
    borderRadius: 20,
    backgroundColor: 'rgba(74, 222, 128, 0.18)',
  },
  activeText: { flexShrink: 1, color: hues.green[400], fontSize: 12, lineHeight: 17, fontWeight: '800' },
  unlock: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    maxWidth: '56%',
    minHeight: 44,
    paddingHorizontal: 14,
    borderRadius: 22,
    ...gradient(diagonal([hues.gold[100], hues.gold[700], hues.amber[500]])),
    boxShadow: '0px 0px 16px rgba(255, 200, 77, 0.45)',
  },
  unlockText: { flexShrink: 1, color: hues.brown[700], fontSize: 13, lineHeight: 18, fontWeight: '900' },
});
