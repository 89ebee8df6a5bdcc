// Today's contributors to the room's rocket, and the winners of each launch.

import { useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { type CosmeticPreviewItem, CosmeticPreviewModal } from '@/features/cosmetics/cosmetic-preview-modal';
import type { RocketLeaderboardResult, RocketStatus } from '@/shared/wire/room-activity';
import { useAuthStore } from '@/store/auth.store';
import { AppModal } from '@/ui/app-modal';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { EmptyState } from '@/ui/primitives/empty-state';
import { Tabs } from '@/ui/primitives/tabs';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import {
  buildRocketTierBoard,
  contributorsOf,
  placesOf,
  type RocketTierBoard,
  standingAmongGivers,
  standingOnBoard,
} from './board/board-rules';
import { ContributorRow } from './board/contributor-row';
import { GoldPool } from './board/gold-pool';
import { StandingCard } from './board/standing-card';
import { type ShowPreview, WinnerCard } from './board/winner-card';

/**
 * Tiers are counted from 0 in the state and from 1 in labels and on the board.
 */
const TIER_INDICES = [0, 1, 2, 3, 4];
/**
 * `as const` keeps the keys as literal types, from which the type of the active tab is derived.
 */
const TABS = [
  { key: 'contributors', label: '👑 Room Contributors' },
  { key: 'winners', label: '🎁 Launch Winners' },
] as const;

/**
 * The tier of a result counts from 1 and is limited to the five tiers: 3 gives index 2, and 9
 * gives 4. Without a result, or with tier 0, the wanted index is used, or else the first tier.
 */
const firstTierIndex = (result?: RocketLeaderboardResult | null, wanted?: number) =>
  result?.tier ? Math.min(4, Math.max(0, result.tier - 1)) : (wanted ?? 0);

/**
 * Either source may be missing: `result` describes a single tier, `roomRocketStatus` the whole
 * room.
 */
interface RocketLeaderboardModalProps {
  visible: boolean;
  result?: RocketLeaderboardResult | null;
  roomRocketStatus?: RocketStatus | null;
  /** Index of the tier shown first, unless `result` names one. */
  initialTierIndex?: number;
  onClose: () => void;
}

/**
 * Holds which tab, tier and preview are open, and derives everything else from the props on each
 * render, so a new status shows at once. The contributors tab covers the room as a whole; the tier
 * pills and the gold pool belong to the winners tab only.
 */
export function RocketLeaderboardModal({
  visible,
  result,
  roomRocketStatus: status,
  initialTierIndex,
  onClose,
}: RocketLeaderboardModalProps) {
  const { t } = useTranslation('rooms');
  // Used to find the user's own standing in either list.
  const userId = useAuthStore((s) => s.userId);
  const paddingBottom = useBottomInset(24);
  // A result without a status has a single launch to show, so the winners come first. The initial
  // value counts only on mount: if the props change later, the tab stays where it is.
  const [activeTab, setActiveTab] = useState<(typeof TABS)[number]['key']>(
    result && !status ? 'winners' : 'contributors',
  );
  // Also read on mount only. Afterwards the tier changes through the pills alone, even if another
  // `result` is passed in.
  const [boardTierIndex, setBoardTierIndex] = useState(() => firstTierIndex(result, initialTierIndex));
  // Null while no preview is open. The avatar and the name are kept with the item, because the
  // preview shows it on the winner whose card was pressed.
  const [preview, setPreview] = useState<{
    item: CosmeticPreviewItem;
    avatarUrl?: string | null;
    name: string;
  } | null>(null);
  // Keeps its identity between renders, as it depends on nothing but the state setter.
  const showPreview = useCallback<ShowPreview>(
    (item, avatarUrl, name) => setPreview({ item, avatarUrl, name }),
    [],
  );
  // Has to stay below the hooks, which must run in the same order on each render. A hidden modal
  // that remains mounted keeps its tab, tier and preview.
  if (!visible) return null;

  // The board counts tiers from 1, so index 2 asks for tier 3.
  const tier = boardTierIndex + 1;
  const contributors = contributorsOf(status, result);
  // Built on both tabs, though only the winners tab displays it.
  const board = buildRocketTierBoard({ tier, status, result });
  const isOnWinners = activeTab === 'winners';
  // Without a user id this is falsy and no card is shown. Otherwise the standing is looked up in
  // the list of the active tab, so it can change with the tab.
  const standing =
    userId && (isOnWinners ? standingOnBoard(board, userId) : standingAmongGivers(contributors, userId));

  // The sheet is at the bottom of the screen. The tabs, the standing and the pool stay in place
  // above the list, which is the only part that scrolls. The preview is rendered inside the same
  // modal, after the sheet, so that it opens over the leaderboard instead of closing it.
  return (
    <AppModal
      visible
      onClose={onClose}
      animationType="slide"
      backdropColor="rgba(0, 0, 0, 0.78)"
      contentStyle={styles.atBottom}
    >
      <View style={[styles.sheet, { paddingBottom }]}>
        <View style={styles.handle} />
        <View style={styles.header}>
          <View style={styles.badge}>
            <Icon name="trophy" size={15} color={hues.gold[600]} />
            <Text accessibilityRole="header" numberOfLines={1} style={styles.badgeText}>
              {isOnWinners ? `${board.tierName.toUpperCase()} REWARDS` : 'ROCKET KING LEADERBOARD'}
            </Text>
          </View>
          <CloseButton onPress={onClose} />
        </View>
        <Tabs tabs={TABS} activeKey={activeTab} onSelect={setActiveTab} />
        {isOnWinners && (
          <TierPills unlocked={status?.unlockedTier} selected={boardTierIndex} onSelect={setBoardTierIndex} />
        )}
        {standing ? <StandingCard standing={standing} /> : null}
        {isOnWinners && <GoldPool board={board} places={placesOf(status?.tiers?.[boardTierIndex])} />}
        <ScrollView style={styles.scroll} contentContainerStyle={styles.list}>
          {isOnWinners ? (
            <Winners board={board} tier={tier} onPreview={showPreview} />
          ) : contributors.length > 0 ? (
            contributors.map((giver, place) => (
              <ContributorRow key={giver.userId} giver={giver} rank={place + 1} />
            ))
          ) : (
            <EmptyState
              icon={<Icon name="rocket-outline" size={32} color={hues.gold[600]} />}
              title="No Contributors Yet Today"
              description="Send gifts in this room to fill the fuel reactor and become the #1 Rocket King!"
            />
          )}
        </ScrollView>
        <ZefaGoldButton title={t('awesome')} onPress={onClose} />
      </View>
      {preview && (
        <CosmeticPreviewModal
          visible
          item={preview.item}
          avatarUrl={preview.avatarUrl}
          displayName={preview.name}
          onClose={() => setPreview(null)}
        />
      )}
    </AppModal>
  );
}

/**
 * `tier` counts from 1 and is passed next to the board for the texts on the cards and in the empty
 * state.
 */
interface WinnersProps {
  board: RocketTierBoard;
  tier: number;
  onPreview: ShowPreview;
}

/**
 * The user id is the React key, so a user may appear only once on a board. An empty board shows an
 * invitation to contribute that names the chosen tier.
 */
const Winners = ({ board: { participants, tierName }, tier, onPreview }: WinnersProps) =>
  participants.length > 0 ? (
    participants.map((entry) => (
      <WinnerCard key={entry.userId} entry={entry} tierNum={tier} tierName={tierName} onPreview={onPreview} />
    ))
  ) : (
    <EmptyState
      icon={<Icon name="gift-outline" size={32} color={hues.gold[600]} />}
      title="No Winners Yet for this Tier"
      description={`Contribute to Lv.${tier} rocket to earn exclusive cosmetics & gold!`}
    />
  );

interface TierPillsProps {
  /** How many tiers were launched today; undefined without a status. */
  unlocked?: number;
  /**
   * Index of a tier, from 0, like the value given to `onSelect`.
   */
  selected: number;
  onSelect: (index: number) => void;
}

/**
 * Compares each index with the number of launched tiers. With `unlocked` 2, indices 0 and 1 get a
 * tick, index 2 is in progress and looks normal, and 3 and 4 are dimmed. The default of -1 lies
 * below all indices, so without a status each pill is dimmed and none has a tick. Dimmed pills can
 * still be pressed.
 */
const TierPills = ({ unlocked = -1, selected, onSelect }: TierPillsProps) => (
  <View accessibilityRole="tablist" style={styles.pills}>
    {TIER_INDICES.map((index) => (
      <Pressable
        key={index}
        accessibilityRole="tab"
        accessibilityLabel={`Lv.${index + 1}`}
        accessibilityState={{ selected: index === selected }}
        hitSlop={4}
        onPress={() => onSelect(index)}
        style={[styles.pill, index > unlocked && styles.dimmed, index === selected && styles.selectedPill]}
      >
        <Text style={[styles.pillText, index === selected && styles.selectedPillText]}>
          {`Lv.${index + 1}`}
        </Text>
        {index < unlocked && <Text style={styles.tick}>✓</Text>}
      </Pressable>
    ))}
  </View>
);

/**
 * The sheet takes at most 88% of the height. `scroll` may shrink but not grow, so a long list
 * scrolls while the button below stays visible, and a short one leaves no gap. `dimmed` changes
 * only the opacity and `selectedPill` only the border colour, so a pill can have both.
 */
const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    maxHeight: '88%',
    gap: 10,
    paddingHorizontal: 14,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1,
    borderColor: 'rgba(255, 211, 78, 0.4)',
    backgroundColor: '#190a33',
  },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 4,
    marginTop: 8,
    borderRadius: 2,
    backgroundColor: 'rgba(255, 255, 255, 0.22)',
  },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10 },
  badge: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 211, 78, 0.4)',
    backgroundColor: 'rgba(255, 211, 78, 0.12)',
  },
  badgeText: { flexShrink: 1, fontSize: 12, fontWeight: '900', letterSpacing: 0.6, color: hues.gold[400] },
  pills: { flexDirection: 'row', gap: 6 },
  pill: {
    flex: 1,
    minHeight: 34,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  dimmed: { opacity: 0.5 },
  selectedPill: { borderColor: hues.gold[600] },
  pillText: { fontSize: 12, fontWeight: '800', color: hues.lilac[300] },
  selectedPillText: { color: hues.gold[600] },
  tick: { fontSize: 11, fontWeight: '900', color: hues.green[400] },
  scroll: { flexGrow: 0, flexShrink: 1 },
  list: { gap: 8, paddingVertical: 2 },
});
