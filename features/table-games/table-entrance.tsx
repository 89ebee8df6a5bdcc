/*
 * Picks what to show before a match from the session: the lobby once there is a match, a spinner
 * while the session is resolving, otherwise the form for creating a table. It keeps no state, so
 * the view changes only with its props. Player actions go back to the session or to the callbacks
 * of the parent.
 */
import { ActivityIndicator, StyleSheet } from 'react-native';
import { hues } from '@/ui/theme';
import { CreateTableSetup, type CreateTableSetupProps } from './create-table-setup';
import { TableGameLobby, type TableGameLobbyProps } from './table-game-lobby';
import { OtherTable } from './table-notices';
import type { useTableMatchSession } from './use-table-match-session';

type Session = Pick<
  ReturnType<typeof useTableMatchSession>,
  'match' | 'players' | 'resolving' | 'lobby' | 'create' | 'activeElsewhere' | 'busy' | 'forfeit'
>;

interface TableEntranceProps
  extends Pick<
      CreateTableSetupProps,
      'title' | 'playerOptions' | 'accent' | 'walletCoins' | 'isInRoom' | 'defaultBet'
    >,
    Pick<TableGameLobbyProps, 'gameType' | 'meUserId' | 'spectators'> {
  session: Session;
  /** Colour of the spinner while looking for the table. */
  spinnerColor?: string;
  /** Replaces the session's `onStart`. */
  onStart?: () => void;
  onInfo: () => void;
  onClose: () => void;
}

/** Shown before a match: the lobby of a table, or the form for creating one. */
export function TableEntrance({
  session,
  spinnerColor = hues.white,
  gameType,
  meUserId,
  spectators,
  onStart = session.lobby.onStart,
  onInfo,
  onClose,
  ...form
}: TableEntranceProps) {
  const { match, players, lobby } = session;
  // Checked before `resolving`, so a lobby on screen isn't replaced by the spinner if the session
  // looks again. The session's `players` replace the match's own list, and `onStart` and `onClose`
  // come after the spread of `lobby`, so they win over handlers of the same name in it.
  if (match)
    return (
      <TableGameLobby
        gameType={gameType}
        match={{ ...match, players }}
        meUserId={meUserId}
        spectators={spectators}
        {...lobby}
        onStart={onStart}
        onClose={onClose}
        onOpenOdds={onInfo}
      />
    );
  if (session.resolving) return <ActivityIndicator size="large" color={spinnerColor} style={styles.fill} />;
  return (
    <>
      <OtherTable
        table={session.activeElsewhere}
        isBusy={session.busy !== null}
        onGiveUp={session.forfeit}
        onClose={onClose}
      />
      <CreateTableSetup
        {...form}
        gameType={gameType}
        onClose={onClose}
        onInfo={onInfo}
        onCreate={({ buyIn, maxPlayers, payoutMode, gameMode, isInviteOnly }) =>
          session.create({ buyIn, maxPlayers, payoutMode, gameMode, isInviteOnly })
        }
      />
    </>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
