import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { type CreateTableOptions, CreateTableSetup } from '@/features/table-games/create-table-setup';
import { GameModalShell } from '@/features/table-games/game-modal-shell';
import {
  createTable,
  giveUp,
  lookFor,
  mayHaveTable,
  type OwnTable,
  ownTable,
} from '@/features/table-games/table-deeds';
import { OtherTable } from '@/features/table-games/table-notices';
import { useIsMounted } from '@/hooks/use-is-mounted';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { invalidateWallet } from '@/hooks/use-wallet';
import { AppAlert } from '@/lib/alert';
import { getLocalizedErrorMessage, showOutcome } from '@/lib/api/server-error';
import { t } from '@/lib/i18n/i18n';
import { useEvent } from '@/lib/use-event';
import { useAuthStore } from '@/store/auth.store';
import { hues } from '@/ui/theme';
import { createDrawMatchApi } from './drawing-api';
import { DrawingGameModal } from './drawing-game-modal';
import { STAKE_OPTIONS } from './match/tools';

const GAME = 'draw';
const USUAL_STAKE = 100;
const SEATS = [2, 3, 4, 5, 6, 7, 8];
const ACCENT = [hues.orange[400], hues.pink[500]] as const;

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

function Entry({ visible, roomId, walletCoins, initialMatchId, onClose }: DrawingRoomEntryProps) {
  const currentUserId = useAuthStore((s) => s.userId) ?? '';
  const [matchId, setMatchId] = useState(initialMatchId ?? null);
  const { isLooking, otherTable, show } = useOwnTable(!initialMatchId, setMatchId);
  const leaving = useOneAtATime();
  const isOpen = useIsMounted();
  if (matchId) return <DrawingGameModal {...{ visible, matchId, currentUserId, onClose }} />;

  const create = async ({ buyIn, maxPlayers, gameMode, isInviteOnly, accessMode }: CreateTableOptions) => {
    const options = {
      roomId,
      entryFee: buyIn,
      maxPlayers,
      hintsEnabled: gameMode !== 'hard',
      accessMode: isInviteOnly || accessMode === 'invite_only' ? 'invite_only' : 'open',
    } as const;
    try {
      const send = (key: string) => createDrawMatchApi(options, key);
      const created = await createTable(GAME, options, send, async (id) => ({ matchId: id }), isOpen);
      setMatchId(created.matchId);
    } catch (error) {
      const own = mayHaveTable(error) ? await ownTable().catch(() => null) : null;
      if (own) show(own);
      else showOutcome(error, 'Could not create the game', 'Please try again.');
    }
    invalidateWallet();
  };
  const leaveOther = (table: OwnTable) =>
    leaving.run(() =>
      giveUp(table)
        .then(show, (error) => showOutcome(error, t('games:ownMatch.notLeft'), 'Please try again.'))
        .finally(invalidateWallet),
    );
  return (
    <GameModalShell
      visible
      gameName="Guess My Drawing"
      onRequestClose={onClose}
      backgroundColor="#1a0b2e"
      roomId={roomId}
    >
      {isLooking ? (
        <ActivityIndicator size="large" color={hues.gold[500]} style={styles.loading} />
      ) : (
        <>
          <OtherTable table={otherTable} isBusy={leaving.busy} onGiveUp={leaveOther} onClose={onClose} />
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
        </>
      )}
    </GameModalShell>
  );
}

/** Finds the user's running match after a restart of the application, or their seat at another game. */
function useOwnTable(isWanted: boolean, onFound: (matchId: string) => void) {
  const [isLooking, setLooking] = useState(isWanted);
  const [otherTable, setOtherTable] = useState<OwnTable | null>(null);
  /** Opens the user's match of this game, or shows that they are at another game's table. */
  const show = useEvent((table: OwnTable | null) => {
    if (table?.gameType === GAME) onFound(table._id);
    else setOtherTable(table);
  });
  useEffect(() => {
    if (!isWanted) return;
    let isMounted = true;
    lookFor(ownTable, () => isMounted)
      .then((table) => {
        if (isMounted) show(table);
      })
      .catch((error) => {
        if (isMounted) AppAlert.alert('Guess My Drawing', getLocalizedErrorMessage(error));
      })
      .finally(() => {
        if (isMounted) setLooking(false);
      });
    return () => {
      isMounted = false;
    };
  }, [isWanted]);
  return { isLooking, otherTable, show };
}

const styles = StyleSheet.create({ loading: { flex: 1 } });
