/*
 * Opens the spy game for a room and picks the screen to show. Two sources drive it: the table
 * session knows the match, its seats and its status, while the spy session supplies the state of
 * the running game once the match has left waiting. Both meet in the inner component, which builds
 * one player list from them and chooses between result, play, lobby, spinner and the form for a
 * new table. During play, the phase in the game state decides which controls appear, and only the
 * selected suspect and the open role card are kept locally.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, ScrollView, StyleSheet } from 'react-native';
import { GameInfoModal, useAutoGameInfo } from '@/features/minigames/game-info-modal';
import { type CreateTableOptions, CreateTableSetup } from '@/features/table-games/create-table-setup';
import { GameHeader } from '@/features/table-games/game-header';
import { GameModalShell } from '@/features/table-games/game-modal-shell';
import { TableBackdrop } from '@/features/table-games/table-backdrop';
import { TableGameLobby } from '@/features/table-games/table-game-lobby';
import { OtherTable, useCancelledNotice, useMatchDialog } from '@/features/table-games/table-notices';
import { useTableMatchSession } from '@/features/table-games/use-table-match-session';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import { prefetchGameAssets } from '@/lib/assets/prefetch';
import { KeyboardAvoidingView } from '@/lib/platform/keyboard';
import type { UserIdentity } from '@/shared/wire/identity';
import type { SpyPlayer, SpyState } from '@/shared/wire/party-games';
import type { TableMatch } from '@/shared/wire/table-games';
import { useAuthStore } from '@/store/auth.store';
import { hues } from '@/ui/theme';
import { useSpyMatchSession } from './session/use-spy-match-session';
import { SpyDescribeBar } from './views/spy-describe-bar';
import { SpyGuessModal } from './views/spy-guess-modal';
import { SpyResultScreen } from './views/spy-result-screen';
import { SpyRoleRevealModal } from './views/spy-role-reveal-modal';
import { SpyTableView } from './views/spy-table-view';
import { SpyVoteOverlay } from './views/spy-vote-overlay';

/**
 * Ties the parts together: the table session, the asset prefetch, the rules, the backdrop, the
 * lobby and the form for a new table take this same key.
 */
const GAME = 'who-is-the-spy';
/**
 * The smallest choice matches the minimum of 4 players that the lobby is given.
 */
const SEATS = [4, 5, 6, 7, 8];
const AMBER = [hues.amber[500], hues.amber[600]] as const;
/**
 * Gives the timer the length of a full ring, while the time left comes from the deadline in the
 * state. A phase without an entry falls back to the constant below, so guess counts as 15 seconds.
 */
const PHASE_MS: Record<string, number> = { reveal: 5_000, describe: 30_000, vote: 20_000 };
/** The duration of other phases, and of a repeated vote. */
const OTHER_PHASE_MS = 15_000;

/**
 * Only visibility, the room and the close callback are required.
 */
interface SpyGameModalProps {
  visible: boolean;
  roomId: string;
  /**
   * Needed only by the form for a new table.
   */
  walletCoins?: number;
  /**
   * A null is turned into undefined before it reaches the table session.
   */
  initialMatchId?: string | null;
  autoJoin?: boolean;
  /**
   * Offered to the lobby as spectators; the list of players never comes from here.
   */
  roomMembers?: readonly UserIdentity[];
  /**
   * Closes the modal without calling the table's leave, so it is a different action from the Leave
   * button in the header.
   */
  onClose: () => void;
}

/** The game Who Is the Spy in a voice room. */
export function SpyGameModal(props: SpyGameModalProps) {
  const { visible, onClose } = props;
  // Hiding unmounts the inner component, so its sessions and local state start afresh at the next
  // opening.
  if (!visible) return null;
  return (
    <GameModalShell gameName="Who Is the Spy" visible onRequestClose={onClose} backgroundColor="#090d16">
      <Spy {...props} />
    </GameModalShell>
  );
}

/**
 * Expects to be mounted only while the modal is visible, which the wrapper above takes care of.
 */
function Spy({
  visible,
  roomId,
  walletCoins,
  initialMatchId,
  autoJoin,
  roomMembers,
  onClose,
}: SpyGameModalProps) {
  const { t } = useTranslation('games');
  const userId = useAuthStore((s) => s.userId) ?? '';
  const table = useTableMatchSession({
    gameType: GAME,
    visible,
    roomId,
    initialMatchId: initialMatchId ?? undefined,
    autoJoin,
  });
  const { match, error, resolving, reset } = table;
  // Before the game starts, the server has no state of it.
  const hasStarted = !!match && match.status !== 'waiting' && match.status !== 'cancelled';
  const game = useSpyMatchSession(hasStarted ? match._id : null, userId);
  const { state, refresh } = game;
  // The match can be active before its first game state is here. Until then the phase reads as
  // waiting, and the play screen is already shown with the players of the match.
  const phase = state?.status ?? 'waiting';
  const { infoVisible, openInfo, closeInfo } = useAutoGameInfo(GAME);

  useEffect(() => prefetchGameAssets(GAME), []);
  // Runs when the error changes, so a rerender with the same error raises no second alert.
  useEffect(() => {
    if (error) AppAlert.alert('Who Is the Spy', error);
  }, [error]);
  // This is the end according to the match. The phase is the end according to the game state, and
  // the two can disagree for a while.
  const isOver = match?.status === 'finished';
  useEffect(() => {
    // The event that ends the game was missed.
    if (isOver && phase !== 'finished') void refresh();
  }, [isOver, phase, refresh]);
  useCancelledNotice(table);

  const create = ({ buyIn, maxPlayers, payoutMode, gameMode, isInviteOnly }: CreateTableOptions) =>
    table.create({ buyIn, maxPlayers, payoutMode, gameMode, isInviteOnly });
  // The header stays above the result, but a question from before the end must not.
  const ask = useMatchDialog(phase !== 'finished');
  // Nothing happens until the player confirms. The header hands this function to ask instead of
  // calling it directly.
  const leave = () =>
    AppAlert.alert(
      'Leave Match?',
      'If you leave during an active match, your buy-in will be forfeited unless fewer than 3 players remain.',
      [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Leave', style: 'destructive', onPress: () => void table.leave() },
      ],
    );

  const players = playersOf(state, match, userId);
  // Reads the table's players because they record who has quit, which the merged list does not.
  // Someone who quit or only watches gets no Leave button.
  const isSeated = table.players.some((player) => !player.hasQuit && String(player.userId) === userId);
  // The order of the cases matters. A finished game state comes first, so the result shows even
  // while the match still reads as active, except during a leave. A match that is neither active
  // nor waiting, such as a finished one whose final state is still being fetched, gets the
  // spinner. The form for a new table appears only with no match and nothing resolving.
  return (
    <KeyboardAvoidingView style={styles.fill}>
      <TableBackdrop gameType={GAME} />
      <LinearGradient
        colors={['rgba(9, 13, 22, 0.82)', 'rgba(15, 23, 42, 0.7)', 'rgba(30, 27, 75, 0.8)']}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={StyleSheet.absoluteFill}
      />
      {match?.status === 'active' && (
        <GameHeader
          title="WHO IS THE SPY"
          matchId={match._id}
          detail={phase.toUpperCase()}
          infoLabel="Rules"
          onInfo={openInfo}
          onLeave={isSeated ? () => ask(leave) : undefined}
          onClose={onClose}
        />
      )}
      {phase === 'finished' && table.busy !== 'leave' ? (
        <SpyResultScreen
          winnerSide={state?.winnerSide}
          winReason={state?.winReason}
          players={players}
          currentUserId={userId}
          isHost={String(match?.hostUserId) === userId}
          onPlayAgain={reset}
          onLeave={onClose}
        />
      ) : match?.status === 'active' ? (
        <Play match={match} game={game} players={players} userId={userId} />
      ) : match?.status === 'waiting' ? (
        <TableGameLobby
          compact
          gameType={GAME}
          minPlayers={4}
          match={{ ...match, players: table.players }}
          meUserId={userId}
          spectators={roomMembers}
          {...table.lobby}
          // This game has no robots.
          onAddBot={undefined}
          onClose={onClose}
          onOpenOdds={openInfo}
        />
      ) : resolving || match ? (
        <ActivityIndicator size="large" color={hues.amber[400]} style={styles.fill} />
      ) : (
        <>
          <OtherTable
            table={table.activeElsewhere}
            isBusy={table.busy !== null}
            onGiveUp={table.forfeit}
            onClose={onClose}
          />
          <CreateTableSetup
            title={t('spy.createTitle')}
            gameType={GAME}
            playerOptions={SEATS}
            accent={AMBER}
            walletCoins={walletCoins}
            onClose={onClose}
            onInfo={openInfo}
            onCreate={create}
          />
        </>
      )}
      <GameInfoModal gameKey={GAME} visible={infoVisible} onClose={closeInfo} />
    </KeyboardAvoidingView>
  );
}

/** Until the first state has arrived, these are the players who joined the match. */
function playersOf(state: SpyState | null, match: TableMatch | null, userId: string): SpyPlayer[] {
  // The user's own role and word come from separate fields of the state, so they are merged into
  // that one entry. An empty list counts as no state and takes the path below.
  if (state?.players?.length)
    return state.players.map((player) =>
      player.userId === userId ? { ...player, role: state.myRole, word: state.myWord } : player,
    );
  // The position in the list serves as the seat, counted from 0, so a third player without any
  // name becomes "Player 3". An empty name is skipped just like a missing one.
  return listOf(match?.players).map((player, seatIndex) => ({
    userId: String(player.userId),
    displayName: player.displayName || player.username || `Player ${seatIndex + 1}`,
    avatarUrl: player.avatarUrl,
    seatIndex,
    isEliminated: false,
    isConnected: true,
    payoutCoins: 0,
  }));
}

interface PlayProps {
  match: TableMatch;
  game: ReturnType<typeof useSpyMatchSession>;
  /**
   * Already merged by playersOf, so the user's own entry carries the role and word once the state
   * is there.
   */
  players: readonly SpyPlayer[];
  userId: string;
}

/**
 * Mounted only while the match is active and the game is not finished; the selection and the open
 * role card are lost when that ends.
 */
function Play({ match, game, players, userId }: PlayProps) {
  const { state, myVote, describe, vote, guess } = game;
  const turnEnd = useOneAtATime();
  const phase = state?.status ?? 'waiting';
  const isRevote = !!state?.isRevote;
  // Identifies the vote, so that each one starts without a selected player.
  const ballot = `${phase}:${state?.round}:${isRevote}`;
  // Stores the ballot together with the choice, so an old choice expires without an effect to
  // clear it. A player picked in "vote:2:false" no longer counts once the ballot becomes
  // "vote:2:true" for the repeated vote.
  const [suspicion, setSuspicion] = useState<{ ballot: string; userId: string } | null>(null);
  const suspect = suspicion?.ballot === ballot ? suspicion.userId : null;
  const myRole = state?.myRole;
  const [isRevealed, setRevealed] = useState(false);
  // Waits for both the phase and the role, whichever arrives last. Later updates with the same
  // values do not run it again, so a dismissed card stays closed until the player asks for it at
  // the table.
  useEffect(() => {
    if (phase === 'reveal' && myRole) setRevealed(true);
  }, [phase, myRole]);

  // Gives undefined for a missing or unknown id, and the places that use it supply their own text.
  const nameOf = (id?: string | null) => players.find((player) => player.userId === id)?.displayName;
  const isOut = players.some((player) => player.userId === userId && player.isEliminated);
  // Eliminated players and people outside the list both count as onlookers: they can't select
  // anyone.
  const isPlaying = players.some((player) => player.userId === userId) && !isOut;
  return (
    <>
      <ScrollView contentContainerStyle={styles.play} keyboardShouldPersistTaps="handled">
        <SpyTableView
          players={players}
          currentUserId={userId}
          activeSpeakerUserId={state?.activeSpeakerUserId}
          phase={phase}
          round={state?.round ?? 1}
          entryFee={match.buyIn ?? 0}
          deadlineAt={state?.deadlineAt}
          durationMs={phase === 'vote' && isRevote ? OTHER_PHASE_MS : (PHASE_MS[phase] ?? OTHER_PHASE_MS)}
          votedUserIds={state?.votedUserIds}
          selectedVoteTargetId={phase === 'vote' ? suspect : null}
          onSelectVoteTarget={
            isPlaying && !myVote ? (target) => setSuspicion({ ballot, userId: target }) : undefined
          }
          isRevote={isRevote}
          revoteCandidateIds={state?.revoteCandidateIds}
          onShowRole={myRole && (() => setRevealed(true))}
        />
        {phase === 'describe' && (
          <SpyDescribeBar
            isMyTurn={state?.activeSpeakerUserId === userId}
            activeSpeakerName={nameOf(state?.activeSpeakerUserId)}
            onFinishDescribe={(clue) => void turnEnd.run(() => describe(clue))}
          />
        )}
        {phase === 'vote' && (
          <SpyVoteOverlay
            isRevote={isRevote}
            selectedTargetName={nameOf(suspect)}
            hasVoted={!!myVote}
            isLookingOn={!isPlaying}
            votes={state?.votedUserIds?.length}
            onConfirmVote={() => {
              // The suspect is already null if the choice belongs to an earlier ballot, so a stale
              // choice is never sent.
              if (!suspect) return;
              void vote(suspect);
              // Clears the choice without waiting for the vote to go through. As long as no vote
              // of the user is recorded, a player can be selected again.
              setSuspicion(null);
            }}
          />
        )}
      </ScrollView>
      <SpyRoleRevealModal
        visible={isRevealed}
        role={myRole}
        word={state?.myWord}
        onDismiss={() => setRevealed(false)}
      />
      <SpyGuessModal
        visible={phase === 'guess'}
        isMeEliminatedSpy={state?.lastEliminatedUserId === userId && myRole === 'spy'}
        spyDisplayName={nameOf(state?.lastEliminatedUserId) ?? 'Player'}
        deadlineAt={state?.deadlineAt}
        onSubmitGuess={guess}
      />
    </>
  );
}

/**
 * The growing content centres a short table on the screen and still lets a tall one scroll.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  play: { flexGrow: 1, justifyContent: 'center', gap: 8, paddingVertical: 10 },
});
