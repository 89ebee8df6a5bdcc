/*
 * Runs one Ludo table from set-up to results inside a modal shell. Ludo creates a LudoTable, opens
 * it in an effect for the given user and match, and redraws from the view that the table
 * publishes. The match status picks the screen: lobby, play view or results, with the set-up form
 * when there is no match and nothing is loading. Buttons call the table's methods, and the view
 * carries the progress flags and the error text.
 */
import { memo, useEffect, useState, useSyncExternalStore } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { GameInfoModal, useAutoGameInfo } from '@/features/minigames/game-info-modal';
import { type CreateTableOptions, CreateTableSetup } from '@/features/table-games/create-table-setup';
import { GameHeader } from '@/features/table-games/game-header';
import { GameModalShell } from '@/features/table-games/game-modal-shell';
import { PranksLayer, usePlayerFrames, usePranks } from '@/features/table-games/player-cards';
import { TableBackdrop } from '@/features/table-games/table-backdrop';
import { payoutLines, TableGameLobby } from '@/features/table-games/table-game-lobby';
import { GameNotice, OtherTable } from '@/features/table-games/table-notices';
import { AppAlert } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import { failureText } from '@/lib/api/server-error';
import { formatNumber } from '@/lib/formatters';
import type { TableMatch } from '@/shared/wire/table-games';
import { useAuthStore } from '@/store/auth.store';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { useLudoAssetsReady } from './sound/use-ludo-assets-ready';
import { LudoTable } from './table/ludo-table';
import { LudoPlayView } from './table/play-view';
import { LudoResults } from './table/results-view';

interface LudoGameModalProps {
  visible: boolean;
  /** Empty outside of rooms. */
  roomId: string;
  roomMembers?: readonly { userId: string }[];
  walletCoins?: number;
  initialMatchId?: string | null;
  /** Joins the match if it is still waiting for players. */
  autoJoin?: boolean;
  /** The stakes to choose from, if they differ from those in rooms, and the initial one. */
  betOptions?: readonly number[];
  defaultBet?: number;
  onSendInviteToRoom?: (buyIn: number, matchId: string) => void;
  onClose: () => void;
}

/**
 * One element for the whole module, so each render passes the same prop and React can skip the
 * backdrop.
 */
const BACKDROP = <TableBackdrop gameType="ludo" />;

/** A Ludo table, in a voice room or on its own. */
export const LudoGameModal = memo(function LudoGameModal(props: LudoGameModalProps) {
  const { visible, onClose } = props;
  return (
    <GameModalShell gameName="Ludo" visible={visible} onRequestClose={onClose} backdrop={BACKDROP}>
      <Ludo {...props} />
    </GameModalShell>
  );
});

const ITEM_MODES = { both: 'both', power: 'power', magic: 'magic', none: 'none' } as const;

/**
 * The two switches combine into one value: magic without power gives 'magic', both give 'both',
 * and neither gives 'none'.
 */
function itemModeOf({ hasMagicItems, hasPowerItems }: CreateTableOptions) {
  if (hasMagicItems) return hasPowerItems ? ITEM_MODES.both : ITEM_MODES.magic;
  return hasPowerItems ? ITEM_MODES.power : ITEM_MODES.none;
}

function Ludo({
  visible,
  roomId,
  roomMembers = [],
  walletCoins,
  initialMatchId,
  autoJoin,
  betOptions,
  defaultBet,
  onSendInviteToRoom,
  onClose,
}: LudoGameModalProps) {
  const { t } = useTranslation('ludo');
  const userId = useAuthStore((s) => s.userId) ?? '';
  // The initializer runs on the first render only, so the component keeps one table until it
  // unmounts. Passing new LudoTable() directly would build another on each render.
  const [table] = useState(() => new LudoTable());
  // Both are handed over without their object, so they have to work unbound. getView must return
  // the same object until something changes, or React would render again and again.
  const view = useSyncExternalStore(table.subscribe, table.getView);
  const { match, isRolling, isLeaving, error } = view;
  // The arrow passes on what open returns, which React treats as the cleanup. A new user, match id
  // or autoJoin value runs that cleanup first and then opens again, so braces without a return
  // would lose it.
  useEffect(
    () => table.open({ userId, matchId: initialMatchId, autoJoin }),
    [table, userId, initialMatchId, autoJoin],
  );
  const isReady = useLudoAssetsReady(visible);
  const frames = usePlayerFrames('ludo', match?.players);
  const { infoVisible, openInfo, closeInfo } = useAutoGameInfo('ludo');
  // The root ref goes on the outer view. The rest is shared by the play view and the PranksLayer
  // below, so both work on the same state.
  const { root, ...pranks } = usePranks({
    matchId: match?._id,
    players: match?.players,
    myUserId: userId,
    roomId,
    onError: (failure) => table.showError(failureText(failure, 'Could not throw the emote')),
  });

  const players = new Set(listOf(match?.players).map((player) => String(player.userId)));
  // An empty spectator list counts as none, so the room's members are used instead. Seated players
  // are then taken out: five members with two of them playing leave three viewers.
  const watching = match?.spectators?.length ? match.spectators : roomMembers;
  const viewers = watching.filter((person) => !players.has(String(person.userId)));

  const payout = match && payoutLines(match as unknown as TableMatch);

  // Turns the form's choices into the table's request. An empty room id becomes undefined, and
  // each game mode other than 'quick' becomes 'classic'.
  const create = async (options: CreateTableOptions) => {
    const { buyIn, gameMode, payoutMode, maxPlayers, accessMode, isInviteOnly } = options;
    const created = await table.create({
      roomId: roomId || undefined,
      coinBuyIn: buyIn,
      gameMode: gameMode === 'quick' ? 'quick' : 'classic',
      itemMode: itemModeOf(options),
      payoutMode,
      maxPlayers,
      accessMode,
      isInviteOnly,
    });
    // No invitation goes out if create returns nothing, and an invite-only table isn't announced
    // to the room.
    if (created && !isInviteOnly) onSendInviteToRoom?.(buyIn, created._id);
  };
  // Someone without a seat just resets the table and closes the modal, without calling
  // table.leave. A player in a running match has to confirm first, since leaving forfeits it, and
  // the warning mentions the buy-in only if there is one.
  const leave = () => {
    if (!match || !players.has(userId)) {
      table.reset();
      onClose();
    } else if (match.status === 'in_progress')
      AppAlert.alert(
        'Forfeit Match?',
        `Are you sure you want to forfeit this Ludo match?${match.coinBuyIn ? ' You will lose your buy-in.' : ''}`,
        [
          { text: 'Cancel', style: 'cancel' },
          { text: 'Forfeit', style: 'destructive', onPress: () => void table.leave() },
        ],
      );
    else void table.leave();
  };

  // The status is checked before isLoading, so a match that is already shown stays up while
  // something loads. A status other than the three named ones falls through to the spinner or the
  // set-up form. Pranks, the error notice and the rules lie outside this choice, so they can
  // appear with each screen.
  return (
    <View ref={root} style={styles.fill}>
      {match?.status === 'in_progress' ? (
        <>
          <GameHeader
            title="LUDO LOBBY"
            matchId={match._id}
            detail={payout && `Stake ${formatNumber(match.coinBuyIn)} • ${payout.join('\n')}`}
            infoLabel="Ludo Rules"
            onInfo={openInfo}
            onLeave={leave}
            onClose={onClose}
          >
            {viewers.length > 0 && (
              <View accessible accessibilityLabel={`${viewers.length} watching`} style={styles.viewers}>
                <Icon name="eye" size={14} color="#D5CCEB" />
                <Text style={styles.count}>{viewers.length}</Text>
              </View>
            )}
          </GameHeader>
          <LudoPlayView
            match={match}
            myUserId={userId}
            frames={frames}
            isRolling={isRolling}
            isReady={isReady}
            pranks={pranks}
            onRoll={table.roll}
            onMove={table.move}
            onTakeControl={table.takeControl}
          />
        </>
      ) : match?.status === 'finished' ? (
        <LudoResults
          match={match}
          myUserId={userId}
          frames={frames}
          onNewTable={table.reset}
          onClose={onClose}
        />
      ) : match?.status === 'waiting' ? (
        <TableGameLobby
          gameType="ludo"
          match={match as unknown as TableMatch}
          meUserId={userId}
          isJoining={view.isJoining}
          isStarting={view.isStarting}
          isLeaving={isLeaving}
          onJoin={table.join}
          onStart={table.start}
          onLeave={table.leave}
          onKick={table.kick}
          onAddBot={table.addBot}
          onInvite={table.invite}
          onClose={onClose}
          onOpenOdds={openInfo}
          hasIdToShare={!roomId}
        />
      ) : view.isLoading ? (
        <View style={styles.loading}>
          <ActivityIndicator size="large" color={hues.gold[500]} />
        </View>
      ) : (
        <>
          <OtherTable
            table={view.activeElsewhere}
            isBusy={isLeaving}
            onGiveUp={table.leaveOther}
            onClose={onClose}
          />
          <CreateTableSetup
            title={t('createALudoTable')}
            gameType="ludo"
            playerOptions={SEATS}
            accent={RED}
            walletCoins={walletCoins}
            isInRoom={roomId !== ''}
            betOptions={betOptions}
            defaultBet={defaultBet}
            onClose={onClose}
            onInfo={openInfo}
            onCreate={create}
            onFind={roomId ? undefined : table.find}
          />
        </>
      )}
      <PranksLayer pranks={pranks} canThrow={match?.status === 'in_progress'} flightOnly />
      <GameNotice text={error} />
      {infoVisible && <GameInfoModal gameKey="ludo" visible onClose={closeInfo} />}
    </View>
  );
}

/**
 * This works below the component because Ludo reads it only when it renders, after the module has
 * run.
 */
const SEATS = [2, 3, 4];
const RED = ['#F04358', '#A80F3C'] as const;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  viewers: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    height: 28,
    paddingHorizontal: 9,
    borderRadius: 14,
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  count: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: hues.white },
});
