// Shared parts of the seats in a lobby.

import { StyleSheet, View } from 'react-native';
import type { TablePlayer } from '@/shared/wire/table-games';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { fullFee } from '../create/entry-fee';
import { GOLD } from '../looks/palette';

/**
 * What the viewer may do, the same for each seat. The seats decide from it which buttons to show.
 */
export interface SeatActions {
  isHost: boolean;
  /**
   * Whether the viewer has a seat already; if so, free seats no longer offer to join.
   */
  isSeated: boolean;
  /** The entry fee in gold. */
  entry: number;
  onJoin: () => void;
  /**
   * Gets the user id as a string. Without this callback, no kick button appears, not even for the
   * host.
   */
  onKick?: (userId: string) => void;
  /** Opens the list of users to invite. */
  onInvite?: () => void;
}

/**
 * An empty name counts as missing, too, so the result always has something to show and to read
 * aloud.
 */
export const nameOf = ({ displayName, username }: TablePlayer): string => displayName || username || 'Player';

/**
 * The crown grows with the avatar: at size 58, its font size is 23.2 and its line height 29. It is
 * placed relative to the view around the avatar.
 */
export const SeatAvatar = ({
  player,
  size,
  isHost,
}: {
  player: TablePlayer;
  size: number;
  isHost: boolean;
}) => (
  <View>
    <Avatar
      uri={player.avatarUrl}
      label={nameOf(player)}
      size={size}
      avatarFrame={player.avatarFrame}
      userId={String(player.userId)}
    />
    {isHost && <Text style={[styles.crown, { fontSize: size * 0.4, lineHeight: size * 0.5 }]}>👑</Text>}
  </View>
);

/**
 * Positions itself in the upper end corner of its parent, so it has to be a direct child of the
 * seat's card.
 */
export const KickButton = ({ player, onKick }: { player: TablePlayer; onKick: (userId: string) => void }) => (
  <Pressable
    accessibilityLabel={`Remove ${nameOf(player)}`}
    hitSlop={8}
    onPress={() => onKick(String(player.userId))}
    style={styles.kick}
  >
    <Text style={styles.kickSign}>✕</Text>
  </Pressable>
);

/**
 * Takes the fee in gold and leaves its formatting to fullFee.
 */
export const PricePill = ({ entry }: { entry: number }) => (
  <View style={styles.price}>
    <CurrencyIcon amount={entry} size={14} />
    <Text numberOfLines={1} style={styles.priceText}>
      {fullFee(entry)}
    </Text>
  </View>
);

/**
 * Has no condition of its own: the seats show it only to a host who has been given onInvite.
 */
export const InviteButton = ({ onPress }: { onPress: () => void }) => (
  <Pressable hitSlop={6} onPress={onPress} style={styles.invite}>
    <Text numberOfLines={1} style={styles.inviteText}>
      INVITE
    </Text>
  </Pressable>
);

/**
 * The text also picks the colour: with 'BOT' in capitals, the badge is blue, otherwise green. A
 * changed or translated label for bots would turn it green.
 */
export const ReadyBadge = ({ text }: { text: string }) => (
  <Text numberOfLines={1} style={[styles.ready, text.includes('BOT') && styles.bot]}>
    {text}
  </Text>
);

/**
 * The kick button takes up 31 from the end edge, 7 of offset and 24 of width. Headings in the same
 * corner have to end before that.
 */
const styles = StyleSheet.create({
  crown: { position: 'absolute', top: '-26%', end: '-10%', transform: [{ rotate: '16deg' }] },
  kick: {
    position: 'absolute',
    top: 7,
    end: 7,
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: 'rgba(224, 38, 78, 0.9)',
  },
  kickSign: { fontSize: 11, lineHeight: 15, fontWeight: '900', color: hues.white },
  price: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 10,
    backgroundColor: 'rgba(0, 0, 0, 0.34)',
  },
  priceText: { fontSize: 11, lineHeight: 15, fontWeight: '800', color: GOLD },
  invite: {
    paddingHorizontal: 14,
    paddingVertical: 4,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: GOLD,
    backgroundColor: 'rgba(255, 200, 77, 0.18)',
  },
  inviteText: { fontFamily: fonts.displayBold, fontSize: 12, lineHeight: 17, color: GOLD },
  ready: {
    paddingHorizontal: 8,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: 'rgba(34, 197, 94, 0.26)',
    fontSize: 10,
    lineHeight: 17,
    fontWeight: '900',
    color: '#9DF5BA',
  },
  bot: { backgroundColor: 'rgba(96, 165, 250, 0.26)', color: '#BFDBFE' },
});
