/*
 * Draws the card of a battle between two rooms: a row with both rooms around the middle part, then
 * the score bar, the scores with their diamonds, and the result banner. Everything comes from the
 * battle in the props, and no state is kept here. The roomId passed down decides which side is
 * highlighted as the own room, whether that is A or B. A missing diamond count is shown as 0.
 * RoomPhoto is exported because the slim card draws its rooms with it too.
 */
import { Image } from 'expo-image';
import { View, type ViewStyle } from 'react-native';
import type { PkRoom } from '@/shared/wire/room-activity';
import { perScale } from '@/ui/per-scale';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import {
  type BattleCardProps,
  BattleMiddle,
  Bump,
  ResultBanner,
  Score,
  ScoreBar,
  SimpleDiamondPill,
} from './battle-parts';
import { type PkSide, SIDE_COLORS } from './pk-view';

/** A battle between this room and another one. */
export function RoomBattleCard(props: BattleCardProps) {
  const { battle, roomId } = props;
  const styles = stylesOf(useScale().scale);
  return (
    <>
      <View style={styles.row}>
        <RoomSide side="A" room={battle.roomA} roomId={roomId} />
        <BattleMiddle {...props} badge="VS" rulesLabel="Room Battle Rules" />
        <RoomSide side="B" room={battle.roomB} roomId={roomId} />
      </View>
      <ScoreBar battle={battle} />
      <Bump battle={battle} style={styles.scores}>
        <View>
          <Score side="A" amount={battle.scoreA} />
          <SimpleDiamondPill diamonds={battle.diamondsA ?? 0} />
        </View>
        <View>
          <Score side="B" amount={battle.scoreB} />
          <SimpleDiamondPill diamonds={battle.diamondsB ?? 0} align="right" />
        </View>
      </Bump>
      <ResultBanner {...props} />
    </>
  );
}

/**
 * Side B reverses the row and aligns the name to the right, so the two sides mirror each other
 * with the photos at the outer edges.
 */
function RoomSide({ side, room, roomId }: { side: PkSide; room?: PkRoom; roomId: string }) {
  const styles = stylesOf(useScale().scale);
  // With no room, the left side is undefined and can't equal roomId, so an unknown room gets the
  // look of the other one.
  const isOwn = room?.roomId === roomId;
  const isRight = side === 'B';
  return (
    <View style={[styles.side, isRight && styles.right]}>
      <RoomPhoto side={side} room={room} style={isOwn ? styles.own : styles.other} />
      <Text numberOfLines={1} style={[styles.name, isRight && styles.nameRight, isOwn && styles.ownName]}>
        {room?.roomName ?? ''}
      </Text>
    </View>
  );
}

/**
 * The base style has a ring colour but no ring width, so the caller's style must bring a
 * borderWidth. That style comes last and can also change the size. Without a photo, the name's
 * first letter is shown: 'luna' gives 'L', and an empty or missing name gives 'R'. Spreading the
 * name splits it by code points, so an emoji at the start isn't cut in half.
 */
export function RoomPhoto({ side, room, style }: { side: PkSide; room?: PkRoom; style: ViewStyle }) {
  const styles = stylesOf(useScale().scale);
  return (
    <View style={[styles.photo, { borderColor: SIDE_COLORS[side].ring }, style]}>
      {room?.photoUrl ? (
        <Image source={room.photoUrl} contentFit="cover" style={styles.picture} />
      ) : (
        <Text style={styles.letter}>{([...(room?.roomName ?? '')][0] ?? 'R').toUpperCase()}</Text>
      )}
    </View>
  );
}

/**
 * The photo's radius is half its side, 17 of 34, which makes it round.
 */
const stylesOf = perScale((px, font) => ({
  row: { flexDirection: 'row', alignItems: 'center' } as const,
  side: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: px(7) } as const,
  right: { flexDirection: 'row-reverse' } as const,
  photo: {
    width: px(34),
    height: px(34),
    borderRadius: px(17),
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#2a1450',
  } as const,
  own: { borderWidth: 2.5 },
  other: { borderWidth: 2, opacity: 0.9 },
  picture: { width: '100%', height: '100%' } as const,
  letter: { color: hues.white, fontSize: font(16, 13), fontWeight: '800' } as const,
  name: { flex: 1, color: hues.slate[300], fontSize: font(14, 12), lineHeight: font(20, 17) },
  nameRight: { textAlign: 'right' } as const,
  ownName: { color: hues.white, fontWeight: '800' } as const,
  scores: { flexDirection: 'row', justifyContent: 'space-between' } as const,
}));
