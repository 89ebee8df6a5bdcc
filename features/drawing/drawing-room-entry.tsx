import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { getActiveTableMatchApi } from '@/features/minigames/api';
import { type CreateTableOptions, CreateTableSetup } from '@/features/table-games/create-table-setup';
import { GameModalShell } from '@/features/table-games/game-modal-shell';
import { useAuthStore } from '@/store/auth.store';
import { createDrawMatchApi } from './drawing-api';
import { DrawingGameModal } from './drawing-game-modal';
import { STAKE_OPTIONS } from './match/tools';
import { showFailure } from './show-failure';

const USUAL_STAKE = 100;
const SEATS = [2, 3, 4, 5, 6, 7, 8];
const ACCENT = ['#fb923c', '#ec4899'] as const;

interface DrawingRoomEntryProps {
  visible: boolean;
  roomId: string;
  walletCoins?: number;
  initialMatchId?: string | null;
  onClose: () => void;
}

/** What a voice room opens for Guess My Drawing: the match, or the form for a new table. */
export const DrawingRoomEntry = (props: DrawingRoomEntryProps) =>
  props.visible ? <Entry key={props.initialMatchId} {...props} /> : null;

function Entry({ visible, roomId, walletCoins = 0, initialMatchId, onClose }: DrawingRoomEntryProps) {
  const currentUserId = useAuthStore((s) => s.userId) ?? '';
  const [matchId, setMatchId] = useState(initialMatchId ?? null);
  const isLooking = useOwnMatch(!initialMatchId, setMatchId);
  if (matchId) return <DrawingGameModal {...{ visible, matchId, currentUserId, onClose }} />;

  const create = async ({ buyIn, maxPlayers, gameMode, isInviteOnly, accessMode }: CreateTableOptions) => {
    try {
      const created = await createDrawMatchApi({
        roomId,
        entryFee: buyIn,
        maxPlayers,
        hintsEnabled: gameMode !== 'hard',
        accessMode: isInviteOnly || accessMode === 'invite_only' ? 'invite_only' : 'open',
      });
      setMatchId(created.matchId);
    } catch (error) {
      showFailure('Could not create the game', 'Please try again.')(error);
    }
  };
  return (
    <GameModalShell visible onRequestClose={onClose} backgroundColor="#1a0b2e">
      {isLooking ? (
        <ActivityIndicator size="large" color="#FFD66B" style={styles.loading} />
      ) : (
        <CreateTableSetup
          title="Create Guess My Drawing"
          gameType="guess-my-drawing"
          playerOptions={SEATS}
          accent={ACCENT}
          walletCoins={walletCoins}
          betOptions={STAKE_OPTIONS}
          defaultBet={USUAL_STAKE}
          onClose={onClose}
          onCreate={create}
        />
      )}
    </GameModalShell>
  );
}

/** Who lost the application in the middle of a match comes back to it. */
function useOwnMatch(isWanted: boolean, onFound: (matchId: string) => void): boolean {
  const [isLooking, setLooking] = useState(isWanted);
  useEffect(() => {
    if (!isWanted) return;
    let isOpen = true;
    getActiveTableMatchApi()
      .then(({ match }) => {
        if (isOpen && match?.gameType === 'draw') onFound(match._id);
      })
      .catch(() => {})
      .finally(() => {
        if (isOpen) setLooking(false);
      });
    return () => {
      isOpen = false;
    };
  }, [isWanted, onFound]);
  return isLooking;
}

const styles = StyleSheet.create({ loading: { flex: 1 } });
