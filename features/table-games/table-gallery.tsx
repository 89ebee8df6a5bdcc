// Shows the lobby and the form for creating a table, of all table games, for developers.
import { useLocalSearchParams } from 'expo-router';
import type { TableMatch } from '@/shared/wire/table-games';
import { personAt } from '@/ui/identity/gallery/people';
import { CreateTableSetup } from './create-table-setup';
import { GameModalShell } from './game-modal-shell';
import { TableGameLobby } from './table-game-lobby';

const doNothing = () => {};
const resolveNothing = async () => {};

/**
 * Keep each list ascending and not empty: `TableGallery` takes the last entry as the size of the
 * table.
 */
const seats: Record<string, number[]> = {
  viru: [2, 3, 4],
  carrom: [2, 4],
  pool: [2],
  'teen-patti': [2, 4, 6],
  'who-is-the-spy': [4, 5, 6, 7, 8],
  'guess-my-drawing': [2, 3, 4, 5, 6, 7, 8],
};

/**
 * The host is always `u_0`, and the third player is a bot. The spectators can overlap with the
 * players of a big table: with 7 players, `u_5` and `u_6` have seats, so the lobby lists only
 * `u_7` as watching.
 */
const matchWith = (players: number, maxPlayers: number, gameType: string): TableMatch => ({
  _id: 'gallery-4f2a',
  gameType: gameType as TableMatch['gameType'],
  status: 'waiting',
  hostUserId: 'u_0',
  players: Array.from({ length: players }, (_, i) => ({
    userId: `u_${i}`,
    displayName: personAt(i).name,
    avatarUrl: personAt(i).photo,
    isBot: i === 2,
  })),
  maxPlayers,
  buyIn: 5_000,
  spectators: [5, 6, 7].map((i) => ({ userId: `u_${i}`, avatarUrl: personAt(i).photo })),
});

export default function TableGallery() {
  // With two players, `me` as `u_0` shows the host's view, `u_1` a guest's, and `u_9` that of a
  // user without a seat. Any value of `lobby`, even an empty one, opens the lobby instead of the
  // form.
  const { game = 'ludo', players = '2', me = 'u_0', lobby } = useLocalSearchParams<Record<string, string>>();
  // Covers games without an entry in `seats`, such as the default `ludo`.
  const options = seats[game] ?? [2, 3, 4];
  const most = options.at(-1)!;
  return (
    <GameModalShell visible onRequestClose={doNothing}>
      {lobby === undefined ? (
        <CreateTableSetup
          title={`${game} table`}
          gameType={game}
          playerOptions={options}
          accent={['#F04358', '#A80F3C']}
          onClose={doNothing}
          onCreate={resolveNothing}
        />
      ) : (
        <TableGameLobby
          gameType={game}
          match={matchWith(Number(players), most, game)}
          meUserId={me}
          compact={most > 6}
          onJoin={doNothing}
          onStart={doNothing}
          onLeave={doNothing}
          onKick={doNothing}
          onAddBot={doNothing}
          onInvite={resolveNothing}
          onOpenOdds={doNothing}
        />
      )}
    </GameModalShell>
  );
}
