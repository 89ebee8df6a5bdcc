/*
 * Draws one tile for each index below maxPlayers and puts the player with the same index in the
 * match's list on it; indexes past the end of that list become free seats. The grid picks a colour
 * for each tile and hands the remaining props down unchanged, through the tile to the free seat.
 * The compact form keeps the avatar or circle and a seat number, and drops badges, hints, prices
 * and the invite button. Nothing is stored here, so a tile changes only with new props.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { TableMatch, TablePlayer } from '@/shared/wire/table-games';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { DIM, glass } from '../looks/palette';
import {
  InviteButton,
  KickButton,
  nameOf,
  PricePill,
  ReadyBadge,
  type SeatActions,
  SeatAvatar,
} from './seat-parts';

/**
 * The order matters: a seat without a matching colour takes the entry at its index, starting over
 * after four, so seat 5 (counted from 0) is green. Colours must be written as #RRGGBB, because
 * tint appends two more hex digits for the opacity.
 */
const THEMES = [
  { playerColor: 'red', name: 'RED SEAT', color: hues.red[500] },
  { playerColor: 'green', name: 'GREEN SEAT', color: hues.green[500] },
  { playerColor: 'blue', name: 'BLUE SEAT', color: hues.blue[500] },
  { playerColor: 'yellow', name: 'YELLOW SEAT', color: hues.yellow[500] },
];

/** Adds an opacity of 12 %. */
const tint = (color: string) => `${color}1F`;

interface SeatGridProps extends SeatActions {
  match: TableMatch;
  meUserId: string;
  /**
   * Chooses the small tiles, four to a row instead of two.
   */
  compact: boolean;
}

/** All seats of a table, in rows of two or four. */
export const SeatGrid = ({ match, ...props }: SeatGridProps) => (
  <View style={styles.grid}>
    {Array.from({ length: match.maxPlayers }, (_, seat) => (
      <Seat
        key={seat}
        seat={seat}
        theme={themeOf(match, seat)}
        player={match.players[seat]}
        hostUserId={match.hostUserId}
        {...props}
      />
    ))}
  </View>
);

/** A seat has its player's colour. Two Ludo players sit opposite each other, so the free second seat is yellow. */
function themeOf({ players, maxPlayers }: TableMatch, seat: number) {
  // One player with a colour is enough to treat the table as one where colours are assigned.
  const hasColors = players.some(({ color }) => color);
  // With a red host alone at a table for two, seat 1 becomes yellow here; by its index it would be
  // green. If nobody has a colour, the index decides.
  const color = players[seat]?.color ?? (hasColors && maxPlayers === 2 && seat === 1 ? 'yellow' : undefined);
  // A colour that isn't in the list falls back to the index, too. The remainder is always a valid
  // index, which is why the assertion holds.
  return THEMES.find(({ playerColor }) => playerColor === color) ?? THEMES[seat % THEMES.length]!;
}

interface SeatProps extends Omit<SeatGridProps, 'match'> {
  seat: number;
  theme: (typeof THEMES)[number];
  /**
   * Undefined for a free seat.
   */
  player?: TablePlayer;
  hostUserId: string;
}

function Seat({ seat, theme, player, hostUserId, meUserId, compact, onKick, ...actions }: SeatProps) {
  const { name, color } = theme;
  // Stays undefined for a free seat, which therefore never equals the host's id, as that is always
  // a string here.
  const userId = player && String(player.userId);
  // Gives the seat its crown, and keeps the kick button off the host's own tile.
  const isHostSeat = userId === String(hostUserId);
  // The dark layer has a negative zIndex, so it dims the tinted background and not the content.
  // The player's colour remains strongest in the border and the label.
  return (
    <View
      style={[
        styles.seat,
        compact ? styles.compact : styles.roomy,
        { borderColor: color, backgroundColor: tint(color) },
      ]}
    >
      <View style={[StyleSheet.absoluteFill, styles.depth]} />
      <Text numberOfLines={1} style={[styles.chip, { backgroundColor: color }]}>
        {compact ? seat + 1 : name}
      </Text>
      {player ? (
        <>
          <SeatAvatar player={player} size={compact ? 38 : 58} isHost={isHostSeat} />
          <Text numberOfLines={1} style={[glass.label, styles.name, compact && styles.smallName]}>
            {nameOf(player)}
            {!compact && userId === meUserId ? ' (You)' : ''}
          </Text>
          {!compact && <ReadyBadge text={player.isBot ? '🤖 BOT' : 'READY'} />}
          {/* The next player moves up. With another key, the second tap of a double tap doesn't remove them, too. */}
          {actions.isHost && !isHostSeat && onKick && (
            <KickButton key={userId} player={player} onKick={onKick} />
          )}
        </>
      ) : (
        <EmptySeat color={color} compact={compact} {...actions} />
      )}
    </View>
  );
}

/**
 * Below the circle, a roomy tile shows one of three things: a hint to join if the viewer has no
 * seat, the invite button if they are the host and inviting is possible, or else a note that the
 * seat is waiting.
 */
function EmptySeat({
  color,
  compact,
  isSeated,
  isHost,
  entry,
  onJoin,
  onInvite,
}: SeatActions & { color: string; compact: boolean }) {
  const { t } = useTranslation('games');
  // The same sizes as the avatars of taken seats, so the circle fills the space that the avatar
  // will take.
  const size = compact ? 38 : 58;
  // Once the viewer is seated, the circle is disabled, so a tap on another free seat doesn't join
  // again.
  return (
    <>
      <Pressable
        accessibilityLabel={t(isSeated ? 'lobby.freeSeat' : 'lobby.takeSeat')}
        disabled={isSeated}
        hitSlop={8}
        onPress={onJoin}
        style={({ pressed }) => [
          styles.circle,
          { width: size, height: size, borderRadius: size / 2, borderColor: color },
          pressed && glass.pressed,
        ]}
      >
        <Icon
          name={isSeated ? 'person-outline' : 'add'}
          size={size * 0.46}
          color={isSeated ? 'rgba(255, 255, 255, 0.5)' : color}
        />
      </Pressable>
      {!compact &&
        (!isSeated ? (
          <Text numberOfLines={1} style={styles.hint}>
            TAP TO JOIN
          </Text>
        ) : isHost && onInvite ? (
          <InviteButton onPress={onInvite} />
        ) : (
          <Text numberOfLines={1} style={styles.hint}>
            WAITING…
          </Text>
        ))}
      {!compact && <PricePill entry={entry} />}
    </>
  );
}

/**
 * The basis sets the number of tiles in a row: two of 46 % fit and a third doesn't, and four of 21
 * % fit but not five. Tiles grow to fill what is left. In the roomy form, the top padding of 34
 * clears the label, whose line is 18 high.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10 },
  seat: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    borderWidth: 1.5,
    borderRadius: 18,
    overflow: 'hidden',
  },
  depth: { zIndex: -1, backgroundColor: 'rgba(12, 5, 30, 0.6)' },
  roomy: { flexBasis: '46%', minHeight: 158, paddingTop: 34, paddingBottom: 10, paddingHorizontal: 8 },
  // Not wider than a seat in a full row.
  compact: {
    flexBasis: '21%',
    maxWidth: '23%',
    minHeight: 92,
    paddingTop: 20,
    paddingBottom: 6,
    paddingHorizontal: 4,
  },
  chip: {
    position: 'absolute',
    top: 0,
    start: 0,
    paddingHorizontal: 10,
    borderBottomEndRadius: 12,
    overflow: 'hidden',
    fontFamily: fonts.displayBold,
    fontSize: 10,
    lineHeight: 18,
    color: hues.white,
  },
  name: { maxWidth: '100%', marginTop: 4, textAlign: 'center' },
  smallName: { fontSize: 11, lineHeight: 16 },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderStyle: 'dashed',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  hint: { fontFamily: fonts.displayBold, fontSize: 12, lineHeight: 17, color: DIM },
});
