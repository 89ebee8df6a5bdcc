/*
 * Connects a Carrom match to its screen. `useShotTable` keeps the match and reports the events of
 * a shot to the listener, which updates the stage, plays sounds and pushes messages. The render
 * then chooses between the game, the results and the entrance. The height measured in the play
 * view comes back through `setSlotHeight` and sets the layout of the board, which the messages use
 * as well.
 */
import { memo, useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { GameInfoModal, useAutoGameInfo } from '@/features/minigames/game-info-modal';
import type { CalloutsHandle } from '@/features/table-games/carrom-callouts';
import { GameHeader } from '@/features/table-games/game-header';
import { GameModalShell } from '@/features/table-games/game-modal-shell';
import { PranksLayer, usePranks } from '@/features/table-games/player-cards';
import { carromCallouts, carromRulingSound, returnedPieces } from '@/features/table-games/shot-games';
import { confirmForfeit, MatchResults, peopleOf } from '@/features/table-games/shot-match';
import { TableBackdrop } from '@/features/table-games/table-backdrop';
import { TableEntrance } from '@/features/table-games/table-entrance';
import { GameNotice } from '@/features/table-games/table-notices';
import { useLateFrames, useShotTable } from '@/features/table-games/use-shot-table';
import { listOf } from '@/lib/api/json';
import { GestureRoot } from '@/lib/platform/gesture-root';
import { tapHeavily, tapSuccess } from '@/lib/platform/haptics';
import { carromViewQuarters } from '@/shared/carrom/board';
import type { PocketDrop } from '@/shared/carrom/impacts';
import type { CarromStroke } from '@/shared/carrom/simulation';
import { hues } from '@/ui/theme';
import { useCarromPictures } from './board/pictures';
import { layoutBoard, placeOf } from './board/place';
import { useCarromStage } from './board/use-carrom-stage';
import { carromGame } from './carrom-game';
import { playCarromSound, useCarromSounds } from './sound/use-carrom-sounds';
import { decisionOf, isDecided } from './table/decision';
import { CarromPlayView } from './table/play-view';

interface CarromGameModalProps {
  visible: boolean;
  roomId: string;
  roomMembers?: readonly { userId: string }[];
  walletCoins?: number;
  initialMatchId?: string | null;
  /** Joins the match if it is still waiting for players. */
  autoJoin?: boolean;
  onClose: () => void;
}

/**
 * Created once outside the component, so each render passes the same element and React can skip
 * it.
 */
const BACKDROP = <TableBackdrop gameType="carrom" shade="rgba(10, 4, 6, 0.25)" />;
const SEATS = [2, 4];
const AMBER = [hues.amber[600], hues.amber[700]] as const;
const SEAT_COLORS = [hues.red[500], hues.green[500], hues.blue[500], hues.yellow[500]];
const RESULTS_LOOK = {
  sign: '🎯',
  row: 'rgba(32, 10, 16, 0.82)',
  softText: '#E3CFC6',
};

/** The Carrom game of a voice room. */
export const CarromGameModal = memo(function CarromGameModal(props: CarromGameModalProps) {
  const { visible, onClose } = props;
  return (
    <GameModalShell
      gameName="Carrom"
      visible={visible}
      onRequestClose={onClose}
      backdrop={BACKDROP}
      backgroundColor="#3e191e"
      roomId={props.roomId}
    >
      <GestureRoot style={styles.fill}>
        <Carrom {...props} />
      </GestureRoot>
    </GameModalShell>
  );
});

/** Distance of a message from the pocket that it is about. */
const BESIDE_POCKET = 34;
/** Distance between the messages about the outcome of a shot, such as a foul. */
const RULING_GAP = 34;

function Carrom(props: CarromGameModalProps) {
  const { visible, roomId, roomMembers = [], walletCoins, initialMatchId, autoJoin, onClose } = props;
  const { t } = useTranslation('games');
  const pictures = useCarromPictures();
  // While this is 0, `layoutBoard` estimates the size from the window. The play view gets the
  // setter as `onSlot`, and a new height leads to a new layout.
  const [slotHeight, setSlotHeight] = useState(0);
  const layout = layoutBoard(useWindowDimensions(), slotHeight);
  const stage = useCarromStage();
  const callouts = useRef<CalloutsHandle>(null);
  const [isBursting, setBursting] = useState(false);
  useCarromSounds();

  // Uses `shown` and `userId`, which are declared further down. That works because it runs only
  // from an event, after the render has reached them. A call during the render above those lines
  // would throw. The same holds for the listener.
  const sayAtPocket = ({ px, py, kind }: PocketDrop) => {
    // A pocketed striker earns nothing, so it gets no message. Its sound is played in `onDrop`.
    if (kind === 'striker') return;
    // The message has to be turned like the pieces, or it would appear at another pocket for a
    // viewer on another side.
    const quarterTurns = shown ? carromViewQuarters(shown, userId) : 0;
    const { x, y } = placeOf(px, py, quarterTurns, layout);
    const middle = layout.size / 2;
    // Moves each coordinate towards the middle, so that the text isn't cut off at the edge. On a
    // board of 360 points, 20 becomes 54 and 340 becomes 306.
    const inwards = (at: number) => at + (at < middle ? BESIDE_POCKET : -BESIDE_POCKET);
    const words =
      kind === 'queen' ? { text: '👑 QUEEN', color: '#fb7185' } : { text: '+1', color: hues.amber[200] };
    callouts.current?.push({ ...words, x: inwards(x), y: inwards(y) });
  };

  const table = useShotTable({
    game: carromGame,
    visible,
    roomId,
    initialMatchId,
    autoJoin,
    isDrawable: pictures.isReady,
    listener: {
      onRest(state) {
        stage.show(state, userId);
        // If the result comes during the last shot, the burst was never shown. Don't keep it for the next match.
        setBursting(false);
      },
      onStart: () => playCarromSound('shoot'),
      // The second argument grows with the speed, from 0.25 to 0.75: a speed of 1 gives 0.5, and
      // from 2 on it stays at 0.75.
      onImpact: ({ b, speed }) =>
        playCarromSound(b === 'wall' ? 'wall' : 'hit', 0.25 + 0.5 * Math.min(1, speed / 2)),
      // Whatever is neither a coin nor the queen is the striker, which sounds like a foul.
      onDrop(drop) {
        playCarromSound(drop.kind === 'coin' ? 'pocket' : drop.kind === 'queen' ? 'queen' : 'foul');
        sayAtPocket(drop);
      },
      onOutcome({ state, before, rulings, hasPocketed }) {
        // Compares the pieces before and after the shot. Only the ids go to the stage here. The
        // places come from `stage.show`.
        stage.bringBack(returnedPieces(listOf(before?.pieces), listOf(state.pieces), rulings));
        carromCallouts(rulings, players, userId).forEach((callout, row) => {
          // The first message is at 34% of the board's height and each further one 34 points
          // lower, so they don't cover each other. With 360 points, they start at 122.4 and 156.4.
          const y = layout.size * 0.34 + row * RULING_GAP;
          callouts.current?.push({ ...callout, x: layout.size / 2, y, big: true });
        });
        const sound = carromRulingSound(rulings);
        if (sound) playCarromSound(sound, 0.8);
        // What follows is only for a successful shot. Anything that each outcome needs has to be
        // above this line.
        if (!hasPocketed) return;
        setBursting(true);
        tapSuccess();
      },
    },
  });
  const { match, result, shown, players, isInGame, error } = table;
  // Taken from the state on the screen and not from `result`, so the controls lock as soon as a
  // decided position is shown. Until the results replace the board, the play view is told that a
  // shot is still running and that it's nobody's turn here.
  const isOver = isDecided(shown);
  const isMyTurn = table.isMyTurn && !isOver;
  const isPlaying = table.isPlaying || isOver;
  // Gets the table's own flag. The local `isPlaying` stays true after the decision, when no shot
  // is moving.
  const isLate = useLateFrames(table.isPlaying);
  const userId = table.userId ?? '';
  const people = peopleOf({
    match,
    players,
    result,
    myUserId: userId,
    frames: table.frames,
    colors: SEAT_COLORS,
  });
  // Spectators and players who have quit have nothing to forfeit, so the header gets no `onLeave`
  // for them.
  const isSeated = people.ids.includes(userId) && !people.playerOf(userId)?.hasQuit;
  const { infoVisible, openInfo, closeInfo } = useAutoGameInfo('carrom');
  const { root, ...pranks } = usePranks({
    matchId: match?._id,
    players,
    myUserId: userId,
    roomId,
    onError: table.showError,
  });
  // Depends only on the flag, so the sound comes once when the turn begins and not with other
  // renders. It also plays if the flag is already true on mounting.
  useEffect(() => {
    if (isMyTurn) playCarromSound('turn');
  }, [isMyTurn]);

  const shoot = (stroke: CarromStroke) => {
    // The phone vibrates only if the table has accepted the shot.
    if (table.shoot(stroke)) tapHeavily();
  };

  // The order of the branches matters: a result can arrive while the last shot is still on the
  // screen, and the board stays as long as `isInGame` holds. The entrance is left for when there
  // is neither a game to show nor a result.
  return (
    <View ref={root} style={styles.fill}>
      {match && isInGame && shown ? (
        <>
          <GameHeader
            title={`CARROM ${(match.gameMode ?? 'casual').toUpperCase()}`}
            matchId={match._id}
            infoLabel="Carrom Rules"
            onInfo={openInfo}
            onLeave={isSeated && !result ? () => confirmForfeit(people, table.forfeit) : undefined}
            onClose={onClose}
          />
          <CarromPlayView
            state={shown}
            people={people}
            hostUserId={match.hostUserId}
            turnUserId={table.turnPlayer && String(table.turnPlayer.userId)}
            turnExpiresAt={table.turnExpiresAt}
            isPlaying={isPlaying}
            isMyTurn={isMyTurn}
            isRehearsed={table.isRehearsed}
            pictures={pictures}
            layout={layout}
            onSlot={setSlotHeight}
            stage={stage}
            motion={table.motion}
            isLate={isLate}
            pranks={pranks}
            callouts={callouts}
            isBursting={isBursting}
            onBurstEnd={() => setBursting(false)}
            onShoot={shoot}
            onTakeControl={table.takeControl}
          />
        </>
      ) : result ? (
        <MatchResults
          result={result}
          people={people}
          reason={result.status === 'cancelled' ? null : (decisionOf(shown) ?? 'Match over')}
          recordOf={(id) => {
            // Ids are compared as strings, because `userId` may have another type in the state. A
            // player who isn't found gets no record, and a missing score counts as 0.
            const player = shown?.players.find((one) => String(one.userId) === id);
            return player && `${player.score ?? 0} pts`;
          }}
          look={RESULTS_LOOK}
          onNewTable={table.reset}
          onClose={onClose}
        />
      ) : (
        <TableEntrance
          session={table}
          gameType="carrom"
          meUserId={userId}
          spectators={roomMembers}
          title={t('carrom.createTitle')}
          playerOptions={SEATS}
          accent={AMBER}
          walletCoins={walletCoins}
          onStart={() => {
            // Played at the tap, without waiting for the start to succeed.
            playCarromSound('start');
            void table.start();
          }}
          onInfo={openInfo}
          onClose={onClose}
        />
      )}
      <PranksLayer pranks={pranks} canThrow={isInGame} />
      <GameNotice text={error} />
      {infoVisible && <GameInfoModal gameKey="carrom" visible onClose={closeInfo} />}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
