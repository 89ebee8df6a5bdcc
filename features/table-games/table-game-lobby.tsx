/*
 * Shows a table that is waiting for its match: prize and entry fee, spectators, seats, and a foot
 * with the main button. Each render works out from the match and the viewer's id whether the
 * viewer is the host, a seated guest or an outsider, and the seats and the foot follow from that.
 * The only state held here is whether the invitation dialog is open. Joining, starting and leaving
 * go to the parent's callbacks, and the lobby looks different only once new props arrive.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { listOf } from '@/lib/api/json';
import { prefetchGameAssets } from '@/lib/assets/prefetch';
import { formatNumber } from '@/lib/formatters';
import { copyText } from '@/lib/platform/copy-text';
import type { TableMatch, TablePlayer } from '@/shared/wire/table-games';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { DuelSeats } from './lobby/duel-seats';
import { LobbyInviteModal } from './lobby/lobby-invite-modal';
import {
  entryFeeOf,
  firstPrize,
  leastPlayers,
  modeLine,
  payoutLines,
  prizeLabel,
  waitingLine,
} from './lobby/lobby-rules';
import { SeatGrid } from './lobby/seat-grid';
import { InviteButton } from './lobby/seat-parts';
import { CrossButton } from './looks/cross-button';
import { DIM, GOLD, glass, SOFT_GOLD } from './looks/palette';
import { TableBackdrop } from './table-backdrop';

export { payoutLines } from './lobby/lobby-rules';

/**
 * Limits the faces, not the number next to them: with 10 spectators, the row has 7 avatars and the
 * count says 10.
 */
const SHOWN_SPECTATORS = 7;

type Spectator = Pick<TablePlayer, 'userId' | 'displayName' | 'avatarUrl' | 'avatarFrame'> & {
  isAnonymous?: boolean;
};

/**
 * The parent supplies both the data and the actions. Some controls depend on their callback:
 * without `onOpenOdds` there is no info button, and without `onAddBot` no button for bots.
 */
export interface TableGameLobbyProps {
  /**
   * Chooses the background, the heading, the rules and the layout of the seats. The invitation
   * dialog uses the match's own `gameType` first and this one only if that is missing.
   */
  gameType: string;
  match: TableMatch;
  /**
   * Compared with the ids of the host and the players after those were turned into strings. If it
   * matches no player, the viewer is treated as an outsider.
   */
  meUserId: string;
  /**
   * This flag and the next two each belong to one button: join, start and leave. The lobby never
   * sets or clears them, so the parent must reset them when a request fails too, or the button
   * stays busy.
   */
  isJoining?: boolean;
  isStarting?: boolean;
  isLeaving?: boolean;
  /** Players among them are not shown as spectators. */
  spectators?: readonly Spectator[];
  /**
   * Called by the button in the foot and also handed to the seats, so it gets no seat number from
   * the foot and must not depend on one.
   */
  onJoin: () => void;
  onStart: () => void;
  onLeave: () => void;
  /**
   * Handed to the seats for every viewer, together with `isHost`; the lobby itself doesn't check
   * who may remove a player.
   */
  onKick?: (userId: string) => void;
  /**
   * Offered only to the host, and only while a seat is free. It is given directly to `onPress`,
   * which is why it accepts an event.
   */
  onAddBot?: (event?: unknown) => void;
  /** Rejects if the invitation fails. */
  onInvite?: (userId: string) => Promise<unknown>;
  /** If missing, the close button leaves the table. */
  onClose?: () => void;
  onOpenOdds?: () => void;
  /** Shows four small seats per row, for games with many players. */
  compact?: boolean;
  /**
   * Goes into `leastPlayers` along with the game and the size of the table. The result decides
   * when the host can start.
   */
  minPlayers?: number;
  /** Shows the match's id, with which others can join. */
  hasIdToShare?: boolean;
  /** Not used: the server checks whether a user can pay. */
  walletCoins?: number;
}

/** Players wait here until the match starts. */
export function TableGameLobby({
  gameType,
  match,
  meUserId,
  isJoining = false,
  isStarting = false,
  isLeaving = false,
  spectators,
  onJoin,
  onStart,
  onLeave,
  onKick,
  onAddBot,
  onInvite,
  onClose = onLeave,
  onOpenOdds,
  compact = false,
  minPlayers,
  hasIdToShare = false,
}: TableGameLobbyProps) {
  const { t } = useTranslation('games');
  // The dialog also needs `onInvite`, so it disappears if the parent withdraws that callback, even
  // while this is still true.
  const [isInviting, setInviting] = useState(false);
  // Loads the game's assets while the players wait, and again if the game changes. React takes
  // what `prefetchGameAssets` returns as the cleanup of the effect, so it must return a function
  // or nothing.
  useEffect(() => prefetchGameAssets(gameType), [gameType]);

  const { players, maxPlayers } = match;
  // A fee of 0 is shown as "FREE", both in the panel at the top and on the join button.
  const entry = entryFeeOf(match);
  // `null` means that there is nothing to win: the panel says "Practice Mode" and the line with
  // the payouts is left out. The checks compare with `null`, so a prize of 0 would still be shown
  // as an amount.
  const prize = firstPrize(match);
  // Being the host doesn't imply having a seat. The foot checks the seat first, so a host without
  // one sees the join button instead of "START GAME".
  const isHost = String(match.hostUserId) === meUserId;
  // Holds strings because `has` compares strictly: a numeric 7 would not be found as "7". It
  // serves both the viewer's own seat and the filter for spectators.
  const seated = new Set(players.map(({ userId }) => String(userId)));
  // The foot uses this value as it is. The seats get a wider one that is also true for a closed
  // table, so don't swap the two: the foot would then show an outsider the text for waiting
  // guests.
  const isSeated = seated.has(meUserId);
  // Only invited users can join. Others can only watch.
  const isShut = !isSeated && !!match.isClosed;
  // With 4 players at a table for 4, the join button is disabled, and the host's button for bots
  // and the separate invite button of the compact layout disappear. `>=` keeps it that way should
  // the list ever be longer than the table.
  const isFull = players.length >= maxPlayers;
  const least = leastPlayers(gameType, maxPlayers, minPlayers);
  // If `least` is 3 and two players are seated, the host sees a disabled start button with a line
  // that explains the wait. The third player enables the button and removes the line.
  const canStart = isHost && players.length >= least;
  // An empty `spectators` prop counts as missing, so the match's own list is used instead. Players
  // are then removed: if `u_5`, `u_6` and `u_7` are watching and `u_5` sits down, two remain, and
  // nobody appears in both places.
  const watching = (spectators?.length ? spectators : listOf(match.spectators)).filter(
    ({ userId }) => !seated.has(String(userId)),
  );
  // Stays undefined without `onInvite`, so the seats and the compact layout can test this one
  // value to know whether inviting is possible.
  const openInvites = onInvite && (() => setInviting(true));
  // Users who may not join see no buttons for joining at the seats, like users who are already seated.
  const seats = { isHost, isSeated: isSeated || isShut, entry, onJoin, onKick, onInvite: openInvites };

  // For a user without a seat, the title of the main button is chosen in a fixed order: a closed
  // table comes before a full one, and only then the fee is named. A closed table with all seats
  // taken therefore says that it is for invited users, since a free seat would not help an
  // outsider. The heading shows the last four characters of the match's id, so `gallery-4f2a`
  // becomes `#4f2a`. Pool has its own layout for two players; other games share the grid.
  return (
    <View style={styles.lobby}>
      <TableBackdrop gameType={gameType} />
      <View style={styles.bar}>
        <Text accessibilityRole="header" numberOfLines={2} style={styles.heading}>
          {`${gameType.toUpperCase()} WAITING ROOM #${match._id.slice(-4)}`}
        </Text>
        {onOpenOdds && (
          <InfoIconButton variant="subtle" accessibilityLabel="Game Info" onPress={onOpenOdds} />
        )}
        <Pressable
          accessibilityState={{ disabled: isLeaving, busy: isLeaving }}
          disabled={isLeaving}
          hitSlop={6}
          onPress={onLeave}
          style={styles.leave}
        >
          <Text numberOfLines={1} style={styles.leaveText}>
            {t('lobby.leave')}
          </Text>
        </Pressable>
        <CrossButton onPress={onClose} />
      </View>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.body}>
        <LinearGradient
          colors={['rgba(122, 76, 14, 0.86)', 'rgba(44, 18, 60, 0.86)']}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={styles.prizes}
        >
          <View style={styles.prize}>
            <Text style={styles.cup}>🏆</Text>
            <View style={styles.grow}>
              <Text numberOfLines={1} style={styles.prizeLabel}>
                {prizeLabel(match)}
              </Text>
              <Text numberOfLines={1} adjustsFontSizeToFit style={styles.prizeValue}>
                {prize === null ? 'Practice Mode' : `${formatNumber(prize)} Gold`}
              </Text>
            </View>
          </View>
          <View style={styles.line} />
          <View style={styles.prize}>
            <CurrencyIcon amount={entry} size={26} />
            <View style={styles.grow}>
              <Text numberOfLines={1} style={styles.prizeLabel}>
                ENTRY COINS
              </Text>
              <Text numberOfLines={1} adjustsFontSizeToFit style={styles.prizeValue}>
                {entry === 0 ? 'FREE' : `${formatNumber(entry)} Gold`}
              </Text>
            </View>
          </View>
        </LinearGradient>
        <View>
          <Text numberOfLines={1} style={styles.rules}>
            {modeLine(gameType, match)}
          </Text>
          {prize !== null && (
            <Text numberOfLines={1} adjustsFontSizeToFit style={styles.rules}>
              {payoutLines(match)?.join(' • ')}
            </Text>
          )}
        </View>
        {hasIdToShare && (
          <Pressable
            onPress={() => void copyText(match._id, 'Match ID copied')}
            style={[glass.panel, styles.id]}
          >
            <Text numberOfLines={1} adjustsFontSizeToFit style={styles.idText}>
              {`${t('lobby.matchId')}: ${match._id}`}
            </Text>
            <Icon name="copy-outline" size={16} color={GOLD} />
          </Pressable>
        )}
        {watching.length > 0 && <Spectators people={watching} />}
        {gameType === 'pool' ? (
          <DuelSeats match={match} {...seats} />
        ) : (
          <SeatGrid match={match} meUserId={meUserId} compact={compact} {...seats} />
        )}
        {compact && isHost && isSeated && openInvites && !isFull && (
          <View style={styles.centre}>
            <InviteButton onPress={openInvites} />
          </View>
        )}
        {compact && !isSeated && !isShut && !isFull && (
          <Text numberOfLines={1} style={styles.hint}>
            TAP A SEAT OR JOIN BELOW
          </Text>
        )}
        {isHost && onAddBot && !isFull && (
          <Pressable onPress={onAddBot} style={styles.bot}>
            <Icon name="hardware-chip-outline" size={18} color="#BFDBFE" />
            <Text numberOfLines={1} style={styles.botText}>
              ADD BOT
            </Text>
          </Pressable>
        )}
      </ScrollView>
      <View style={styles.foot}>
        {!isSeated ? (
          <ZefaGoldButton
            size="lg"
            title={
              isShut
                ? t('lobby.invitedOnly')
                : isFull
                  ? t('lobby.tableFull')
                  : `JOIN TABLE (${entry === 0 ? 'FREE' : `${formatNumber(entry)} GOLD`})`
            }
            disabled={isFull || isShut}
            loading={isJoining}
            onPress={onJoin}
          />
        ) : isHost ? (
          <>
            <ZefaGoldButton
              size="lg"
              icon="play"
              title="START GAME"
              disabled={!canStart}
              loading={isStarting}
              onPress={onStart}
            />
            {!canStart && (
              <Text numberOfLines={2} style={styles.hint}>
                {waitingLine(gameType, least, match)}
              </Text>
            )}
          </>
        ) : (
          <View style={styles.waiting}>
            <ActivityIndicator size="small" color={GOLD} />
            <Text numberOfLines={2} style={[glass.label, styles.waitingText]}>
              {t('lobby.waitingForHost')}
            </Text>
          </View>
        )}
      </View>
      {isInviting && onInvite && (
        <LobbyInviteModal
          gameType={match.gameType ?? gameType}
          matchId={match._id}
          isInRoom={match.roomId !== null}
          onInvite={onInvite}
          onClose={() => setInviting(false)}
        />
      )}
    </View>
  );
}

/**
 * The first face keeps its place and each later one moves 8 points over the one before. At a size
 * of 26, seven faces need 26 + 6 × 18 = 134 points instead of 182.
 */
const Spectators = ({ people }: { people: readonly Spectator[] }) => (
  <View style={styles.spectators}>
    <Text style={styles.prizeLabel}>SPECTATORS</Text>
    <Text style={styles.prizeLabel}>{`👁 ${people.length}`}</Text>
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.faces}>
      {people.slice(0, SHOWN_SPECTATORS).map((person, i) => (
        <View key={String(person.userId)} style={i > 0 && styles.overlap}>
          <Avatar
            uri={person.avatarUrl}
            label={person.displayName || 'Spectator'}
            isAnonymous={person.isAnonymous}
            size={26}
            userId={String(person.userId)}
            animated={false}
          />
        </View>
      ))}
    </ScrollView>
  </View>
);

/**
 * Can stand below the components that use it because they read it only when they render, after the
 * module has run. In `waiting`, the shared panel style is spread first so that the values after it
 * win. `overlap` uses `marginStart`, which follows the reading direction, so the faces also
 * overlap correctly from right to left.
 */
const styles = StyleSheet.create({
  lobby: { flex: 1 },
  grow: { flex: 1, minWidth: 0 },
  centre: { alignItems: 'center' },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 14, paddingVertical: 10 },
  heading: {
    flex: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 16,
    lineHeight: 21,
    color: hues.white,
    textShadowColor: 'rgba(0, 0, 0, 0.6)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 6,
  },
  leave: {
    height: 32,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 140, 160, 0.7)',
    backgroundColor: 'rgba(190, 24, 60, 0.5)',
  },
  leaveText: { fontFamily: fonts.displayBold, fontSize: 12, lineHeight: 17, color: hues.white },
  body: { paddingHorizontal: 14, paddingTop: 4, paddingBottom: 14, gap: 12 },
  prizes: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 214, 107, 0.55)',
    boxShadow: '0px 6px 18px rgba(0, 0, 0, 0.4)',
  },
  prize: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  cup: { fontSize: 24, lineHeight: 32 },
  line: { width: 1, alignSelf: 'stretch', backgroundColor: 'rgba(255, 231, 176, 0.3)' },
  prizeLabel: { fontSize: 10, lineHeight: 14, fontWeight: '800', letterSpacing: 0.5, color: SOFT_GOLD },
  prizeValue: { fontFamily: fonts.displayExtraBold, fontSize: 16, lineHeight: 22, color: hues.white },
  rules: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: DIM, textAlign: 'center' },
  id: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 40,
    paddingHorizontal: 12,
  },
  idText: { flexShrink: 1, fontSize: 12, lineHeight: 17, fontWeight: '700', color: GOLD },
  spectators: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  faces: { paddingVertical: 3, paddingHorizontal: 3 },
  overlap: { marginStart: -8 },
  hint: {
    fontFamily: fonts.displayBold,
    fontSize: 12,
    lineHeight: 17,
    letterSpacing: 0.4,
    color: DIM,
    textAlign: 'center',
  },
  bot: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 44,
    borderRadius: 14,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: 'rgba(147, 197, 253, 0.7)',
    backgroundColor: 'rgba(37, 99, 235, 0.2)',
  },
  botText: { fontFamily: fonts.displayBold, fontSize: 14, lineHeight: 20, color: '#DBEAFE' },
  foot: { paddingHorizontal: 14, paddingTop: 8, paddingBottom: 10, gap: 6 },
  waiting: {
    ...glass.panel,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    minHeight: 50,
    paddingHorizontal: 16,
  },
  waitingText: { flexShrink: 1 },
});
