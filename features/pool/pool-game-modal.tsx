/*
 * Runs the pool table inside a modal shell. useShotTable holds the match and reports each stage of
 * a shot to the listener here, which feeds the rolling balls, sounds, callouts and sparks. From
 * the table's values Pool derives whose turn it is and who the people are, and passes these to
 * useAim, whose shots go back through table.shoot. The screen then shows the running match, the
 * results or the entrance, with the pranks layer, notices and dialogs on top of each.
 */
import { memo, useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { executePoolShotApi, takePoolControlApi } from '@/features/minigames/api';
import { GameInfoModal, useAutoGameInfo } from '@/features/minigames/game-info-modal';
import { ParticleBurst } from '@/features/minigames/round-decor';
import { type CalloutsHandle, CarromCallouts } from '@/features/table-games/carrom-callouts';
import { GameHeader } from '@/features/table-games/game-header';
import { GameModalShell } from '@/features/table-games/game-modal-shell';
import { PranksLayer, TakeControlButton, usePranks } from '@/features/table-games/player-cards';
import { type PoolCalledStroke, poolCallouts, simulatePool } from '@/features/table-games/shot-games';
import { confirmForfeit, MatchResults, peopleOf, TurnBanner } from '@/features/table-games/shot-match';
import { TableBackdrop } from '@/features/table-games/table-backdrop';
import { TableEntrance } from '@/features/table-games/table-entrance';
import { GameNotice } from '@/features/table-games/table-notices';
import { type ShotGame, useLateFrames, useShotTable } from '@/features/table-games/use-shot-table';
import { listOf } from '@/lib/api/json';
import { tapSuccess } from '@/lib/platform/haptics';
import { createPoolImpactTracker, type PoolPocketDrop, poolPocketDrops } from '@/shared/pool/impacts';
import { POOL_MAX_POWER } from '@/shared/pool/table';
import type { UserIdentity } from '@/shared/wire/identity';
import type { PoolState } from '@/shared/wire/table-games';
import { hues } from '@/ui/theme';
import { SpinDialog } from './aim/spin';
import { useAim } from './aim/use-aim';
import { groupWord } from './match/groups';
import { PoolPlayView } from './match/play-view';
import { PlayersStrip } from './match/players-strip';
import { turnLine } from './match/turn-line';
import type { TableLayout } from './scene/layout';
import { usePicturesReady } from './scene/pictures';
import { usePoolStage } from './scene/use-pool-stage';
import { impactVolume, playPoolSound, usePoolSounds } from './sound/use-pool-sounds';

/**
 * Vertical distance between the callouts of one shot, so that several don't cover each other.
 */
const LINE_HEIGHT = 34;
const PLAYER_COUNTS = [2];
const GREEN = [hues.emerald[600], '#047857'] as const;
const SEAT_COLORS = [hues.violet[500], hues.sky[400]];
const RESULTS_LOOK = { sign: '🎱', row: 'rgba(19, 9, 43, 0.8)', softText: hues.lilac[200] };
/**
 * Created once outside the component, so React sees the same element on each render and needn't
 * draw the backdrop again.
 */
const BACKDROP = <TableBackdrop gameType="pool" shade="rgba(0, 0, 0, 0.25)" />;

/**
 * The pool-specific half of the shared shot table: how to simulate, send and take over a shot, and
 * how to find its impacts and drops. As a module constant it keeps its identity between renders.
 */
const POOL: ShotGame<PoolState, PoolCalledStroke, PoolPocketDrop> = {
  gameType: 'pool',
  simulate: simulatePool,
  rehearsal: { angle: 0, power: POOL_MAX_POWER },
  send: (matchId, shot) => executePoolShotApi<PoolState>(matchId, shot),
  takeControl: takePoolControlApi,
  trackImpacts: createPoolImpactTracker,
  dropsOf: poolPocketDrops,
};

interface PoolGameModalProps {
  visible: boolean;
  roomId: string;
  /**
   * Offered to the entrance as spectators; an absent list becomes an empty one in Pool.
   */
  roomMembers?: readonly UserIdentity[];
  walletCoins?: number;
  initialMatchId?: string | null;
  /** Joins the match if it is still waiting for players. */
  autoJoin?: boolean;
  onClose: () => void;
}

/** The pool table of a voice room. Closing it doesn't end the match. */
export const PoolGameModal = memo(function PoolGameModal(props: PoolGameModalProps) {
  const { visible, onClose } = props;
  return (
    <GameModalShell
      gameName="8-Ball Pool"
      visible={visible}
      onRequestClose={onClose}
      backdrop={BACKDROP}
      backgroundColor="#0f0f14"
    >
      <Pool {...props} />
    </GameModalShell>
  );
});

function Pool({
  visible,
  roomId,
  roomMembers = [],
  walletCoins,
  initialMatchId,
  autoJoin,
  onClose,
}: PoolGameModalProps) {
  const { t } = useTranslation('games');
  const { infoVisible, openInfo, closeInfo } = useAutoGameInfo('pool');
  // Filled only while the match view is mounted, hence the optional call when a callout is pushed.
  const callouts = useRef<CalloutsHandle>(null);
  const stage = usePoolStage();
  const hasPictures = usePicturesReady();
  // Null until PoolPlayView has measured itself and called onLayout. Until then the table isn't
  // drawable and callouts are skipped.
  const [layout, setLayout] = useState<TableLayout | null>(null);
  // Ids of the balls that have dropped since the last rest, in order of falling and without the
  // cue ball. The play view needs them in addition to the state it is given.
  const [fallen, setFallen] = useState<readonly string[]>([]);
  const [isCelebrating, setCelebrating] = useState(false);
  const [isSpinOpen, setSpinOpen] = useState(false);
  usePoolSounds();

  // The listener reads `table`, the very value this call returns. That works because its callbacks
  // run later, once the constant has been assigned; calling one during the hook itself would
  // throw.
  const table = useShotTable<PoolState, PoolCalledStroke, PoolPocketDrop>({
    game: POOL,
    visible,
    roomId,
    initialMatchId,
    autoJoin,
    isDrawable: hasPictures && layout !== null,
    listener: {
      // Key frames may come in several parts. isFirst is passed on so that the stage can tell a
      // new shot from a continued one.
      onRecord(part, isFirst) {
        stage.rolling.add(part.keyframes, isFirst);
      },
      onStart() {
        stage.rolling.start();
        playPoolSound('strike', 0.9);
      },
      onImpact({ b, speed }) {
        playPoolSound(b === 'rail' ? 'rail' : 'hit', impactVolume(speed));
      },
      // A pocketed cue ball sounds as a foul and isn't listed. For an id already held the same
      // array is returned, so a repeated drop adds no duplicate and changes no state.
      onDrop({ id }) {
        playPoolSound(id === 'cue' ? 'foul' : 'pocket');
        if (id !== 'cue') setFallen((held) => (held.includes(id) ? held : [...held, id]));
      },
      // Hands the final balls to the stage, or an empty list if there is no state, and then clears
      // what belonged to the shot. Returning the held array when it is already empty avoids a
      // needless render.
      onRest(state) {
        stage.rolling.rest(listOf(state?.balls));
        setFallen((held) => (held.length > 0 ? [] : held));
        // If the result comes during the last shot, the sparks were never shown. Don't keep them for the next match.
        setCelebrating(false);
      },
      // Each ruling becomes a callout at the middle of the table's width, stacked downwards. With
      // a height of 500 the first is at 180 and the second at 214. Sparks and haptics follow only
      // if something was pocketed.
      onOutcome({ rulings, hasPocketed }) {
        poolCallouts(rulings, table.players, table.userId).forEach(({ text, color }, i) => {
          if (!layout) return;
          const y = layout.h * 0.36 + LINE_HEIGHT * i;
          callouts.current?.push({ text, color, x: layout.w / 2, y, big: true });
        });
        if (!hasPocketed) return;
        setCelebrating(true);
        tapSuccess();
      },
    },
  });
  const { match, shown: state, result, error, isInGame } = table;
  // The eight is pocketed and the result is about to arrive, so nobody may shoot any more.
  const isDecided = !!state?.balls.some(({ type, isPocketed }) => type === 'eight' && isPocketed);
  // From here on the turn ends and the play lasts as soon as the eight is down. Aiming, the turn
  // sound and the banner use these two values rather than those of the table, or the user could
  // still aim while the result is on its way.
  const isMyTurn = table.isMyTurn && !isDecided;
  const isPlaying = table.isPlaying || isDecided;
  const userId = table.userId ?? '';
  // Seats take their colours from SEAT_COLORS. The header, strip, banner and results all share
  // this one object, so a player looks the same in each.
  const people = peopleOf({
    match,
    players: table.players,
    result,
    myUserId: userId,
    frames: table.frames,
    colors: SEAT_COLORS,
  });
  // Either source is enough, as match or state may still be missing.
  const isPro = match?.gameMode === 'pro' || state?.mode === 'pro';
  // Stays undefined when nobody has the turn, and then no banner is shown.
  const turnUserId = table.turnPlayer && String(table.turnPlayer.userId);
  // Uses the table's own flag: waiting for the result after the eight has dropped is no animation,
  // so it mustn't count here.
  const isLate = useLateFrames(table.isPlaying);
  // The root ref goes on the outermost view; the rest goes to the pranks layer, and its cardRefs
  // and aim also to the players' cards.
  const { root, ...pranks } = usePranks({
    matchId: match?._id,
    players: table.players,
    myUserId: userId,
    roomId,
    onError: table.showError,
  });
  const aim = useAim({
    matchId: match?._id,
    state,
    isMyTurn,
    isPro,
    layout,
    handPos: stage.handPos,
    shoot: table.shoot,
    showError: table.setError,
  });
  // Plays when the flag turns true, not on each render. It also plays on mounting if the user
  // already has the turn, and stays silent if a turn goes on without the flag dropping.
  useEffect(() => {
    if (isMyTurn) playPoolSound('turn');
  }, [isMyTurn]);

  // Returns the result of table.start so that the entrance receives it.
  const start = () => {
    playPoolSound('start');
    return table.start();
  };
  const leave = () => confirmForfeit(people, table.forfeit);
  // Spectators and players who have quit have nothing to forfeit, so they get no leave button.
  const isSeated = people.ids.includes(userId) && !people.playerOf(userId)?.hasQuit;
  const isPlayedForUser = people.playerOf(userId)?.isAutoPlaying;

  // The running match comes first and needs match, state and isInGame together; then a result, and
  // otherwise the entrance. On Android, collapsable={false} keeps the root as a real native view,
  // which its ref depends on.
  return (
    <View ref={root} collapsable={false} style={styles.fill}>
      {match && state && isInGame ? (
        <>
          <GameHeader
            title={`POOL ${(match.gameMode ?? 'casual').toUpperCase()}`}
            matchId={match._id}
            infoLabel="Pool Rules"
            onInfo={openInfo}
            onLeave={isSeated && !result ? leave : undefined}
            onClose={onClose}
          />
          <PlayersStrip
            state={state}
            people={people}
            hostUserId={match.hostUserId}
            turnUserId={turnUserId}
            isPlaying={isPlaying}
            turnExpiresAt={table.turnExpiresAt}
            cardRefs={pranks.cardRefs}
            onPressPlayer={pranks.aim}
          />
          {isPlayedForUser ? (
            <TakeControlButton onPress={table.takeControl} style={styles.robot} />
          ) : (
            turnUserId && (
              <TurnBanner
                line={turnLine({
                  userId: turnUserId,
                  people,
                  isPlaying,
                  mustPlace: state.ballInHand && !aim.isPlaced,
                  mustCall: isPro && aim.calledPocket === null,
                })}
                color={people.colorOf(turnUserId)}
                isMine={turnUserId === userId}
                height={46}
              />
            )
          )}
          <PoolPlayView
            state={state}
            people={people}
            isMyTurn={isMyTurn}
            isPro={isPro}
            isReady={table.isRehearsed}
            fallen={fallen}
            layout={layout}
            onLayout={setLayout}
            stage={stage}
            motion={table.motion}
            isLate={isLate}
            aim={aim}
            onSpin={() => setSpinOpen(true)}
          >
            <CarromCallouts ref={callouts} />
            {layout && isCelebrating && (
              <View style={styles.burst}>
                <ParticleBurst
                  active
                  count={22}
                  color={hues.yellow[400]}
                  size={layout.w}
                  onDone={() => setCelebrating(false)}
                />
              </View>
            )}
          </PoolPlayView>
        </>
      ) : result ? (
        <MatchResults
          result={result}
          people={people}
          recordOf={(id) => {
            // The state can be missing, or the player may have no group yet; the record is then
            // undefined.
            const group = state?.players.find((player) => String(player.userId) === id)?.group;
            return group && groupWord(group);
          }}
          look={RESULTS_LOOK}
          onNewTable={table.reset}
          onClose={onClose}
        />
      ) : (
        <TableEntrance
          session={table}
          gameType="pool"
          meUserId={userId}
          spectators={roomMembers}
          title={t('pool.createTitle')}
          playerOptions={PLAYER_COUNTS}
          accent={GREEN}
          walletCoins={walletCoins}
          onStart={start}
          onInfo={openInfo}
          onClose={onClose}
        />
      )}
      <PranksLayer pranks={pranks} canThrow={isInGame} />
      <GameNotice text={error} />
      <SpinDialog
        visible={isSpinOpen}
        spin={aim.spin}
        onSpin={aim.setSpin}
        onClose={() => setSpinOpen(false)}
      />
      {infoVisible && <GameInfoModal gameKey="pool" visible onClose={closeInfo} />}
    </View>
  );
}

/**
 * The burst covers the whole table, so it must let touches through or aiming would stop while
 * sparks fly.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  burst: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  robot: { marginVertical: 4 },
});
