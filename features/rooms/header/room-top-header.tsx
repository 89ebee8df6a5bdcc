/*
 * Lays out the top of a room: the room card above the stats row on the left, and the action
 * buttons on the right. Most buttons only open a room sheet, while subscribing and the measured
 * height are reported to the parent through callbacks. In outline mode the parts not known yet
 * stay in place but get the `unknown` style.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { useWindowDimensions, View } from 'react-native';
import { useIsInFuture } from '@/hooks/use-is-in-future';
import { textOf } from '@/lib/api/json';
import type { PinnedAvatar } from '@/shared/wire/room';
import { Icon } from '@/ui/icon';
import { SafeImage } from '@/ui/identity/safe-image';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { useReadScreen } from '@/ui/use-read-first';
import { openRoomSheet } from '../room-modals.store';
import { RoomStatusIcons } from '../room-status-icons';
import { createRoomTopHeaderStyles } from './header-styles';
import { LEFT_SHARE, RoomHeaderStatsAndVoice } from './room-header-stats';

export { createRoomHeaderStatsAndVoiceStyles, createRoomTopHeaderStyles } from './header-styles';
export { RoomHeaderStatsAndVoice } from './room-header-stats';

export interface RoomTopHeaderProps {
  /** Shows only the name, because the rest is not known yet. */
  isOutline?: boolean;
  roomName: string;
  displayId: string;
  coverUri: string | null;
  /**
   * The pin icon shows while this time is in the future. `eliteTagUntil` works the same way for
   * the elite mark.
   */
  pagePinnedUntil?: string | null;
  eliteTagUntil?: string | null;
  /**
   * Only a starting value, like `level`: the stats row prefers what the room store holds.
   */
  lifetimeGiftedValue?: number;
  level?: number;
  pinnedAvatar?: PinnedAvatar | null;
  /**
   * Hides the subscribe button, so owners can't subscribe to their own room here.
   */
  isOwner: boolean;
  isModerator: boolean;
  /** Whether to show the settings button. Defaults to `isModerator`. */
  canAccessSettings?: boolean;
  isSubscribed: boolean;
  /** Null if there is no lucky pocket to grab from. */
  luckyPocketSharesLeft: number | null;
  totalOccupantsCount: number;
  /**
   * Space taken by the system at the top of the screen. Values below `MIN_TOP_INSET` are raised to
   * it.
   */
  topInset: number;
  /**
   * Gets the height in whole units after each layout that React Native reports, including the top
   * padding.
   */
  onHeightChange: (height: number) => void;
  onToggleSubscribe: () => void;
}

/**
 * With an inset of 0 the header's padding is 28 + 6 = 34; with 47 it is 53.
 */
const MIN_TOP_INSET = 28;
/**
 * The slops enlarge the touch areas of small buttons without changing the layout.
 */
const AUDIENCE_SLOP = { top: 8, bottom: 8, left: 6, right: 6 };
const SETTINGS_SLOP = { top: 10, bottom: 10, left: 8, right: 8 };
const CLOSE_SLOP = { top: 12, bottom: 12, left: 10, right: 10 };

/** The header of a room: its card, the number of people, and the way out. */
export const RoomTopHeader = memo(function RoomTopHeader(props: RoomTopHeaderProps) {
  const { isOutline, luckyPocketSharesLeft, topInset, onHeightChange } = props;
  const styles = createRoomTopHeaderStyles(useScale().scale);
  // Follows changes of the window, such as a rotation. The left column may take 56 percent, so 224
  // of 400.
  const { width } = useWindowDimensions();
  // The pocket's count is compared with null and undefined rather than tested for truth, so 0
  // still shows as "0 Left". For the settings button, an explicit false in `canAccessSettings`
  // hides it even from a moderator; only a missing value falls back to `isModerator`.
  return (
    <View
      style={[styles.header, { paddingTop: Math.max(topInset, MIN_TOP_INSET) + 6 }]}
      onLayout={({ nativeEvent }) => onHeightChange(Math.round(nativeEvent.layout.height))}
    >
      <View style={[styles.leftColumn, { maxWidth: Math.round(width * LEFT_SHARE) }]}>
        <RoomCard room={props} styles={styles} />
        <View style={isOutline && styles.unknown}>
          <RoomHeaderStatsAndVoice
            initialLifetimeGiftedValue={props.lifetimeGiftedValue}
            initialLevel={props.level}
            pinnedAvatar={props.pinnedAvatar}
          />
        </View>
      </View>
      <View style={styles.actions}>
        {luckyPocketSharesLeft !== null && luckyPocketSharesLeft !== undefined && (
          <Pressable
            accessibilityLabel="Grab Lucky Pocket"
            onPress={() => openRoomSheet('pocketGrab')}
            style={styles.luckyPocketPill}
          >
            <Text style={styles.luckyPocketText}>🧧</Text>
            <Text numberOfLines={1} style={styles.luckyPocketText}>
              {`${luckyPocketSharesLeft} Left`}
            </Text>
          </Pressable>
        )}
        <Pressable
          accessibilityLabel="View room members"
          accessibilityValue={{ text: String(props.totalOccupantsCount) }}
          hitSlop={AUDIENCE_SLOP}
          onPress={() => openRoomSheet('members')}
          style={[styles.audiencePill, isOutline && styles.unknown]}
        >
          <Text numberOfLines={1} style={styles.audienceText}>
            {`👥 ${props.totalOccupantsCount}`}
          </Text>
        </Pressable>
        {(props.canAccessSettings ?? props.isModerator) && (
          <Pressable
            accessibilityLabel="Room settings"
            hitSlop={SETTINGS_SLOP}
            onPress={() => openRoomSheet('settings')}
            style={styles.settingsBtn}
          >
            <Icon name="settings-outline" size={24} color={hues.white} />
          </Pressable>
        )}
        <Pressable
          accessibilityLabel="Minimize or Exit Room"
          hitSlop={CLOSE_SLOP}
          onPress={() => openRoomSheet('exitDialog')}
          style={styles.closeRoomButton}
        >
          <Text style={styles.closeGlyph}>✕</Text>
        </Pressable>
      </View>
    </View>
  );
});

interface RoomCardProps {
  /**
   * The header's props as a whole, from which the card takes what it needs.
   */
  room: RoomTopHeaderProps;
  styles: ReturnType<typeof createRoomTopHeaderStyles>;
}

/**
 * Draws the cover, name, id and subscribe button. The information area and the subscribe button
 * are siblings, not nested, so that each one has its own press and accessibility label.
 */
function RoomCard({ room, styles }: RoomCardProps) {
  const { t } = useTranslation('rooms');
  const { isOutline, roomName, coverUri, isSubscribed } = room;
  // The hook takes the end time itself, so no separate flag for an expired pin has to be kept.
  const isPinned = useIsInFuture(room.pagePinnedUntil);
  const isElite = useIsInFuture(room.eliteTagUntil);
  const readFirst = useReadScreen<View>();
  // Spreading splits the text by code points, so a name that starts with an emoji such as 😀 isn't
  // cut in half, as plain indexing would do. An empty text gives undefined, which renders nothing.
  // The letter serves both when there is no cover and as the fallback of the cover image.
  const letter = <Text style={styles.coverLetter}>{[...textOf(roomName)][0]}</Text>;
  // `isSubscribed` decides the label, the glyph and the colours together. The card doesn't change
  // it on a press: it calls `onToggleSubscribe` and shows the new state once the parent passes it
  // down.
  return (
    <View style={styles.roomCardHeader}>
      <Pressable
        ref={readFirst}
        accessibilityLabel="Open Room Information"
        accessibilityValue={{ text: `${roomName}, ID ${room.displayId}` }}
        onPress={() => openRoomSheet('roomInfo')}
        style={styles.roomInfo}
      >
        <View style={styles.cover}>
          {coverUri ? (
            <SafeImage
              source={coverUri}
              contentFit="cover"
              fallback={letter}
              style={{ width: '100%', height: '100%' }}
            />
          ) : (
            letter
          )}
        </View>
        <View style={styles.names}>
          <View style={styles.nameRow}>
            <Text numberOfLines={1} style={styles.name}>
              {roomName}
            </Text>
            <RoomStatusIcons pinned={isPinned} elite={isElite} size={15} />
          </View>
          <Text numberOfLines={1} style={[styles.displayId, isOutline && styles.unknown]}>
            {`ID : ${room.displayId}`}
          </Text>
        </View>
      </Pressable>
      {!room.isOwner && (
        <Pressable
          isToggle
          accessibilityLabel={t(isSubscribed ? 'unsubscribe' : 'subscribe')}
          hitSlop={10}
          onPress={room.onToggleSubscribe}
          style={[styles.bookmarkButton, isSubscribed && styles.bookmarked, isOutline && styles.unknown]}
        >
          <Text style={[styles.bookmarkGlyph, isSubscribed && styles.bookmarkedGlyph]}>
            {isSubscribed ? '✓' : '+'}
          </Text>
        </Pressable>
      )}
    </View>
  );
}
