// Both level tracks, with the progress to the next level and the rewards of all milestones.
import { useQuery } from '@tanstack/react-query';
import { Component, type ErrorInfo, type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import { CosmeticPreviewModal } from '@/features/cosmetics/cosmetic-preview-modal';
import { useOwnRecord } from '@/features/users/use-own-record';
import { useFreshOnReturn } from '@/hooks/use-fresh-on-return';
import { listOf } from '@/lib/api/json';
import { logger } from '@/lib/logger';
import { goBackOrParent } from '@/lib/navigation';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { MILESTONES, milestoneKey } from '@/shared/level-rewards';
import { selectNormalizedProgression } from '@/shared/levels';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Loaded } from '@/ui/primitives/loaded';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { StateBlock } from '@/ui/primitives/state-block';
import { Tabs } from '@/ui/primitives/tabs';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { getLevelRewards, getProgression } from './api';
import { LevelUpModal } from './level-up-modal';
import { LevelGuide } from './parts/guide';
import { Formula, Hero } from './parts/hero';
import { useClaims } from './parts/use-claims';
import { useToastLine } from './parts/use-toast-line';
import { MilestoneCard } from './roadmap/milestone-card';
import { buildMilestoneRow, type RewardItem, rewardsByLevel } from './roadmap/milestone-row';
import { TRACKS, type TrackName } from './tracks';

/**
 * Ten minutes, during which returning to the screen reuses the cached rewards.
 */
const REWARDS_FRESH_MS = 600_000;
/**
 * Kept outside the component so that the list gets the same empty array on each render.
 */
const NOTHING: number[] = [];
/**
 * Sets the order of the tabs.
 */
const TRACK_NAMES = ['gifter', 'popular'] as const;

/**
 * Combines two queries, the user's progress and the reward table, into one list for the chosen
 * track. Switching tabs fetches nothing, since both answers are indexed by track here. Preview,
 * celebration, guide and toast are separate states, and each overlay is mounted only while its
 * state is set.
 */
export function ProgressionScreen() {
  const { t } = useTranslation('common');
  // Used twice: as the list's bottom padding and, plus 12, as the toast's distance from the edge.
  // The container's own bottom inset is switched off, so the list has to bring this space itself.
  const bottom = useBottomInset(24);
  const [trackName, setTrackName] = useState<TrackName>('gifter');
  const [isGuideOpen, setGuideOpen] = useState(false);
  const [preview, setPreview] = useState<RewardItem | null>(null);
  // Holds the level to celebrate, or null while the modal is closed.
  const [celebrated, setCelebrated] = useState<number | null>(null);
  const [toast, showToast] = useToastLine();
  const { claiming, claim } = useClaims(showToast);
  const { user } = useOwnRecord();
  // getProgression is passed directly, so it receives the query's context and with it the abort
  // signal.
  const levels = useQuery({ queryKey: APP_QUERY_KEYS.user.progression, queryFn: getProgression });
  useFreshOnReturn(APP_QUERY_KEYS.user.progression);
  const record = levels.data;
  const rewards = useQuery({
    queryKey: APP_QUERY_KEYS.user.levelRewards,
    queryFn: getLevelRewards,
    staleTime: REWARDS_FRESH_MS,
  });

  const look = TRACKS[trackName];
  const { track } = look;
  // Two names are in play: this selector takes the tab's name, while rewards, claims and milestone
  // keys take the look's track. Swapping them would look up the wrong entries.
  const progress = selectNormalizedProgression(record, trackName);
  // Indexed by level, so each row finds its rewards with a single lookup. Before the rewards
  // arrive, the argument is undefined.
  const byLevel = rewardsByLevel(rewards.data?.[track]);
  const { currentLevel, claimedMilestones } = progress;

  // The key on the list remounts it when the track changes, so the other track starts at the top
  // instead of keeping the scroll position. extraData names what the rows read besides their
  // level. The tabs stand outside Loaded, so they don't depend on the progress query.
  return (
    <ScreenContainer
      title={t('levelHonors')}
      onBack={() => goBackOrParent('/(tabs)/profile')}
      onHelpPress={() => setGuideOpen(true)}
      helpAccessibilityLabel={t('levelHonorsGuide')}
      safeBottom={false}
    >
      <FlatList
        key={trackName}
        // Shows no milestones before the user's level has loaded. Until the rewards have, it shows the standard ones.
        data={record ? MILESTONES : NOTHING}
        keyExtractor={String}
        initialNumToRender={4}
        windowSize={7}
        extraData={[record, rewards.data, claiming, user]}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.list, { paddingBottom: bottom }]}
        ListHeaderComponent={
          <View style={styles.top}>
            <Tabs
              look="outline"
              tabs={TRACK_NAMES.map((key) => {
                const { tab: label, icon, color } = TRACKS[key];
                return { key, label: t(label), icon, color };
              })}
              activeKey={trackName}
              onSelect={setTrackName}
            />
            <Loaded of={levels}>
              <Hero look={look} progress={progress} onCelebrate={() => setCelebrated(currentLevel)} />
              <Formula look={look} />
              <View style={styles.heading}>
                <Text accessibilityRole="header" style={styles.title}>
                  {t('privilegeRoadmap')}
                </Text>
                <Text style={styles.hint}>{t('tapAnyItemToPreview')}</Text>
              </View>
            </Loaded>
          </View>
        }
        renderItem={({ item: level }) => {
          // The same key is looked up in the claimed milestones and in the running claims, so it
          // must be built as useClaims builds it. It includes the track, which keeps level 10 of
          // one track apart from level 10 of the other. A milestone counts as reached at its exact
          // level: 10 is enough for 10.
          const key = milestoneKey(track, level);
          return (
            <MilestoneCard
              row={buildMilestoneRow(level, track, byLevel.get(level))}
              track={track}
              color={look.color}
              isReached={currentLevel >= level}
              isClaimed={listOf(claimedMilestones).includes(key)}
              isClaiming={claiming.has(key)}
              avatarUrl={user?.avatarUrl}
              onClaim={(reached) => void claim(track, reached)}
              onPreview={setPreview}
            />
          );
        }}
      />
      {preview && (
        <CosmeticPreviewModal
          visible
          item={preview}
          avatarUrl={user?.avatarUrl}
          onClose={() => setPreview(null)}
        />
      )}
      {celebrated !== null && (
        <LevelUpModal visible level={celebrated} track={track} onClose={() => setCelebrated(null)} />
      )}
      {isGuideOpen && <LevelGuide onClose={() => setGuideOpen(false)} />}
      {toast !== null && (
        <View style={[styles.toastPlace, { bottom: bottom + 12 }]}>
          <Text accessibilityRole="alert" style={styles.toast}>
            {toast}
          </Text>
        </View>
      )}
    </ScreenContainer>
  );
}

interface BoundaryState {
  hasError: boolean;
  error: Error | null;
}

/**
 * Catches errors thrown while its children render, including those in their effects. Failed
 * requests held in a query's state and errors in press handlers don't arrive here.
 */
export class LevelScreenErrorBoundary extends Component<{ children: ReactNode }, BoundaryState> {
  state: BoundaryState = { hasError: false, error: null };

  /**
   * Runs first and switches to the fallback; the logging below follows once that is on screen.
   */
  static getDerivedStateFromError = (error: Error): BoundaryState => ({ hasError: true, error });

  componentDidCatch(error: Error, { componentStack }: ErrorInfo) {
    logger.error('[LevelScreen] Caught render crash:', error, componentStack);
  }

  render() {
    const { hasError, error } = this.state;
    // The fallback takes the place of the children, which unmounts them. Retry clears the error
    // and mounts them afresh with their initial state, so the screen opens on the gifter tab
    // again. If they throw once more, the fallback returns. An error with an empty message gets
    // the general text.
    if (!hasError) return this.props.children;
    return (
      <ScreenContainer>
        <StateBlock
          icon={<Icon name="warning" size={32} color={hues.amber[500]} />}
          title="Level honors could not be loaded"
          text={error?.message || 'An unexpected error occurred while loading level progression.'}
          style={styles.crash}
        >
          <ZefaGoldButton
            title="Retry"
            icon="refresh"
            onPress={() => this.setState({ hasError: false, error: null })}
          />
        </StateBlock>
      </ScreenContainer>
    );
  }
}

/**
 * The boundary has to sit outside the screen, because a component can't catch errors of its own
 * render.
 */
export const ProgressionScreenWithErrorBoundary = () => (
  <LevelScreenErrorBoundary>
    <ProgressionScreen />
  </LevelScreenErrorBoundary>
);

/**
 * The toast's place spans the width to centre its text but ignores touches, so the list beneath
 * stays usable. Its bottom is missing here because it depends on the inset and is set during
 * render.
 */
const styles = StyleSheet.create({
  list: { gap: 12, paddingHorizontal: 14 },
  top: { gap: 14, paddingTop: 4 },
  heading: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    columnGap: 10,
    marginTop: 4,
  },
  title: { color: hues.white, fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 27 },
  hint: { color: colors.text.secondary, fontSize: 12, lineHeight: 17 },
  toastPlace: {
    position: 'absolute',
    left: 20,
    right: 20,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  toast: {
    maxWidth: 440,
    paddingHorizontal: 18,
    paddingVertical: 11,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.5)',
    overflow: 'hidden',
    color: hues.white,
    backgroundColor: '#2a1650',
    fontSize: 13,
    lineHeight: 19,
    fontWeight: '700',
    textAlign: 'center',
  },
  crash: { flex: 1 },
});
