/*
 * Draws a duel from the first two entries of the player list: the first fills the left card, the
 * second the right one. The right card has two forms. With a player, it shows their avatar, name
 * and badge, and a kick button if the viewer is the host; without one, it offers joining, inviting
 * and the entry fee. Nothing is stored here: taps go straight to the callbacks, and the card
 * changes when a new match comes in.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import type { TableMatch } from '@/shared/wire/table-games';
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

/** The two seats of a duel, next to each other. */
export function DuelSeats({
  match: { players, hostUserId },
  isSeated,
  isHost,
  entry,
  onJoin,
  onKick,
  onInvite,
}: SeatActions & { match: TableMatch }) {
  // The order of the list decides who sits where, and either entry can be undefined: an empty list
  // leaves the left card with just its heading. Entries after the second are not drawn.
  const [host, challenger] = players;
  // The crown on the left is fixed, while the right card compares ids. Both ids are turned into
  // strings first, so that 7 and '7' count as the same user. Kicking and inviting need two things:
  // the viewer is the host, and the parent has passed the callback. Whoever is seated already gets
  // no join button.
  return (
    <View style={styles.row}>
      <LinearGradient colors={['rgba(190, 32, 60, 0.72)', 'rgba(60, 8, 30, 0.86)']} style={styles.card}>
        <Text style={styles.head}>🎱 HOST</Text>
        {host && (
          <>
            <SeatAvatar player={host} size={62} isHost />
            <Text numberOfLines={1} style={[glass.label, styles.name]}>
              {nameOf(host)}
            </Text>
            <ReadyBadge text="✓ READY" />
          </>
        )}
      </LinearGradient>
      <LinearGradient
        colors={
          challenger
            ? ['rgba(32, 90, 200, 0.72)', 'rgba(8, 24, 76, 0.86)']
            : ['rgba(60, 50, 96, 0.6)', 'rgba(18, 10, 40, 0.82)']
        }
        style={styles.card}
      >
        <Text numberOfLines={1} style={styles.head}>
          {challenger?.isBot ? 'BOT CHALLENGER' : 'CHALLENGER'}
        </Text>
        {challenger ? (
          <>
            <SeatAvatar
              player={challenger}
              size={62}
              isHost={String(challenger.userId) === String(hostUserId)}
            />
            <Text numberOfLines={1} style={[glass.label, styles.name]}>
              {nameOf(challenger)}
            </Text>
            <ReadyBadge text={challenger.isBot ? '🤖 BOT' : '✓ READY'} />
            {isHost && onKick && <KickButton player={challenger} onKick={onKick} />}
          </>
        ) : (
          <>
            {!isSeated && (
              <Pressable onPress={onJoin} style={styles.join}>
                <View style={styles.circle}>
                  <Text style={styles.plus}>+</Text>
                </View>
                <Text numberOfLines={1} style={styles.hint}>
                  + TAP TO JOIN
                </Text>
              </Pressable>
            )}
            {isHost && onInvite && <InviteButton onPress={onInvite} />}
            <PricePill entry={entry} />
          </>
        )}
      </LinearGradient>
      <View style={styles.versus}>
        <Text style={styles.versusText}>VS</Text>
      </View>
    </View>
  );
}

/**
 * The heading lies outside the flow, from 10 to 26 below the top edge, so the card's top padding
 * of 34 keeps the avatar clear of it. The badge in the middle is absolute as well: the row's
 * justifyContent centres it across, its own alignSelf centres it down. It is 46 wide over a gap of
 * 14, so it covers 16 of each card, and it must stay the last child to be painted over them.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 14, justifyContent: 'center' },
  card: {
    flex: 1,
    minHeight: 190,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 7,
    paddingTop: 34,
    paddingBottom: 14,
    paddingHorizontal: 10,
    borderRadius: 20,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.28)',
  },
  head: {
    position: 'absolute',
    top: 10,
    start: 12,
    // Leaves space for the kick button.
    end: 38,
    fontFamily: fonts.displayBold,
    fontSize: 11,
    lineHeight: 16,
    letterSpacing: 0.3,
    color: hues.white,
  },
  name: { maxWidth: '100%', textAlign: 'center' },
  join: { alignItems: 'center', gap: 5 },
  circle: {
    width: 58,
    height: 58,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 29,
    borderWidth: 2,
    borderStyle: 'dashed',
    borderColor: '#8FB8FF',
  },
  plus: { fontSize: 28, lineHeight: 34, color: '#8FB8FF' },
  hint: { fontFamily: fonts.displayBold, fontSize: 12, lineHeight: 17, color: DIM },
  versus: {
    position: 'absolute',
    alignSelf: 'center',
    width: 46,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 23,
    borderWidth: 2,
    borderColor: '#FFF1C4',
    backgroundColor: '#E0901A',
    boxShadow: '0px 0px 16px rgba(255, 180, 60, 0.7)',
  },
  versusText: { fontFamily: fonts.displayExtraBold, fontSize: 17, lineHeight: 24, color: hues.white },
});
