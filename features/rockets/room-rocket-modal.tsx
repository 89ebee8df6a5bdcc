// The daily mission of a room: gifts fuel its rocket through five tiers.
import { memo, useCallback, useMemo, useState } from 'react';
import {
  ActivityIndicator,
  type LayoutChangeEvent,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { type CosmeticPreviewItem, CosmeticPreviewModal } from '@/features/cosmetics/cosmetic-preview-modal';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { FALLBACK_TIERS } from '@/shared/room-rocket';
import type { RocketStatus } from '@/shared/wire/room-activity';
import { useAuthStore } from '@/store/auth.store';
import { AppModal } from '@/ui/app-modal';
import { AssetImage } from '@/ui/media/asset-image';
import { CloseButton } from '@/ui/primitives/close-button';
import { ErrorState } from '@/ui/primitives/error-state';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { Text } from '@/ui/text';
import { fonts, hues, radii } from '@/ui/theme';
import { contributorsOf } from './board/board-rules';
import { RocketCountdownTimer } from './mission/countdown-timer';
import { FuelReactorTube } from './mission/fuel-tube';
import { KingStrip } from './mission/king-strip';
import { CyberLaunchStage } from './mission/launch-stage';
import { LevelRail } from './mission/level-rail';
import { MissionRules } from './mission/mission-rules';
import { type RankTab, RewardsPanel } from './mission/rewards-panel';
import { buildTierLeaderboardResult } from './mission/tier-result';
import { useRocketStatus } from './mission/use-rocket-status';
import { RocketLeaderboardModal } from './rocket-leaderboard-modal';

/**
 * Side padding of the bar and the scrolled content. The stage's width is the window's less twice
 * this value, so both uses must agree.
 */
const EDGE = 16;
/**
 * Gap between the three blocks of the scrolled content. They have two gaps between them, which is
 * why the height calculation subtracts it twice.
 */
const GAP = 7;
/**
 * Used by the bar's style and by the height calculation; a bar sized separately would make the
 * stage too tall or too small.
 */
const BAR_HEIGHT = 42;
const BORDERS = 4;
/** Share of the screen's height. */
const MAX_HEIGHT = 0.92;
/**
 * Height of the stage before scaling. Its wrapper takes this times the scale, so the layout gives
 * up the space that the shrunken stage no longer needs.
 */
const STAGE_HEIGHT = 252;
/**
 * Below this the stage stops shrinking, at about 156 points of height, and the sheet's content
 * scrolls instead.
 */
const MIN_SCALE = 0.62;

/**
 * Turns a state setter into a layout handler. Rounding keeps fractional differences between
 * layouts from counting as new heights and rendering the sheet again.
 */
const heightOf =
  (tell: (height: number) => void) =>
  ({ nativeEvent }: LayoutChangeEvent) =>
    tell(Math.round(nativeEvent.layout.height));

/**
 * Scales the stage down until the sheet fits on the screen. The scale doesn't affect the measured heights.
 */
function useStageScale(padding: number) {
  // Zero means not measured yet in these three states. The blocks above and below the stage exist
  // only in the loaded branch, so their heights stay zero while the spinner or the error shows.
  const [screen, setScreen] = useState(0);
  const [above, setAbove] = useState(0);
  const [below, setBelow] = useState(0);
  // Height left for the stage once everything else has its share. With a screen of 800, padding
  // 60, above 90 and below 300, that is 736 - 60 - 42 - 4 - 90 - 300 - 14 = 226, a scale of about
  // 0.9.
  const availableHeight = MAX_HEIGHT * screen - padding - BAR_HEIGHT - BORDERS - above - below - 2 * GAP;
  // All three heights must be known first. A missing one would count as zero and give a wrong
  // scale, so the stage stays at full size until then.
  const isKnown = screen > 0 && above > 0 && below > 0;
  // The upper limit of 1 keeps tall screens from enlarging the stage. The handlers belong on the
  // full-screen view and on the blocks above and below the stage, in that order.
  return {
    stageScale: isKnown ? Math.min(1, Math.max(MIN_SCALE, availableHeight / STAGE_HEIGHT)) : 1,
    onScreen: heightOf(setScreen),
    onAbove: heightOf(setAbove),
    onBelow: heightOf(setBelow),
  };
}

/**
 * Fuel to show for the selected tier, in percent. With two tiers launched, indexes 0 and 1 give
 * 100, index 2 gives the server's percentage, and 3 and 4 give 0. Without a status the result is 0
 * for any tier.
 */
function fuelOf(status: RocketStatus | null, tierIndex: number): number {
  // A count of launched tiers, which is also the zero-based index of the tier being fuelled now.
  // Once it reaches five, no index equals it and the five tiers read 100.
  const launched = status?.unlockedTier ?? 0;
  if (tierIndex === launched) return status?.fuelPercent ?? 0;
  return tierIndex < launched ? 100 : 0;
}

interface RoomRocketModalProps {
  visible: boolean;
  roomId: string;
  onClose: () => void;
  rocketStatus?: RocketStatus | null;
}

/**
 * Unmounts the mission while hidden, so the chosen rank tab, open dialogs and measured heights
 * start afresh at the next opening.
 */
export const RoomRocketModal = memo(function RoomRocketModal({ visible, ...props }: RoomRocketModalProps) {
  return visible ? <Mission {...props} /> : null;
});

/**
 * Holds the selection and the dialogs' state, and hands them to the parts. The rail, the launch
 * stage, the fuel tube and the rewards follow the same zero-based tier index; the launch stage
 * gets it plus one.
 */
function Mission({ roomId, onClose, rocketStatus }: Omit<RoomRocketModalProps, 'visible'>) {
  const { status, selectedTierIndex, setSelectedTierIndex, isLoading, errorMessage, load } = useRocketStatus(
    roomId,
    rocketStatus,
  );
  const [selectedRankTab, setSelectedRankTab] = useState<RankTab>('top1');
  const [isRulesOpen, setRulesOpen] = useState(false);
  const [isBoardOpen, setBoardOpen] = useState(false);
  // The rewards panel sets this item, and the preview is mounted as long as it isn't null.
  const [preview, setPreview] = useState<CosmeticPreviewItem | null>(null);
  const userId = useAuthStore((s) => s.userId);
  // Signed-out users look up an empty key. If no user is cached, the preview falls back to no
  // avatar and the name "You".
  const me = useIdentityCacheStore(({ usersById }) => usersById[userId ?? '']);
  const paddingTop = useTopInset(12);
  const paddingBottom = useBottomInset(24);
  const { width } = useWindowDimensions();
  const stageWidth = width - 2 * EDGE;
  const { stageScale, onScreen, onAbove, onBelow } = useStageScale(paddingTop + paddingBottom);
  const openBoard = useCallback(() => setBoardOpen(true), []);

  // Prefers the server's tier, then the built-in one at the same index, and finally the first
  // built-in tier, so that the rewards panel has a tier to draw even before a status arrives.
  const tier = status?.tiers?.[selectedTierIndex] ?? FALLBACK_TIERS[selectedTierIndex] ?? FALLBACK_TIERS[0]!;
  const unlocked = status?.unlockedTier ?? 0;
  const givers = useMemo(() => contributorsOf(status).slice(0, 3), [status]);
  // Stays null without a status, and the leaderboard isn't mounted then. Building it again is
  // needed only when the status or the selected tier changes.
  const result = useMemo(
    () => status && buildTierLeaderboardResult(status, selectedTierIndex),
    [status, selectedTierIndex],
  );

  // The spinner and the error need a missing status, so a failed reload leaves the mission on
  // screen if one was loaded before. For the stage, a width of 358 at scale 0.8 is laid out as
  // 447.5 with a start margin of -44.75; scaled, it covers 358 again.
  return (
    <AppModal visible onClose={onClose} animationType="slide" contentStyle={styles.atBottom}>
      <View onLayout={onScreen} style={styles.screen} />
      <View style={[styles.sheet, { paddingTop, paddingBottom }]}>
        <View style={styles.bar}>
          <View style={styles.light} />
          <Text accessibilityRole="header" style={styles.title}>
            ROOM MISSION
          </Text>
          <InfoIconButton variant="subtle" accessibilityLabel="Rules" onPress={() => setRulesOpen(true)} />
          <CloseButton onPress={onClose} />
        </View>
        {!status && isLoading ? (
          <View style={styles.waiting}>
            <ActivityIndicator size="large" color={hues.gold[600]} />
          </View>
        ) : !status && errorMessage ? (
          <ErrorState message={errorMessage} onRetry={load} />
        ) : (
          <ScrollView
            showsVerticalScrollIndicator={false}
            style={styles.scroll}
            contentContainerStyle={styles.content}
          >
            <View onLayout={onAbove} style={styles.part}>
              <AssetImage
                uri="banners/promo/text_higher_round_richer_rewards"
                width={width - 44}
                height={58}
                animated={false}
                style={styles.headline}
              />
              <RoundBadge round={unlocked > 0 ? unlocked + 1 : 1} />
            </View>
            <View style={{ height: STAGE_HEIGHT * stageScale }}>
              <View
                style={[
                  styles.stage,
                  // Compensates the scale, so that the stage still fills the whole width.
                  { width: stageWidth / stageScale, marginStart: (stageWidth - stageWidth / stageScale) / 2 },
                  { transform: [{ scale: stageScale }] },
                ]}
              >
                <LevelRail selected={selectedTierIndex} unlocked={unlocked} onSelect={setSelectedTierIndex} />
                <CyberLaunchStage tier={selectedTierIndex + 1} />
                <FuelReactorTube percent={fuelOf(status, selectedTierIndex)} />
              </View>
            </View>
            <View onLayout={onBelow} style={styles.part}>
              <RocketCountdownTimer />
              <RewardsPanel
                tier={tier}
                selected={selectedRankTab}
                onSelect={setSelectedRankTab}
                onPreview={setPreview}
              />
              <KingStrip givers={givers} onPress={openBoard} />
            </View>
          </ScrollView>
        )}
      </View>
      {result && (
        <RocketLeaderboardModal
          visible={isBoardOpen}
          result={result}
          roomRocketStatus={status}
          initialTierIndex={selectedTierIndex}
          onClose={() => setBoardOpen(false)}
        />
      )}
      {preview && (
        <CosmeticPreviewModal
          visible
          item={preview}
          avatarUrl={me?.avatarUrl ?? null}
          displayName={me?.displayName || me?.username || 'You'}
          onClose={() => setPreview(null)}
        />
      )}
      <MissionRules visible={isRulesOpen} status={status} onClose={() => setRulesOpen(false)} />
    </AppModal>
  );
}

/**
 * Shows the round being fuelled, one more than the launched tiers: 1 before the first launch, 3
 * after two.
 */
const RoundBadge = ({ round }: { round: number }) => (
  <View style={styles.round}>
    <View style={styles.dash} />
    <Text style={styles.arrows}>«</Text>
    <View style={styles.badge}>
      <AssetImage
        uri="rocket/ui/rocket_round_num_bg"
        width={48}
        height={48}
        animated={false}
        style={StyleSheet.absoluteFill}
      />
      <Text style={styles.roundText}>{round}</Text>
    </View>
    <Text style={styles.arrows}>»</Text>
    <View style={styles.dash} />
  </View>
);

/**
 * The measuring view fills the screen behind the sheet and lets touches through. The scroll view
 * may shrink but not grow, so a short sheet hugs its content and a tall one scrolls within its
 * maximum height. The stage scales from its top edge because its wrapper already has the scaled
 * height; scaling from the centre at 0.8 would push it down by about 25 points.
 */
const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  screen: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  sheet: {
    maxHeight: `${100 * MAX_HEIGHT}%`,
    borderTopLeftRadius: radii.xl,
    borderTopRightRadius: radii.xl,
    borderTopWidth: 1,
    borderColor: 'rgba(168, 85, 247, 0.5)',
    backgroundColor: '#16072b',
  },
  bar: {
    height: BAR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: EDGE,
    paddingBottom: 6,
  },
  light: {
    width: 8,
    height: 8,
    borderRadius: 4,
    backgroundColor: '#7de1ff',
    boxShadow: '0px 0px 8px #7de1ff',
  },
  title: { flex: 1, fontSize: 14, fontWeight: '900', letterSpacing: 1.4, color: hues.white },
  waiting: { height: 300, alignItems: 'center', justifyContent: 'center' },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { gap: GAP, paddingHorizontal: EDGE },
  part: { gap: GAP },
  headline: { alignSelf: 'center' },
  // Moves the stage up a little, as the artwork is empty above the rocket.
  round: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    marginBottom: -16,
  },
  dash: { width: 34, height: 3, borderRadius: 2, backgroundColor: 'rgba(197, 139, 255, 0.6)' },
  arrows: { fontSize: 20, lineHeight: 26, fontWeight: '900', color: '#c58bff' },
  badge: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  roundText: { fontFamily: fonts.displayBold, fontSize: 22, lineHeight: 32, color: hues.white },
  stage: {
    height: STAGE_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    transformOrigin: 'top',
  },
});
