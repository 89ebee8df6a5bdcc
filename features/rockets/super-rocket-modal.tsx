// The Super Rocket, which gifts in all rooms fuel together, and the lucky bag rains that it unlocks.

import { Image } from 'expo-image';
import { useMemo, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useEverySecond } from '@/hooks/use-every-second';
import { listOf } from '@/lib/api/json';
import { formatKnown, formatNumber } from '@/lib/formatters';
import type { SuperRocketStatus } from '@/shared/wire/room-activity';
import { AppModal } from '@/ui/app-modal';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { dateLabelOf, timeToReset } from './super/day';
import { MilestoneNode } from './super/milestone-node';
import { milestonesOf } from './super/milestones';
import type { RankingMode } from './super/rank-list';
import { SUPER_ROCKET_HELP } from './super/super-rocket-help';
import { SuperRocketRankingSheet } from './super/super-rocket-ranking-sheet';
import { useRain } from './super/use-rain';
import { useSuperRocketStatus } from './super/use-super-rocket-status';
import { SuperRocketLaunchModal } from './super-rocket-launch-modal';

export { SUPER_ROCKET_MILESTONES } from '@/shared/super-rocket';

/**
 * Height divided by width of the hero picture. At a width of 390, its box is 365.6 high, rounded
 * to 366.
 */
const HERO_SHAPE = 540 / 576;
/**
 * The same ratio for the fuel console: a width of 390 gives a height of 98. The gauge is placed in
 * percent of this box, so it follows the picture at any width.
 */
const CONSOLE_SHAPE = 145 / 576;

interface SuperRocketModalProps {
  visible: boolean;
  roomId?: string;
  onClose: () => void;
}

/**
 * Shows the shared fuel, the milestones and the user's standing, and opens the rankings, the rules
 * and the rain on top. Hiding it only returns null: the component stays mounted if its parent
 * keeps it, and its state is kept with it.
 */
export function SuperRocketModal({ visible, roomId = '', onClose }: SuperRocketModalProps) {
  // Gets the visibility as an argument because this hook runs even while the modal is hidden.
  const query = useSuperRocketStatus(visible);
  const status = query.data;
  // Null means that the sheet is closed; otherwise it names the ranking to open.
  const [rankingMode, setRankingMode] = useState<RankingMode | null>(null);
  const [areRulesOpen, setRulesOpen] = useState(false);
  // A rain holds the milestone and the number of rains, which are spread into the launch modal;
  // its presence is what mounts that modal. The pending value is compared with each node's
  // milestone to mark the one in progress.
  const { rain, endRain, pending, handleMilestoneClick } = useRain(roomId);
  // Also runs before the status has arrived, so the path can be drawn while it loads.
  const milestones = useMemo(() => milestonesOf(status), [status]);
  const paddingTop = useTopInset(16);
  const paddingBottom = useBottomInset(12);
  const { width } = useWindowDimensions();
  // Must stay below the hooks above. Returning earlier would change the number of hooks between a
  // hidden and a visible render, which React doesn't allow.
  if (!visible) return null;

  // Ends the rain first, which unmounts its modal, and then asks for the status again, so that the
  // milestones and the standing catch up with what happened during the rain.
  const closeRain = () => {
    endRain();
    void query.refetch();
  };
  // Only the fuel figure waits for the query; the pictures, countdowns and rank buttons are drawn
  // at once. Presses on a milestone are ignored until there is a status. The last milestone is
  // found by identity, so the comparison must use the same array that is being mapped.
  return (
    <AppModal visible onClose={onClose} animationType="slide" contentStyle={styles.page}>
      <View style={[styles.bar, { paddingTop }]}>
        <Pressable accessibilityLabel="Back" hitSlop={8} onPress={onClose}>
          <Icon name="chevron-back" size={26} />
        </Pressable>
        <Text accessibilityRole="header" style={styles.title}>
          Super Rocket
        </Text>
        <InfoIconButton
          variant="subtle"
          accessibilityLabel="Super Rocket Rules"
          onPress={() => setRulesOpen(true)}
        />
      </View>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        <View style={{ width, height: Math.round(width * HERO_SHAPE) }}>
          <Image
            source={require('@/assets/rocket/super_rocket_hero_clean.webp')}
            style={StyleSheet.absoluteFill}
          />
          <Contributors givers={status?.recentContributors} />
        </View>
        <View style={styles.display}>
          <Image source={require('@/assets/rocket/hud_box_empty.webp')} style={StyleSheet.absoluteFill} />
          <Countdown style={styles.time} />
        </View>
        <View style={{ width, height: Math.round(width * CONSOLE_SHAPE) }}>
          <Image
            source={require('@/assets/rocket/console_fuel_empty.webp')}
            style={StyleSheet.absoluteFill}
          />
          <View style={styles.gauge}>
            <Loaded of={query} isSmall>
              {({ fuel }) => (
                <Text numberOfLines={1} style={styles.fuel}>
                  {formatNumber(fuel)}
                </Text>
              )}
            </Loaded>
          </View>
        </View>
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          style={styles.path}
          contentContainerStyle={styles.track}
        >
          {milestones.map((milestone) => (
            <MilestoneNode
              key={milestone.row.milestone}
              {...milestone}
              isPending={milestone.row.milestone === pending}
              isLast={milestone === milestones.at(-1)}
              onPress={() => status && handleMilestoneClick(milestone)}
            />
          ))}
          <View style={styles.jackpot}>
            <Image
              source={require('@/assets/rocket/gold_circle_packet.webp')}
              style={styles.jackpotPicture}
            />
            <Countdown short style={styles.jackpotTime} />
          </View>
        </ScrollView>
        <View style={styles.ranks}>
          <RankButton title="User Rank" onPress={() => setRankingMode('user')} />
          <Image source={require('@/assets/rocket/tab_nut_clean.webp')} style={styles.nut} />
          <RankButton title="Room Rank" onPress={() => setRankingMode('room')} />
        </View>
      </ScrollView>
      <OwnStanding status={status} paddingBottom={paddingBottom} onPress={() => setRankingMode('user')} />
      {rankingMode && (
        <SuperRocketRankingSheet
          mode={rankingMode}
          roomId={roomId}
          status={status}
          dateLabel={dateLabelOf(status?.dateKey, Date.now())}
          onClose={() => setRankingMode(null)}
        />
      )}
      {rain && <SuperRocketLaunchModal visible roomId={roomId} {...rain} onClose={closeRain} />}
      <InfoHelpModal {...SUPER_ROCKET_HELP} visible={areRulesOpen} onClose={() => setRulesOpen(false)} />
    </AppModal>
  );
}

interface CountdownProps {
  /** Shows only minutes and seconds. */
  short?: boolean;
  style: object;
}

/** A component of its own, so that only this text renders every second. */
function Countdown({ short, style }: CountdownProps) {
  // The short form cuts the first three characters, the hours and their colon: "05:12:34" becomes
  // "12:34". It therefore relies on hours with two digits.
  const left = useEverySecond(timeToReset);
  return <Text style={style}>{short ? left.slice(3) : left}</Text>;
}

/**
 * Takes the first three givers in the order received, and shows nothing before the status is
 * loaded. A missing amount counts as 0. The user ID is the key, so the same user twice among these
 * three would clash.
 */
const Contributors = ({ givers }: { givers?: SuperRocketStatus['recentContributors'] }) => (
  <View style={styles.givers}>
    {listOf(givers)
      .slice(0, 3)
      .map(({ userId, userName, avatarUrl, avatarFrame, amount = 0 }) => (
        <View key={userId} style={styles.giver}>
          <Avatar uri={avatarUrl} label={userName} frame={avatarFrame} userId={userId} size={20} />
          <CurrencyIcon type="gold" amount={amount} size={11} />
          <Text style={styles.given}>{`+${formatNumber(amount)}`}</Text>
        </View>
      ))}
  </View>
);

/**
 * Shares the row equally with its twin, as both stretch around the picture between them.
 */
const RankButton = ({ title, onPress }: { title: string; onPress: () => void }) => (
  <Pressable onPress={onPress} style={styles.rankButton}>
    <Text style={styles.rankText}>{title}</Text>
  </Pressable>
);

interface OwnStandingProps {
  status?: SuperRocketStatus;
  /**
   * Comes from the page's bottom inset, so that the bar's background reaches the screen's edge
   * while its content stays above the inset.
   */
  paddingBottom: number;
  onPress: () => void;
}

/**
 * The bar pinned to the bottom with the user's own rank and fuel; a press opens the user ranking.
 * It is drawn without a status too, with "-" as the rank and "You" as the name.
 */
function OwnStanding({ status, paddingBottom, onPress }: OwnStandingProps) {
  const standing = status?.myStatus;
  // An empty name also becomes "You", which a check for null alone would let through. The avatar's
  // label uses the same name.
  const name = standing?.name || 'You';
  // Separates unknown from zero: without a status the fuel is passed on as undefined, while a
  // loaded status that has no standing for the user gives 0.
  return (
    <Pressable
      accessibilityLabel="My Super Rocket rank"
      onPress={onPress}
      style={[styles.own, { paddingBottom }]}
    >
      <Text style={styles.ownRank}>{String(standing?.rank ?? '-')}</Text>
      <Avatar uri={standing?.avatar} label={name} size={42} />
      <Text numberOfLines={1} style={styles.ownName}>
        {name}
      </Text>
      <Text style={styles.ownFuel}>{`🔥 ${formatKnown(status && (standing?.fuel ?? 0))}`}</Text>
      <Icon name="chevron-forward" size={18} color={hues.lilac[300]} />
    </Pressable>
  );
}

/**
 * The content's bottom padding of 90 lets the last row scroll clear of the user's bar, which lies
 * over the page and takes 12 of padding, 42 for the avatar and the bottom inset. The display's
 * negative margin pulls it 18 points up over the hero picture. Both countdowns use digits of equal
 * width, so the text doesn't shift from second to second.
 */
const styles = StyleSheet.create({
  // The colour at the upper and lower edge of the hero picture.
  page: { backgroundColor: '#14062e' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 12,
    paddingBottom: 6,
  },
  title: { fontFamily: fonts.displayBold, fontSize: 20, lineHeight: 30, color: hues.white },
  content: { alignItems: 'center', paddingBottom: 90 },
  givers: { position: 'absolute', top: '42%', start: 14, gap: 6 },
  giver: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingVertical: 3,
    paddingStart: 4,
    paddingEnd: 8,
    borderRadius: 14,
    backgroundColor: 'rgba(12, 3, 32, 0.62)',
  },
  given: { fontSize: 11, lineHeight: 15, fontWeight: '800', color: hues.gold[400] },
  display: { width: 220, height: 60, marginTop: -18, alignItems: 'center', paddingTop: 20 },
  time: {
    fontSize: 20,
    lineHeight: 24,
    fontWeight: '900',
    letterSpacing: 2,
    fontVariant: ['tabular-nums'],
    color: '#9ff0ff',
  },
  gauge: {
    position: 'absolute',
    left: '26%',
    right: '13%',
    top: '22%',
    bottom: '22%',
    alignItems: 'center',
    justifyContent: 'center',
  },
  fuel: {
    fontFamily: fonts.displayBold,
    fontSize: 26,
    lineHeight: 38,
    letterSpacing: 1,
    color: hues.gold[400],
  },
  // The page centres its children, which would cut off the start of a wide row.
  path: { alignSelf: 'stretch', flexGrow: 0 },
  track: { gap: 20, paddingHorizontal: 16, paddingTop: 14, paddingBottom: 6 },
  jackpot: { width: 62, alignItems: 'center' },
  jackpotPicture: { width: 62, height: 62 },
  jackpotTime: {
    marginTop: 6,
    fontSize: 12,
    lineHeight: 16,
    fontWeight: '800',
    fontVariant: ['tabular-nums'],
    color: hues.gold[400],
  },
  ranks: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    paddingTop: 12,
  },
  rankButton: {
    flex: 1,
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(197, 139, 255, 0.55)',
    backgroundColor: hues.violet[900],
  },
  rankText: { fontSize: 14, fontWeight: '800', color: hues.white },
  nut: { width: 34, height: 34 },
  own: {
    position: 'absolute',
    start: 0,
    end: 0,
    bottom: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingTop: 12,
    borderTopLeftRadius: 22,
    borderTopRightRadius: 22,
    borderTopWidth: 1,
    borderColor: 'rgba(255, 211, 78, 0.4)',
    backgroundColor: '#2a0f57',
  },
  ownRank: { minWidth: 22, fontSize: 16, fontWeight: '900', color: hues.gold[400], textAlign: 'center' },
  ownName: { flex: 1, marginStart: 4, fontSize: 15, fontWeight: '700', color: hues.white },
  ownFuel: { fontSize: 14, fontWeight: '800', color: '#ffb86b' },
});
