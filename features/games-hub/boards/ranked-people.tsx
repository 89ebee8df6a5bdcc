/*
 * Draws a ranking as one scrolling list: the first three players stand on a podium in the list's
 * header, and the rest follow as rows. The caller supplies scores and wording through render
 * callbacks, while pictures, room chips and the mark on the user's own row are made here. Players
 * are split by their position in the array, not by `rank`, so the order of `players` decides who
 * stands where. The user's own id comes from the auth store.
 */
import type { ReactNode } from 'react';
import { FlatList, View } from 'react-native';
import { UserRoomChip } from '@/features/friends/user-room-chip';
import type { RoomPresence } from '@/shared/wire/identity';
import { useAuthStore } from '@/store/auth.store';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { MEDALS, styles } from './styles';

interface RankedPlayer {
  /**
   * Also the key of a list row and the key into `presence`, so it must be unique within a board.
   */
  userId: string;
  /**
   * Printed in the list rows only. The podium numbers its places by array index.
   */
  rank: number;
  name?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
}

interface RankedPeopleProps<Player extends RankedPlayer> {
  /** Sorted by rank. The first three stand on the podium. */
  players: Player[];
  presence: RoomPresence;
  /** For the places one to three on the podium, and for the list below. */
  avatarSizes: readonly [number, number, number, number];
  /** Heights of the podium's steps, for the places one to three. */
  pillars: readonly [number, number, number];
  /** Shown above the first place. */
  crown: string;
  /**
   * `isFirst` is true for the winner alone, so that the caller can emphasise that score.
   */
  scoreOf: (player: Player, isFirst: boolean) => ReactNode;
  /** Shown below the score on the podium. `place` is 0 for the winner. */
  prizeOf?: (place: number) => ReactNode;
  /** The small text below a name in the list. */
  lineOf: (player: Player) => string;
  rowScoreOf: (player: Player) => ReactNode;
  /**
   * Handed to each room chip as `onBeforeJoin`, so that the board can close before the user joins
   * a room.
   */
  onClose: () => void;
}

/** On phones set to large letters, text grows by 25 % at most, so that it fits. */
const bigLetters = { maxFontSizeMultiplier: 1.25 } as const;

/**
 * The type parameter passes the caller's own entry type through to the callbacks, so they can read
 * fields that `RankedPlayer` lacks, such as points.
 */
export function RankedPeople<Player extends RankedPlayer>({
  players,
  presence,
  avatarSizes,
  pillars,
  crown,
  scoreOf,
  prizeOf,
  lineOf,
  rowScoreOf,
  onClose,
}: RankedPeopleProps<Player>) {
  const myUserId = useAuthStore((s) => s.userId);
  const avatarOf = ({ userId, name, avatarUrl, avatarFrame }: Player, size: number) => (
    <View style={styles.framed}>
      <Avatar userId={userId} label={name} uri={avatarUrl} avatarFrame={avatarFrame} size={size} />
    </View>
  );
  const roomOf = ({ userId }: Player) => (
    <UserRoomChip presence={presence[userId]} size={20} onBeforeJoin={onClose} />
  );

  const podium = (
    <View style={styles.podium}>
      {[1, 0, 2].map((place) => {
        // The order 1, 0, 2 puts the second place on the left, the winner in the middle and the
        // third on the right.
        const player = players[place];
        // An empty column still takes its third of the width. With a single player, both sides
        // stay empty and the winner remains in the middle.
        if (!player) return <View key={place} style={styles.column} />;
        const { emoji, edge, tint } = MEDALS[place]!;
        const isFirst = place === 0;
        return (
          <View key={place} style={styles.column}>
            <Text {...bigLetters} style={[styles.place, isFirst && styles.first]}>
              {`${isFirst ? crown : emoji} #${place + 1}`}
            </Text>
            {avatarOf(player, avatarSizes[place]!)}
            <Text {...bigLetters} numberOfLines={1} style={[styles.name, isFirst && styles.first]}>
              {player.name}
            </Text>
            <View style={styles.score}>
              {scoreOf(player, isFirst)}
              {roomOf(player)}
            </View>
            {prizeOf?.(place)}
            <View
              style={[styles.pillar, { height: pillars[place], borderColor: edge, backgroundColor: tint }]}
            />
          </View>
        );
      })}
    </View>
  );

  // With three players or fewer, `slice(3)` is empty and only the header with the podium shows. As
  // a header, the podium scrolls away with the rows.
  return (
    <FlatList
      data={players.slice(3)}
      keyExtractor={({ userId }) => userId}
      style={styles.fill}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.body}
      ListHeaderComponent={podium}
      renderItem={({ item: player }) => {
        const isOwn = player.userId === myUserId;
        return (
          <View style={[styles.row, isOwn && styles.own]}>
            <Text {...bigLetters} style={styles.rank}>{`#${player.rank}`}</Text>
            {avatarOf(player, avatarSizes[3])}
            <View style={styles.fill}>
              <Text {...bigLetters} numberOfLines={1} style={[styles.rowName, isOwn && styles.ownName]}>
                {`${player.name ?? ''} ${isOwn ? '(You)' : ''}`}
              </Text>
              <Text {...bigLetters} numberOfLines={2} style={styles.rowLine}>
                {lineOf(player)}
              </Text>
            </View>
            {roomOf(player)}
            {rowScoreOf(player)}
          </View>
        );
      }}
    />
  );
}
