import { StyleSheet, View } from 'react-native';
import { GoldNameText } from '@/features/cosmetics/gold-name';
import { UserRoomChip } from '@/features/friends/user-room-chip';
import type { RankedPerson } from '@/shared/wire/leaderboard';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Avatar } from '@/ui/identity/avatar';
import { LevelBadge } from '@/ui/identity/level-badges';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import type { Board } from '../boards/boards';
import { type LeaderboardRow, nameOf } from '../boards/ranking-row';
import { type RowActions, Seniority } from './podium';

interface RankingListRowProps extends RowActions {
  row: LeaderboardRow;
  board: Board;
  isRoyal: boolean;
  /** Called when one partner of a couple is pressed. */
  onPartner: (partner: RankedPerson) => void;
}

export function RankingListRow({ row, board, isRoyal, onPartner, ...actions }: RankingListRowProps) {
  const { presence, onPress, onClose } = actions;
  const { userA, userB, isAnonymous } = row;
  return (
    // Without the button role, because it contains buttons, and browsers don't allow nested ones.
    <Pressable
      accessibilityRole={undefined}
      disabled={isAnonymous}
      onPress={() => onPress(row)}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Text style={styles.rank}>{row.rank}</Text>
      {userA && userB ? (
        <View style={styles.couple}>
          <Partner person={userA} onPress={onPartner} />
          <View style={styles.second}>
            <Partner person={userB} onPress={onPartner} />
          </View>
        </View>
      ) : (
        <View style={styles.face}>
          <Avatar
            uri={row.avatarUrl}
            frame={row.avatarFrame}
            label={row.name}
            isAnonymous={isAnonymous}
            size={38}
            animated={false}
          />
        </View>
      )}
      <View style={styles.who}>
        <GoldNameText
          name={isRoyal ? `👑 ${row.name}` : row.name}
          goldNameKey={isRoyal ? row.goldNameKey : null}
          isAnonymous={isAnonymous}
          numberOfLines={userB ? 4 : 1}
          style={styles.name}
        />
        <View style={styles.badges}>
          <RowBadge board={board} row={row} />
          {isRoyal && <Seniority months={row.seniorityMonths} />}
        </View>
      </View>
      {!isAnonymous && <UserRoomChip presence={presence[row.userId]} size={22} onBeforeJoin={onClose} />}
      <View style={styles.score}>
        {board.listIcon && <CurrencyIcon type={board.listIcon} amount={row.rawValue} size={16} />}
        <Text numberOfLines={1} style={[styles.scoreText, isRoyal && styles.royalScore]}>
          {board.scoreLook?.(row.score)[1] ?? row.score}
        </Text>
      </View>
    </Pressable>
  );
}

const Partner = ({ person, onPress }: { person: RankedPerson; onPress: (partner: RankedPerson) => void }) => (
  <Pressable accessibilityLabel={nameOf(person)} hitSlop={4} onPress={() => onPress(person)}>
    <Avatar
      uri={person.avatarUrl}
      frame={person.avatarFrame}
      label={nameOf(person)}
      size={32}
      animated={false}
    />
  </Pressable>
);

function RowBadge({ board, row }: { board: Board; row: LeaderboardRow }) {
  const badge = board.badge(row);
  if ('plaque' in badge)
    return <LevelBadge variant={badge.plaque} level={row.level} size="xs" animated={false} />;
  return (
    <View style={[styles.badge, { backgroundColor: badge.color }]}>
      <Text numberOfLines={1} style={[styles.badgeText, !!badge.ink && { color: badge.ink }]}>
        {badge.text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 9,
    minHeight: 62,
    marginBottom: 8,
    paddingHorizontal: 10,
    paddingVertical: 8,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.06)',
    backgroundColor: 'rgba(139, 92, 246, 0.1)',
  },
  pressed: { backgroundColor: 'rgba(139, 92, 246, 0.22)' },
  rank: {
    minWidth: 24,
    color: colors.accent.gold,
    fontFamily: fonts.displayBold,
    fontSize: 16,
    lineHeight: 23,
    textAlign: 'center',
  },
  // Leaves room for a frame even if the avatar has none, so that all names start at the same position.
  face: { marginStart: 5, marginEnd: 10 },
  couple: { flexDirection: 'row' },
  second: { marginStart: -8 },
  who: { flex: 1, alignItems: 'flex-start', gap: 3 },
  name: { maxWidth: '100%', color: hues.white, fontSize: 14, lineHeight: 19, fontWeight: '700' },
  badges: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6, rowGap: 3 },
  badge: { paddingHorizontal: 7, paddingVertical: 1, borderRadius: 8 },
  badgeText: { color: hues.white, fontSize: 10.5, lineHeight: 15, fontWeight: '800' },
  score: { flexDirection: 'row', alignItems: 'center', gap: 4, maxWidth: '34%' },
  scoreText: { flexShrink: 1, color: hues.white, fontSize: 13.5, fontWeight: '800' },
  royalScore: { color: hues.gold.pure },
});
