/*
 * Connects the match session to the screens of the game. The outer component supplies the shell,
 * and the inner one reads the session through useTeenPattiMatch and turns it into plain props.
 * Without an active or finished match it shows the entrance; otherwise the table, with controls
 * for seated users; and once there is a winner to show, the result dialog takes the table's place.
 * Moves run from the controls into the match hook and come back as new session state.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { GameInfoModal, useAutoGameInfo } from '@/features/minigames/game-info-modal';
import { GameHeader } from '@/features/table-games/game-header';
import { GameModalShell } from '@/features/table-games/game-modal-shell';
import { TableBackdrop } from '@/features/table-games/table-backdrop';
import { TableEntrance } from '@/features/table-games/table-entrance';
import { GameNotice } from '@/features/table-games/table-notices';
import { potOf } from '@/shared/table-payouts';
import { useAuthStore } from '@/store/auth.store';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { TeenPattiControls } from './controls/teen-patti-controls';
import { seatsOf } from './match/seats';
import { useTeenPattiMatch } from './match/use-teen-patti-match';
import { TeenPattiResultModal } from './table/teen-patti-result-modal';
import { TeenPattiTable } from './table/teen-patti-table';

const SEATS = [2, 4, 6];
const ACCENT = [hues.yellow[500], '#ca8a04'] as const;
/**
 * Offered as the default bet when a table is created.
 */
const USUAL_BET = 1_000;
/**
 * The last resort for the stake, when neither the game state nor the match has one.
 */
const USUAL_STAKE = 100;

interface TeenPattiGameModalProps {
  visible: boolean;
  roomId: string;
  walletCoins?: number;
  initialMatchId?: string | null;
  /** Joins the match if it is still waiting for players. */
  autoJoin?: boolean;
  /** Not used. All games of a room get the same props. */
  roomMembers?: readonly unknown[];
  onClose: () => void;
}

/**
 * Created once, so the shell gets the same element on each render.
 */
const BACKDROP = <TableBackdrop gameType="teen-patti" />;

/** The Teen Patti table, in a voice room or on a screen of its own. */
export const TeenPattiGameModal = memo(function TeenPattiGameModal(props: TeenPattiGameModalProps) {
  // The memo compares props by identity, so it helps just as long as callers keep onClose stable,
  // as the screen does with its module-level function.
  const { visible, roomId, onClose } = props;
  return (
    <GameModalShell
      gameName="Teen Patti"
      visible={visible}
      onRequestClose={onClose}
      backdrop={BACKDROP}
      backgroundColor="#0b0f19"
      roomId={roomId}
    >
      <TeenPatti {...props} />
    </GameModalShell>
  );
});

function TeenPatti(props: TeenPattiGameModalProps) {
  const { walletCoins, onClose } = props;
  const userId = useAuthStore((s) => s.userId) ?? '';
  // Gets all props, so the match id, autoJoin and visibility reach the hook without being named
  // here.
  const game = useTeenPattiMatch({ ...props, userId });
  const { session, isRoundOver, isResultShown } = game;
  const { match, players, result, error } = session;
  const { infoVisible, openInfo, closeInfo } = useAutoGameInfo('teen-patti');

  // The empty object lets the reads below yield undefined before the first state arrives, which
  // leads each of them to its fallback.
  const state = session.gameState ?? {};
  // Takes the raw game state rather than the empty object above, so that it can tell a missing
  // state and build the seats from the match and its players.
  const seats = seatsOf(session.gameState, match, players);
  // Spectators have no cards and no actions.
  const isSeated = seats.some((seat) => seat.userId === userId);
  // Before a state arrives, the pot is estimated from the buy-ins: 500 with three players gives
  // 1500. An empty player list counts as one player, and without a match the pot is 0.
  const pot = state.pot ?? (match ? (match.buyIn ?? 0) * (match.players.length || 1) : 0);
  const currentStake = state.currentStake ?? match?.buyIn ?? USUAL_STAKE;
  // Just the first winner is presented in the dialog, and the result takes precedence over the
  // game state.
  const winnerId = result?.winnerUserIds[0] ?? state.winnerUserIds?.[0];
  // Undefined if the winner has no seat in the list; the dialog then shows 'Player' without avatar
  // or cards.
  const winner = seats.find((seat) => seat.userId === winnerId);
  const turnExpiresAt = session.turnExpiresAt ?? state.turnExpiresAt;
  // Needs a winner as well as the hook's permission. When it turns true the table is unmounted and
  // loses its local state, so a later table decides afresh whether to animate the deal.
  const hasResult = isResultShown && winnerId !== undefined;

  // The amount in the dialog is the payout from the result; if that is missing or 0, it is
  // computed from the pot with potOf.
  return (
    <View style={styles.fill}>
      {match && (game.isActive || isRoundOver) ? (
        // If nobody has won, the table stays open, as it contains the close button.
        !hasResult && (
          <>
            <GameHeader
              title="TEEN PATTI"
              titleColor={hues.yellow[400]}
              matchId={match._id}
              numberColor={hues.white}
              infoLabel="Game Info"
              onInfo={openInfo}
              onClose={onClose}
            />
            <TeenPattiTable
              players={seats}
              currentTurnUserId={state.currentTurnUserId}
              pot={pot}
              currentStake={currentStake}
              myUserId={userId}
              myCards={state.myCards}
              myHandName={state.myHandName}
              turnExpiresAt={turnExpiresAt}
              dealerUserId={match.hostUserId}
              isRoundOver={isRoundOver}
              winnerUserIds={state.winnerUserIds ?? result?.winnerUserIds}
              winningHandName={state.winningHandName}
              sideshowPending={state.sideshowPending}
              roundCount={state.roundCount}
              lastAction={state.lastAction}
            />
            {isSeated ? (
              <View style={isRoundOver && styles.over}>
                <TeenPattiControls
                  canSeeCards={!!state.canSeeCards}
                  canChaal={!!state.canChaal}
                  canPack={!!state.canPack}
                  canSideshow={!!state.canSideshow}
                  canShow={!!state.canShow}
                  currentStake={currentStake}
                  isSeen={!!seats.find((seat) => seat.userId === userId)?.seen}
                  isMyTurn={state.currentTurnUserId === userId}
                  turnExpiresAt={turnExpiresAt}
                  roundCount={state.roundCount}
                  sideshowPending={state.sideshowPending}
                  myUserId={userId}
                  isPending={game.isPending}
                  onSeeCards={game.seeCards}
                  onChaal={game.chaal}
                  onPack={game.pack}
                  onSideshow={game.sideshow}
                  onResolveSideshow={game.resolveSideshow}
                  onShow={game.show}
                />
              </View>
            ) : (
              <Text style={styles.watching}>👀 You are watching this table.</Text>
            )}
          </>
        )
      ) : (
        <TableEntrance
          session={session}
          spinnerColor={hues.gold[500]}
          gameType="teen-patti"
          meUserId={userId}
          title="CREATE TEEN PATTI TABLE"
          playerOptions={SEATS}
          accent={ACCENT}
          walletCoins={walletCoins}
          isInRoom={props.roomId !== ''}
          defaultBet={USUAL_BET}
          onInfo={openInfo}
          onClose={onClose}
        />
      )}
      <GameNotice text={error} />
      <TeenPattiResultModal
        visible={hasResult}
        winnerName={winner?.displayName ?? 'Player'}
        winnerAvatar={winner?.avatarUrl}
        winningHandName={state.winningHandName}
        winnerCards={winner?.cards}
        potWon={result?.payoutCoins || potOf(pot)}
        isMeWinner={winnerId === userId}
        onPlayAgain={session.reset}
        onLeave={onClose}
      />
      <GameInfoModal gameKey="teen-patti" visible={infoVisible} onClose={closeInfo} />
    </View>
  );
}

/**
 * After the round the controls turn invisible and untouchable but keep their space. Removing them
 * would let the table, which fills the remaining height, change its size.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  watching: { paddingVertical: 18, fontSize: 14, lineHeight: 20, color: '#E7DCC0', textAlign: 'center' },
  over: { opacity: 0, pointerEvents: 'none' },
});
