import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { GameErrorBoundary } from '@/features/minigames/game-error-boundary';
import { GameModalShell } from '@/features/table-games/game-modal-shell';
import { TableBackdrop } from '@/features/table-games/table-backdrop';
import { TableGameLobby } from '@/features/table-games/table-game-lobby';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { invalidateWallet } from '@/hooks/use-wallet';
import { AppAlert } from '@/lib/alert';
import { GestureRoot } from '@/lib/platform/gesture-root';
import type { DrawMatchState } from '@/shared/wire/drawing';
import type { TableMatch } from '@/shared/wire/table-games';
import { joinDrawMatchApi, leaveDrawMatchApi, startDrawMatchApi } from './drawing-api';
import { DrawingPlayView } from './match/play-view';
import { useDrawingSounds } from './match/use-drawing-sounds';
import { DrawingPodiumModal } from './result/podium';
import { useDrawingGame } from './session/use-drawing-game';
import { showFailure } from './show-failure';

const styles = StyleSheet.create({
  fill: { flex: 1 },
  shade: { position: 'absolute', inset: 0, backgroundColor: 'rgba(12, 4, 28, 0.32)' },
});

const BACKDROP = (
  <>
    <TableBackdrop gameType="guess-my-drawing" />
    <View style={styles.shade} />
  </>
);

interface DrawingGameModalProps {
  visible: boolean;
  matchId: string;
  currentUserId: string;
  onClose: () => void;
}

/** A match of Guess My Drawing, from its lobby to its podium. */
export function DrawingGameModal(props: DrawingGameModalProps) {
  return props.visible ? <Match key={props.matchId} {...props} /> : null;
}

const lobbyOf = ({ matchId, hostUserId, config, players = [] }: DrawMatchState): TableMatch => ({
  _id: matchId,
  gameType: 'guess-my-drawing',
  status: 'waiting',
  hostUserId: String(hostUserId ?? ''),
  buyIn: config?.entryFee ?? 0,
  coinBuyIn: config?.entryFee ?? 0,
  gameMode: 'standard',
  maxPlayers: config?.maxPlayers ?? 8,
  players: players.map(({ userId, displayName, avatarUrl }) => ({
    userId,
    displayName,
    avatarUrl,
    isReady: true,
  })),
});

function Match({ matchId, currentUserId, onClose }: DrawingGameModalProps) {
  const game = useDrawingGame(matchId);
  const { matchState, isHost } = game;
  const status = matchState?.status ?? 'waiting';
  useDrawingSounds(status, game.guessFeed.at(-1));
  const joining = useOneAtATime();
  const leaving = useOneAtATime();
  const wasCancelled = useRef(false);
  // What was paid and won here shows outside.
  useEffect(() => () => invalidateWallet(), []);

  useEffect(() => {
    if (status !== 'cancelled' || wasCancelled.current) return;
    wasCancelled.current = true;
    AppAlert.alert(
      'Match closed',
      'This Guess My Drawing match was cancelled. Start a new one or join another lobby.',
    );
    onClose();
  }, [status, onClose]);

  const join = () =>
    joining.run(() => joinDrawMatchApi(matchId).catch(showFailure('Could not join', 'Please try again.')));
  const start = () => startDrawMatchApi(matchId).catch(showFailure('Cannot Start', 'Failed to start match'));
  const leave = () =>
    leaving.run(() =>
      leaveDrawMatchApi(matchId)
        .catch(() => {})
        .then(onClose),
    );

  const players = matchState?.players ?? [];
  return (
    <GameModalShell
      visible
      onRequestClose={leave}
      chatDock={false}
      backgroundColor="#140a1d"
      backdrop={status === 'waiting' ? undefined : BACKDROP}
    >
      <GameErrorBoundary gameName="Guess My Drawing" onDismiss={onClose}>
        <GestureRoot style={styles.fill}>
          {status === 'waiting' ? (
            <TableGameLobby
              compact
              gameType="guess-my-drawing"
              minPlayers={2}
              match={lobbyOf(matchState ?? { matchId, status })}
              meUserId={currentUserId}
              isJoining={joining.busy}
              onJoin={join}
              onStart={start}
              onLeave={leave}
              onClose={leave}
            />
          ) : (
            matchState && (
              <DrawingPlayView game={game} state={matchState} currentUserId={currentUserId} onLeave={leave} />
            )
          )}
          <DrawingPodiumModal
            visible={status === 'finished'}
            scores={players.map(({ userId, displayName = '', score = 0, avatarUrl, avatarFrame }) => ({
              userId,
              userName: displayName,
              score,
              avatarUrl,
              avatarFrame,
            }))}
            payouts={Object.fromEntries(players.map(({ userId, payoutCoins = 0 }) => [userId, payoutCoins]))}
            potGold={(matchState?.config?.entryFee ?? 0) * players.length}
            isHost={isHost}
            onRematch={isHost ? start : undefined}
            onLeave={leave}
          />
        </GestureRoot>
      </GameErrorBoundary>
    </GameModalShell>
  );
}
