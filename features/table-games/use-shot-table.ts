import { useEffect, useInsertionEffect, useState, useSyncExternalStore } from 'react';
import {
  cancelAnimation,
  Easing,
  ReduceMotion,
  type SharedValue,
  useFrameCallback,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { getLocalizedErrorMessage } from '@/lib/api/server-error';
import type { Drop, Impact } from '@/shared/shots/impacts';
import type { Keyframe } from '@/shared/shots/record';
import type { ShotState } from '@/shared/wire/table-games';
import { useAuthStore } from '@/store/auth.store';
import { usePlayerFrames } from './players/use-player-frames';
import type { Stroke } from './shots/shot-queue';
import { type ShotGame, type ShotListener, type ShotMotion, ShotTable } from './shots/shot-table';
import { useTableMatchSession } from './use-table-match-session';

export type { ShotGame, ShotMotion } from './shots/shot-table';

const ERROR_MS = 4_000;

interface Options<State extends ShotState, S extends Stroke, D extends Drop> {
  game: ShotGame<State, S, D>;
  visible: boolean;
  roomId: string;
  initialMatchId?: string | null;
  autoJoin?: boolean;
  listener: ShotListener<State, D>;
  /** The images have loaded. Then an invisible shot is rehearsed, so that the first real one runs smoothly. */
  isDrawable: boolean;
}

/** A match of Carrom or Pool: its session, and what the board shows. */
export function useShotTable<State extends ShotState, S extends Stroke, D extends Drop>({
  game,
  visible,
  roomId,
  initialMatchId,
  autoJoin,
  listener,
  isDrawable,
}: Options<State, S, D>) {
  const userId = useAuthStore((s) => s.userId);
  const motion = useShotMotion<D>();
  const [table] = useState(() => new ShotTable(game, motion));
  const session = useTableMatchSession<State>({
    gameType: game.gameType,
    visible,
    roomId,
    initialMatchId: initialMatchId ?? undefined,
    autoJoin,
    onGameEvent: table.onGameEvent,
    hasSeenResult: () => !table.shots.getView().isPlaying,
  });
  const { match, gameState, result, error, reload, setPlayers, setGameState, setTurnExpiresAt, setError } =
    session;
  const players = session.players.length > 0 ? session.players : (match?.players ?? []);
  const showError = (failure: unknown) => setError(getLocalizedErrorMessage(failure));
  useInsertionEffect(() => {
    const link = { userId, players, setPlayers, setGameState, setTurnExpiresAt, showError, reload };
    table.connect(link, listener);
  });

  const { shown, isPlaying } = useSyncExternalStore(table.shots.subscribe, table.shots.getView);
  const matchId = match?._id ?? null;
  const isRunning = match?.status === 'active' && !result;
  useEffect(() => table.watch(), [table]);
  useEffect(() => {
    if (visible) return () => table.close();
  }, [table, visible]);
  useEffect(
    () => table.shots.follow(matchId, gameState, visible && isRunning),
    [table, matchId, gameState, visible, isRunning],
  );
  useEffect(() => {
    if (!error) return;
    const timer = setTimeout(() => setError(null), ERROR_MS);
    return () => clearTimeout(timer);
  }, [error, setError]);

  // Keep showing the game until the deciding shot has ended.
  const isInGame = isRunning || isPlaying;
  const [isRehearsed, setRehearsed] = useState(false);
  const canRehearse = !isRehearsed && isDrawable && isInGame && shown !== null;
  useEffect(() => {
    if (!canRehearse) return;
    // A real shot is already running, so a rehearsal would come too late.
    if (isPlaying) return setRehearsed(true);
    table.rehearse(table.shots.getView().shown!, () => setRehearsed(true));
  }, [table, canRehearse, isPlaying]);

  const frames = usePlayerFrames(game.gameType, match?.players);
  // Some servers leave out a 0.
  const turnPlayer = shown?.players[shown.currentTurnIndex ?? 0];
  const isMyTurn =
    isInGame && !isPlaying && !result && turnPlayer !== undefined && String(turnPlayer.userId) === userId;
  return {
    ...session,
    players,
    userId,
    /** The game state on the board. During a shot, it is the one before the shot. */
    shown,
    isPlaying,
    isInGame,
    isMyTurn,
    isRehearsed,
    turnPlayer,
    frames,
    motion,
    shoot: (stroke: S) => {
      setError(null);
      return table.shots.shoot(stroke);
    },
    takeControl: () => match && table.takeControl(match._id),
    showError,
  };
}

function useShotMotion<D>(): ShotMotion<D> {
  const keyframes = useSharedValue<Keyframe[]>([]);
  const impacts = useSharedValue<Impact[]>([]);
  const drops = useSharedValue<D[]>([]);
  const clock = useSharedValue(0);
  const isPlaying = useSharedValue(false);
  const [motion] = useState<ShotMotion<D>>(() => ({
    keyframes,
    impacts,
    drops,
    clock,
    isPlaying,
    run(frame, ms) {
      cancelAnimation(clock);
      // The motion is essential to the game, so it also runs with reduced motion.
      const pace = { duration: ms, easing: Easing.linear, reduceMotion: ReduceMotion.Never };
      clock.set(ms > 0 ? withTiming(frame, pace) : frame);
    },
  }));
  return motion;
}

const SAMPLE_FRAMES = 120;
const MAX_SLOW_FRAMES = 30;
const SLOW_FRAME_MS = 24;
/** A longer gap is a pause, not a slow frame. */
const PAUSE_MS = 250;

/** Becomes true, and stays true, when many frames of a shot are late. Games then drop some effects. */
export function useLateFrames(isPlaying: boolean): SharedValue<boolean> {
  const isLate = useSharedValue(false);
  const counted = useSharedValue({ frames: 0, slow: 0 });
  const sampler = useFrameCallback(({ timeSincePreviousFrame: ms }) => {
    if (!ms || ms > PAUSE_MS) return;
    const { frames, slow } = counted.get();
    const next = { frames: frames + 1, slow: slow + (ms > SLOW_FRAME_MS ? 1 : 0) };
    if (next.frames === SAMPLE_FRAMES && next.slow > MAX_SLOW_FRAMES) isLate.set(true);
    counted.set(next.frames === SAMPLE_FRAMES ? { frames: 0, slow: 0 } : next);
  }, false);
  useEffect(() => sampler.setActive(isPlaying), [sampler, isPlaying]);
  return isLate;
}
