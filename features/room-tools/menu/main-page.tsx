/*
 * Builds the main page of the room's menu: three titled groups of tiles for activities, tasks and
 * the management of the room. The flags from the parent decide which tiles appear and which badge
 * some of them carry. Most tiles close the menu and open another sheet through the store of the
 * room's modals. The others share the room, clear its chat or ask the parent for more tools.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { clearRoomChat } from '@/features/rooms/api';
import { openRoomSheet, type SheetKey } from '@/features/rooms/room-modals.store';
import { formatCompact } from '@/lib/format-compact';
import { SETUP_GOLD } from '@/shared/room-quests';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { DailyTasksIcon, NewbieTasksIcon, WeeklyTasksIcon } from '../quest-icons';
import { shareRoom } from '../share-room';
import { ToolTile } from './tool-tile';

/**
 * The quest icons get their size here, because they are passed to the tile as finished elements
 * and not by name.
 */
const QUEST_SIZE = 54;

export interface MainPageProps {
  roomId: string;
  roomName: string;
  /**
   * Not derived from isHost, nor the other way round: an owner sees all the tiles only if the
   * parent sets both, and canWatch as well.
   */
  isOwnerOrAdmin: boolean;
  /** The user owns the room. */
  isHost?: boolean;
  /** Whether the user may choose a video for the room. */
  canWatch?: boolean;
  /**
   * The page doesn't call onClose for this one, so the parent decides what happens to the menu.
   */
  onOpenMore: () => void;
  onClose: () => void;
}

export function MainPage(props: MainPageProps) {
  const { roomId, roomName, isOwnerOrAdmin, isHost, canWatch, onOpenMore, onClose } = props;
  const { t } = useTranslation('rooms');
  // Closes the menu before the next sheet opens.
  const leaveFor = (sheet: SheetKey) => () => {
    // Runs when the tile is pressed, not during the render: leaveFor('games') only builds the
    // handler.
    onClose();
    openRoomSheet(sheet);
  };
  // The menu closes only after the request has succeeded; on failure it stays open. The empty
  // function is the second argument of then, so it keeps a failed request from becoming an
  // unhandled rejection, but doesn't cover an error thrown by onClose.
  const clearChat = () => void clearRoomChat(roomId).then(onClose, () => {});
  const share = () => {
    // The menu closes at once, and the sharing goes on without it: its promise isn't awaited, so
    // nothing on this page depends on the outcome.
    onClose();
    void shareRoom(roomId, roomName, t('copied'));
  };
  // Shared by the tiles that are shown for isOwnerOrAdmin. The tile for watching together chooses
  // its badge itself, because an owner gets the owner's badge there.
  const adminBadge = { badge: t('adminBadge'), badgeTone: 'admin' } as const;

  // With all flags off, six tiles remain: games, lucky pocket and more tools, then daily tasks,
  // then inviting and sharing. With all flags on, there are twelve. Each section has at least one
  // tile without a condition, so no heading stands above an empty group.
  return (
    <>
      <Section title={t('activitiesSection')} tint={hues.amber[500]}>
        <ToolTile
          label={t('games')}
          subLabel={t('gamesSub')}
          icon="game-controller"
          colors={[hues.violet[400], hues.violet[500], hues.violet[800]]}
          onPress={leaveFor('games')}
        />
        <ToolTile
          label={t('luckyPocket')}
          subLabel={t('coinsBag')}
          icon="cash"
          colors={[hues.yellow[300], hues.amber[500], hues.amber[700]]}
          onPress={leaveFor('pocket')}
        />
        {isOwnerOrAdmin && (
          <ToolTile
            label={t('musicPlayer')}
            subLabel={t('musicSub')}
            icon="musical-notes"
            colors={['#f9a8d4', hues.pink[500], '#9d174d']}
            {...adminBadge}
            onPress={leaveFor('music')}
          />
        )}
        {canWatch && (
          <ToolTile
            label={t('watchTogether')}
            subLabel={t('watchSub')}
            icon="play"
            colors={['#fb7185', hues.red[500], '#991b1b']}
            badge={t(isHost ? 'ownerBadge' : 'adminBadge')}
            badgeTone={isHost ? 'host' : 'admin'}
            onPress={leaveFor('watchPicker')}
          />
        )}
        <ToolTile
          label={t('moreTools')}
          subLabel={t('moreToolsSub')}
          icon="grid"
          colors={[hues.cyan[300], '#0891b2', '#155e75']}
          onPress={onOpenMore}
        />
      </Section>

      <Section title={t('tasksSection')} tint={hues.emerald[400]}>
        <ToolTile
          label={t('dailyTasks')}
          subLabel={t('dailyTasksSub')}
          icon={<DailyTasksIcon size={QUEST_SIZE} />}
          onPress={leaveFor('dailyTasks')}
        />
        {isHost && (
          <ToolTile
            label={t('newbieTasks')}
            subLabel={t('newbieTasksSub')}
            icon={<NewbieTasksIcon size={QUEST_SIZE} />}
            badge={`+${formatCompact(SETUP_GOLD)}`}
            badgeTone="gold"
            onPress={leaveFor('newbieTasks')}
          />
        )}
        {isHost && (
          <ToolTile
            label={t('geniesBounty')}
            subLabel={t('geniesBountySub')}
            icon={<WeeklyTasksIcon size={QUEST_SIZE} />}
            badge="+15%"
            badgeTone="gold"
            onPress={leaveFor('weeklyTarget')}
          />
        )}
      </Section>

      <Section title={t('roomManagementSection')} tint={hues.blue[400]}>
        {isOwnerOrAdmin && (
          <ToolTile
            label={t('roomTheme')}
            subLabel={t('roomThemeSub')}
            icon="color-palette"
            colors={[hues.violet[300], '#d946ef', '#86198f']}
            {...adminBadge}
            onPress={leaveFor('themes')}
          />
        )}
        {isOwnerOrAdmin && (
          <ToolTile
            label={t('clearChat')}
            subLabel={t('clearChatSub')}
            icon="trash"
            colors={[hues.slate[300], hues.slate[500], hues.slate[700]]}
            {...adminBadge}
            onPress={clearChat}
          />
        )}
        <ToolTile
          label={t('inviteFriends')}
          subLabel={t('toThisRoom')}
          icon="person-add"
          colors={[hues.green[300], hues.green[500], '#166534']}
          onPress={leaveFor('inviteFriends')}
        />
        <ToolTile
          label={t('shareRoom')}
          subLabel={t('copyLink')}
          icon="share-social"
          colors={['#93c5fd', hues.blue[500], '#1e40af']}
          onPress={share}
        />
      </Section>
    </>
  );
}

/**
 * A tile that is hidden by its condition arrives among the children as false or undefined, which
 * React renders as nothing, so the tiles after it move up. The tint colours only the dot and its
 * glow, not the title.
 */
const Section = ({ title, tint, children }: { title: string; tint: string; children: ReactNode }) => (
  <View style={styles.section}>
    <View style={styles.heading}>
      <View style={[styles.dot, { backgroundColor: tint, boxShadow: `0px 0px 8px ${tint}` }]} />
      <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
        {title.toUpperCase()}
      </Text>
    </View>
    <View style={styles.tiles}>{children}</View>
  </View>
);

/**
 * The tiles have a gap between rows but none between columns, so the width of the tiles themselves
 * decides how many fit side by side.
 */
const styles = StyleSheet.create({
  section: { gap: 12 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 4 },
  dot: { width: 7, height: 7, borderRadius: 4 },
  title: {
    flex: 1,
    fontSize: 12,
    lineHeight: 18,
    fontWeight: '800',
    letterSpacing: 0.8,
    color: hues.lilac[300],
  },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 16 },
});
