/*
 * Composes the top of the tab from the user's own room or a card to create one, a line of
 * counters, and the friends who are live. Everything arrives through props, and undefined, null
 * and empty lead to different pictures, so callers must keep them apart. The header ends with the
 * title of a section whose rows it doesn't draw itself.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';
import { SectionTitle } from '../explore/chip-row';
import type { FriendOnMic } from '../rules/mine-list';
import { CreateRoomCard } from './create-room-card';
import { FriendsRow } from './friends-row';
import { type OwnRoom, StudioCard } from './studio-card';

interface MineHeaderProps {
  margin: number;
  // Undefined means not loaded yet.
  ownRoom?: OwnRoom | null;
  /**
   * Shows as a dash while undefined. The counters use `??`, so a loaded count of 0 still appears
   * as 0.
   */
  subscribedCount?: number;
  friends?: readonly FriendOnMic[];
  /**
   * Matters only while `friends` is undefined: true reserves space for the row, false leaves the
   * friends section out. Once there are friends, it has no effect.
   */
  isLoading: boolean;
  onOpenRoom: (roomId: string) => void;
  onOpenHostCenter: () => void;
}

/**
 * An undefined `ownRoom` passes neither the truthy check nor `=== null`, so neither card flashes
 * up before it is known whether the user has a room.
 */
export function MineHeader(props: MineHeaderProps) {
  const { margin, ownRoom, subscribedCount, friends, isLoading, onOpenRoom, onOpenHostCenter } = props;
  const { t } = useTranslation('common');
  // The haptic tap is given here because this button has none of its own. The friends row and the
  // studio card trigger theirs before they call back.
  const openHostCenter = () => {
    tapLightly();
    onOpenHostCenter();
  };
  // While friends load, the title stands without a count above an empty box. An empty array is
  // truthy, so it brings the title with a count of 0 and the row's invitation. If nothing is
  // loading and there are no friends, both the title and the row are left out.
  return (
    <View style={styles.header}>
      {ownRoom && <StudioCard room={ownRoom} onEnter={() => onOpenRoom(ownRoom._id)} />}
      {ownRoom === null && <CreateRoomCard />}
      <View style={styles.counters}>
        <Counter value={subscribedCount ?? '—'} text={t('followedAddas')} />
        <Counter value={friends?.length ?? '—'} color={colors.status.successText} text={t('onlineFriends')} />
        <Pressable onPress={openHostCenter} style={styles.press}>
          <Counter value="⭐" isGolden text={t('hostCenter')} />
        </Pressable>
      </View>
      {(friends || isLoading) && (
        <SectionTitle sign="👥" text={t('friendsLiveNow')} count={friends?.length} />
      )}
      {friends ? (
        <FriendsRow friends={friends} bleed={margin} onOpenRoom={onOpenRoom} />
      ) : (
        isLoading && <View style={styles.friendsPlace} />
      )}
      <SectionTitle sign="⭐" text={t('subscribedFollowedFriendsRooms')} />
    </View>
  );
}

interface CounterProps {
  value: ReactNode;
  text: string;
  color?: string;
  isGolden?: boolean;
}

/**
 * The golden variant changes the border, background and caption but not the color of the value.
 * The value ignores the system's font scale and the caption follows it up to 1.2, which limits how
 * far the counters can grow.
 */
const Counter = ({ value, text, color = colors.text.bright, isGolden }: CounterProps) => (
  <View style={[styles.counter, isGolden && styles.golden]}>
    <Text allowFontScaling={false} style={[styles.value, { color }]}>
      {value}
    </Text>
    <Text maxFontSizeMultiplier={1.2} numberOfLines={1} style={[styles.text, isGolden && styles.goldenText]}>
      {text}
    </Text>
  </View>
);

/**
 * `friendsPlace` matches the friends row: 12 of padding, a ring of 68, a name of 6 + 18 and a room
 * line of 16 make 120. `press` needs its own `flex: 1`, because the counter inside it is not a
 * direct child of the row and couldn't claim an equal share of the width.
 */
const styles = StyleSheet.create({
  header: { gap: 14, paddingBottom: 12 },
  counters: { flexDirection: 'row', gap: 8 },
  press: { flex: 1 },
  /** As high as the friends who will appear here. */
  friendsPlace: { height: 120 },
  counter: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: 9,
    paddingHorizontal: 4,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: colors.border.mist,
    backgroundColor: colors.surface.mist,
  },
  golden: { borderColor: colors.border.gold, backgroundColor: colors.surface.gold },
  value: { fontFamily: fonts.displayBold, fontSize: 20, lineHeight: 28 },
  text: { fontSize: 12, lineHeight: 18, fontWeight: '600', color: colors.text.secondary },
  goldenText: { color: colors.text.gold },
});
