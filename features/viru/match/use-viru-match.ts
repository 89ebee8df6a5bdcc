import { useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { viruDrawCard, viruPlayCard } from '@/features/minigames/api';
import type { CalloutsHandle } from '@/features/table-games/carrom-callouts';
import { useOverdueTurn, useTableMatchSession } from '@/features/table-games/use-table-match-session';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { getLocalizedErrorMessage, isOutcomeUnknown } from '@/lib/api/server-error';
import { tapFirmly, tapLightly, tapWarning } from '@/lib/platform/haptics';
import { sleep } from '@/lib/time/sleep';
import { useEvent } from '@/lib/use-event';
import { isViruCardPlayable } from '@/shared/viru/playable';
import type { ViruCard, ViruColor, ViruState } from '@/shared/wire/party-games';
import { hues } from '@/ui/theme';
import { useUmoSounds, useUmoStateSounds } from '../sound/use-umo-sounds';
import { type Place, ViruStage } from '../stage/viru-stage';
import { Anchors } from './anchors';
import { VIRU_TABLE_COLORS } from './players';

const SHAKE_MS = 350;
const DOUBLE_TAP_MS = 300;

interface ViruMatchOptions {
  userId: string;
  visible: boolean;
  roomId: string;
  initialMatchId?: string | null;
  autoJoin?: boolean;
}

/** A wild card that waits for its colour. */
interface WildCard {
  card: ViruCard;
  releasedAt?: Place;
  /** When the turn of this card ends. In the next turn, the choice of a colour is no longer valid. */
  turn: ViruState['turnExpiresAt'];
}

/** The match, what the table shows of it, and the user's actions. */
export function useViruMatch(options: ViruMatchOptions) {
  const { userId, visible, roomId, initialMatchId, autoJoin } = options;
  const callouts = useRef<CalloutsHandle>(null);
  const sizeRef = useRef({ width: 300, height: 400 });
  const [anchors] = useState(() => new Anchors());
  const callOut = useEvent((text: string, { color }: ViruCard) => {
    const { width, height } = sizeRef.current;
    callouts.current?.push({
      text,
      color: VIRU_TABLE_COLORS[color] ?? hues.yellow[400],
      x: width / 2,
      y: height * 0.3,
      big: true,
    });
  });
  const [stage] = useState(() => new ViruStage({ userId, measure: anchors.measure, onCall: callOut }));
  // What the table shows. While cards are flying, this is behind the session's `gameState`.
  const state = useSyncExternalStore(stage.subscribe, () => stage.getView().state);

  const session = useTableMatchSession<ViruState>({
    gameType: 'viru',
    visible,
    roomId,
    initialMatchId: initialMatchId ?? undefined,
    autoJoin,
    onGameEvent(type, payload) {
      if (type !== 'VIRU_STATE' && type !== 'VIRU_STATE_UPDATE') return false;
      if (payload.state) stage.receive(payload.state);
      return true;
    },
  });
  const { match, result, gameState, reload, setError } = session;
  const matchId = match?._id;
  // The order of these effects matters: a new match must start with an empty table.
  useEffect(() => {
    if (matchId) return () => stage.clear();
  }, [stage, matchId]);
  useEffect(() => {
    if (gameState) stage.replace(gameState);
  }, [stage, gameState]);

  const expiresAt = visible && !result ? state?.turnExpiresAt : undefined;
  useOverdueTurn(expiresAt, async () => {
    if (!stage.isMoving()) await reload();
  });

  // An error is only shown during the turn in which it happened.
  useEffect(() => {
    if (expiresAt) setError(null);
  }, [expiresAt, setError]);

  const sounds = useUmoSounds();
  useUmoStateSounds(state, userId, result, sounds.play);

  // If there is a game state, the match has started, even if its status doesn't say so yet.
  const isLive = !result && !!match && (match.status === 'active' || (match.status === 'waiting' && !!state));
  const { busy, run } = useOneAtATime();
  // Until the server has answered the user's move, the state still names them. It also does after their last card.
  const isMyTurn = isLive && !busy && state?.currentTurnUserId === userId && !!state.myHand?.length;
  const canPlay = (card: ViruCard) => isMyTurn && !!state && isViruCardPlayable(card, state);

  const [wildCard, setWildCard] = useState<WildCard | null>(null);
  const [shakingCardId, setShakingCardId] = useState<string | null>(null);
  useEffect(() => {
    if (!shakingCardId) return;
    const timer = setTimeout(setShakingCardId, SHAKE_MS, null);
    return () => clearTimeout(timer);
  }, [shakingCardId]);

  /** Sends a move. `foresee` shows it at once, and returns the function that takes it back. */
  const act = (request: (id: string) => Promise<ViruState | undefined>, foresee?: () => () => void) =>
    run(async () => {
      if (!matchId) return;
      // Some cards give the user another turn: the second tap of a double tap would play the next card.
      const pause = sleep(DOUBLE_TAP_MS);
      const takeBack = foresee?.();
      setError(null);
      try {
        const answer = await request(matchId);
        stage.answer(answer);
      } catch (error) {
        takeBack?.();
        if (isOutcomeUnknown(error)) {
          // The card may have been played although the response was lost. Reload, because states for the
          // whole table don't include the user's hand.
          reload().catch(() => {});
          // In a new turn, the error no longer matters.
          if (stage.getView().state?.turnExpiresAt !== expiresAt) return;
        }
        setError(getLocalizedErrorMessage(error));
      }
      await pause;
    });

  const send = (card: ViruCard, releasedAt?: Place, color?: ViruColor) => {
    tapFirmly();
    void act(
      (id) => viruPlayCard(id, card.id, color),
      () => stage.play(card, color, releasedAt),
    );
  };

  const play = (card: ViruCard, point?: Place) => {
    if (!isMyTurn) return;
    const releasedAt = anchors.within(point);
    if (!canPlay(card)) {
      sounds.play('wrong');
      tapWarning();
      setShakingCardId(card.id);
    } else if (card.color === 'wild') setWildCard({ card, releasedAt, turn: state?.turnExpiresAt });
    else send(card, releasedAt);
  };

  const chooseColor = (color: ViruColor) => {
    setWildCard(null);
    if (wildCard) send(wildCard.card, wildCard.releasedAt, color);
  };

  const draw = () => {
    if (!isMyTurn) return;
    tapLightly();
    void act((id) => viruDrawCard(id, expiresAt));
  };

  const players = session.players.length > 0 ? session.players : (match?.players ?? []);
  const isPlaying = players.some((player) => !player.hasQuit && String(player.userId) === userId);
  const forfeit = () =>
    AppAlert.alert(
      'Forfeit Match?',
      `Are you sure you want to forfeit this Viru match?${match?.buyIn ? ' You will lose your buy-in.' : ''}`,
      [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Forfeit', style: 'destructive', onPress: () => void session.forfeit() },
      ],
    );

  return {
    session,
    stage,
    state,
    anchors,
    callouts,
    sizeRef,
    players,
    isLive,
    isMyTurn,
    canPlay,
    play,
    draw,
    /** Undefined for spectators. */
    leave: isPlaying ? forfeit : undefined,
    shakingCardId,
    isChoosingColor: isMyTurn && wildCard !== null && wildCard.turn === state?.turnExpiresAt,
    chooseColor,
    /** Closes the choice of a colour without playing the card. */
    keepWildCard: () => setWildCard(null),
  };
}

export type ViruMatch = ReturnType<typeof useViruMatch>;
