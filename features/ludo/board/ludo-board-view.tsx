// Draws a match: the board, its tokens, and what happens between two states. It sends no requests.
import { Image } from 'expo-image';
import { memo, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { listOf } from '@/lib/api/json';
import { tapWarning } from '@/lib/platform/haptics';
import { useEvent } from '@/lib/use-event';
import { LUDO_OUT } from '@/shared/ludo-moves';
import type { LudoMatch } from '@/shared/wire/table-games';
import { leftToRight } from '@/ui/identity/left-to-right';
import { useLudoSounds } from '../sound/use-ludo-sounds';
import { BoardItems, Padlocks } from './board-items';
import { CaptureBurst } from './capture-burst';
import { DiceTray } from './dice-tray';
import { type Capture, type DrawnTokens, diffMoves, drawnTokens, type Moves } from './diff-moves';
import { BOARD_ART, stackTokens, tokenKey } from './geometry';
import { Pawn } from './pawn';
import { RocketFlight, rocketHold } from './rocket-flight';
import { useDice } from './use-dice';

const BURST_MS = 800;
const NOTHING_MOVED: Moves = { captures: [], holds: new Map(), sound: null };

interface LudoBoardViewProps {
  match: LudoMatch;
  myUserId: string;
  /** The width of the board. */
  width: number;
  /** The request for the user's roll is running. */
  isRolling: boolean;
  onRollDice: () => void;
  onMoveToken: (token: number) => void;
}

export const LudoBoardView = memo(function LudoBoardView(props: LudoBoardViewProps) {
  const { match, myUserId, width, isRolling, onRollDice, onMoveToken } = props;
  const { players = [], boardItems = [], gameMode } = match;
  const { playSound } = useLudoSounds();
  const scale = width / BOARD_ART.width;
  const cell = BOARD_ART.cell * scale;

  const { moves, bursts } = useMoves(players, playSound);
  const stacks = useMemo(() => stackTokens(players), [players]);
  const isMyTurn = match.currentTurnUserId === myUserId;
  const dice = useDice({ match, isMyTurn, isRolling, playSound });
  const press = useEvent(onMoveToken);
  const movable = isMyTurn && match.canMove ? listOf(match.eligibleTokenIndices) : [];

  return (
    <View style={[leftToRight, { width }]}>
      <View style={{ width, height: BOARD_ART.height * scale }}>
        <Image
          source={require('@/assets/games/ludo/board.png')}
          contentFit="fill"
          cachePolicy="memory-disk"
          style={StyleSheet.absoluteFill}
        />
        {/* Positions on the board are relative to the corner of its grid. */}
        <View style={[styles.grid, { left: BOARD_ART.gridX * scale, top: BOARD_ART.gridY * scale }]}>
          <BoardItems items={boardItems} cell={cell} />
          {gameMode === 'quick' && <Padlocks players={players} cell={cell} />}
          {players.flatMap(({ userId, color, tokens }) =>
            tokens.map((position, token) => {
              if (position === LUDO_OUT) return null;
              const key = tokenKey(userId, token);
              const stack = stacks.get(key);
              const isMovable = userId === myUserId && movable.includes(token);
              return (
                <Pawn
                  key={key}
                  color={color}
                  position={position}
                  token={token}
                  cell={cell}
                  place={stack?.place ?? 0}
                  count={stack?.count ?? 1}
                  isMovable={isMovable}
                  holdMs={Math.max(moves.holds.get(key) ?? 0, rocketHold(match, userId, token))}
                  onPress={press}
                />
              );
            }),
          )}
          <RocketFlight event={match.lastItemEvent} lastDice={dice.value} cell={cell} playSound={playSound} />
          {bursts.map((burst) => (
            <CaptureBurst
              key={burst.id}
              x={burst.x * cell}
              y={burst.y * cell}
              size={cell}
              color={burst.color}
            />
          ))}
        </View>
      </View>
      <View style={{ marginTop: (BOARD_ART.trayTop - BOARD_ART.height) * scale }}>
        <DiceTray match={match} isMyTurn={isMyTurn} dice={dice} onRoll={onRollDice} />
      </View>
    </View>
  );
});

/** Finds what has moved since the last state, plays its sound, and shows sparks for captures. */
function useMoves(players: NonNullable<LudoMatch['players']>, playSound: (sound: string) => void) {
  const [seen, setSeen] = useState<{ players: typeof players; drawn: DrawnTokens; moves: Moves }>(() => ({
    players,
    drawn: drawnTokens(players),
    moves: NOTHING_MOVED,
  }));
  let { moves } = seen;
  if (seen.players !== players) {
    moves = diffMoves(seen.drawn, players);
    setSeen({ players, drawn: drawnTokens(players), moves });
  }

  const [bursts, setBursts] = useState<(Capture & { id: number })[]>([]);
  const lastId = useRef(0);
  const timers = useRef(new Set<ReturnType<typeof setTimeout>>());
  const later = (run: () => void, ms: number) => {
    const timer = setTimeout(() => {
      timers.current.delete(timer);
      run();
    }, ms);
    timers.current.add(timer);
  };
  const play = useEvent(({ captures, sound }: Moves) => {
    for (const capture of captures)
      later(() => {
        lastId.current += 1;
        const id = lastId.current;
        tapWarning();
        playSound('capture');
        setBursts((held) => [...held, { ...capture, id }]);
        later(() => setBursts((held) => held.filter((one) => one.id !== id)), BURST_MS);
      }, capture.delayMs);
    if (captures.length === 0 && sound) playSound(sound);
  });
  useEffect(() => play(moves), [moves]);
  useEffect(() => {
    const running = timers.current;
    return () => {
      for (const timer of running) clearTimeout(timer);
    };
  }, []);
  return { moves, bursts };
}

const styles = StyleSheet.create({ grid: { position: 'absolute' } });
