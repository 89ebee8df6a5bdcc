// The logic that the wheels, the fruit game and 77 Deza share: rounds, bets, the spin and its result. Contains no UI.
import { onAppForeground } from '@/lib/app-activity';
import { remember, storage } from '@/lib/mmkv';
import { queryClient } from '@/lib/query-client';
import { ViewModel } from '@/lib/view-model';
import { FIRST_COMBO, type RoundOutcome, type TileGame } from '@/shared/round-rules';
import type { RoundPhase, RoundResult, RoundWinner, TopEarner } from '@/shared/wire/minigames';
import type { BetCall } from '../rounds/bet-book';
import { type RoundGameSettlement, RoundResultGuaranteeController } from '../rounds/result-guarantee';
import { RoundEngine } from '../rounds/round-engine';
import { TapGuard } from '../tap-guard';
import type { SpinAnimation, SpinState } from './running-light';
import { symbolOf, winnerOf } from './winner';

export interface ShownResult {
  roundId: string;
  winner: RoundOutcome;
  /** How many times its stake the winning tile has paid. 0 if the server hasn't sent it. */
  multiplier: number;
  /** What the round has paid to the player. The stake is not subtracted. */
  won: number;
  bet: number;
  leaderboard?: TopEarner[];
}

/** Moments at which a game plays a sound or vibrates. */
export type Moment = 'bet' | 'step' | 'spinEnd' | 'lost' | 'won' | 'wonBig' | 'wonMixed';

interface GameView {
  /** Set while the result's card is open. */
  result: ShownResult | null;
  /** Latest winners, newest first. */
  recent: string[];
}

/** Taps are sent together after a pause of this length. */
const FLUSH_MS = 120;
/** A big win pays at least this many times the stake. */
const BIG_WIN = 5;

function storedHistory(key: string): string[] {
  try {
    const kept: unknown = JSON.parse(storage.getString(key) ?? '');
    return Array.isArray(kept) ? kept.map(String) : [];
  } catch {
    return [];
  }
}

export class RoundGameController<
  Animation extends SpinAnimation = SpinAnimation,
> extends ViewModel<GameView> {
  readonly engine: RoundEngine;
  readonly results: RoundResultGuaranteeController;
  readonly animation: Animation;
  /** Is on just after a result was closed. */
  readonly guard = new TapGuard();

  private onMoment?: (moment: Moment) => void;
  protected view: GameView;
  private readonly historyKey: string;
  /** Winners by round id. They are known before they may be shown. */
  private winners = new Map<string, RoundOutcome>();
  private phase?: RoundPhase;
  private roundId = '';
  /** The values last passed to `results`. */
  private lastInputs: unknown[] = [];

  constructor(
    readonly game: TileGame,
    createAnimation: (read: () => SpinState) => Animation,
    private readonly sendBet: BetCall,
  ) {
    super();
    this.historyKey = `last_history_${game}`;
    this.view = { result: null, recent: storedHistory(this.historyKey) };
    this.engine = new RoundEngine(game);
    this.engine.callbacks = {
      onSpinStart: (outcome) => this.keepWinner(outcome.roundId || this.engine.getView().roundId, outcome),
      onSpinResult: (result) => this.onResult(result),
      onUserSettled: (settlement) => {
        this.results.cacheSettlement(settlement.roundId, settlement);
        this.results.revealResultIfEligible(settlement.roundId);
      },
    };
    this.results = new RoundResultGuaranteeController({
      game,
      queryClient,
      onShowResult: (settlement) => this.reveal(settlement),
    });
    this.animation = createAnimation(() => {
      const { roundId, endsAt } = this.engine.getView();
      return { roundId, endsAt, now: this.engine.getServerNow(), winner: this.winners.get(roundId) };
    });
    this.animation.onStep = () => this.onMoment?.('step');
    this.animation.onRest = (roundId) => {
      // The animation may stop just before the phase ends. The server has no result until then, so don't ask yet.
      if (this.results.getCachedSettlement(roundId) || this.engine.getView().phase !== 'calculating')
        this.results.onSpinEnd(roundId);
    };
    this.animation.onLate = (roundId) => {
      void this.engine.syncSnapshot();
      if (this.results.userHasBet(roundId)) void this.results.triggerRecoveryFetch(roundId);
    };
  }

  /** A setter, because React Compiler skips hooks that assign to a field. */
  setOnMoment(onMoment: (moment: Moment) => void): void {
    this.onMoment = onMoment;
  }

  /** Follows the rounds. Returns the function that stops it. */
  open(): () => void {
    this.phase = undefined;
    this.roundId = '';
    this.lastInputs = [];
    this.results.startLoadingTimeout();
    const endings = [
      this.engine.subscribe(() => this.follow()),
      onAppForeground(() => this.showMissed()),
      this.engine.open(),
    ];
    return () => {
      this.leaveSpin();
      for (const end of endings) end();
      this.results.destroy();
    };
  }

  /** Bets the same amount on each tile. Returns false if no bet was taken. */
  bet(tiles: readonly string[], coins: number, walletCoins?: number): boolean {
    const { phase, roundId, isLocked } = this.engine.getView();
    if (isLocked || phase !== 'betting' || !roundId || coins < 1 || this.guard.isOn()) return false;
    const { book } = this.engine;
    const taken = tiles.filter((tile) => book.addBet(tile, coins, walletCoins, this.sendBet));
    if (taken.length > 0) this.results.recordBetPlaced(roundId, coins * taken.length);
    book.scheduleFlush(FLUSH_MS);
    this.onMoment?.('bet');
    return taken.length > 0;
  }

  closeResult = (): void => {
    this.guard.start();
    this.change({ result: null });
  };

  private follow(): void {
    const { phase, roundId, lastResult, userSettlement, confirmedBets } = this.state();
    if (!roundId) return;
    const [phaseBefore, roundBefore] = [this.phase, this.roundId];
    this.phase = phase;
    this.roundId = roundId;
    if (phase !== phaseBefore || roundId !== roundBefore) this.handlePhaseChange(phaseBefore, roundBefore);

    const current = [roundId, phase, userSettlement, lastResult, JSON.stringify(confirmedBets)];
    if (current.every((one, place) => one === this.lastInputs[place])) return;
    const isFirst = this.lastInputs.length === 0;
    this.lastInputs = current;
    if (lastResult) this.keepWinner(lastResult.roundId, lastResult);
    const winner = this.winners.get(roundId);
    // Players who open the game during this phase learn the winner only now.
    if (phase === 'result' && winner) this.animation.showWinner(winner);
    this.noteHistory(lastResult);
    // The phase belongs to the current round. A result of the previous one can be shown in any phase.
    const isCurrent = userSettlement?.roundId === roundId;
    this.results.onSnapshotArrived({
      roundId,
      previousRoundId: lastResult?.roundId,
      lastSettlement: userSettlement,
      myBets: confirmedBets,
      phase: isCurrent ? phase : undefined,
    });
    if (isFirst) this.showMissed();
  }

  private showMissed(): void {
    const { phase, roundId } = this.engine.getView();
    this.results.onForegroundOrReconnect(phase === 'result' ? undefined : roundId);
  }

  private state() {
    const { book, ...view } = this.engine.getView();
    return { ...view, confirmedBets: book.confirmedBets };
  }

  /** Handles a change of the phase or the round. */
  private handlePhaseChange(phaseBefore: RoundPhase | undefined, roundBefore: string): void {
    if (phaseBefore === 'calculating') this.onMoment?.('spinEnd');
    if (this.phase === 'calculating') this.animation.start();
    else {
      this.animation.stop();
      this.animation.showWinner(this.phase === 'result' ? this.winners.get(this.roundId) : null);
    }
    const isOver = this.phase === 'result' || roundBefore !== this.roundId;
    if (isOver) this.results.onSpinEnd(roundBefore);
  }

  private onResult(result: RoundResult): void {
    const { roundId, userResult } = result;
    if (!roundId) return;
    this.keepWinner(roundId, result);
    if (!userResult) return;
    const { winningSector, multiplier, leaderboard } = result;
    this.results.cacheSettlement(roundId, {
      winningSector,
      winningSymbol: symbolOf(result),
      multiplier,
      leaderboard,
      ...userResult,
    });
    if (this.engine.getView().phase !== 'calculating') this.results.revealResultIfEligible(roundId);
  }

  /** Opens the result's card, however the result arrived. Returns false if it can't be shown yet. */
  private reveal(settlement: RoundGameSettlement): boolean {
    const { roundId, netPayout, totalBet, multiplier, newBalanceCoins, leaderboard } = settlement;
    const { phase, roundId: current, lastResult } = this.engine.getView();
    // The light is still running.
    if (phase === 'calculating' && roundId === current && !this.animation.getLights().winner) return false;
    const winner = winnerOf(this.game, settlement) ?? this.winners.get(roundId);
    if (!winner) {
      void this.results.triggerRecoveryFetch(roundId);
      return false;
    }
    const bet = totalBet || Math.max(1, this.results.getBetStake(roundId));
    if (newBalanceCoins && roundId === current) this.engine.book.setSettledBalance(newBalanceCoins);
    if (phase !== 'calculating') this.animation.showWinner(winner);
    const earners = leaderboard ?? (lastResult?.roundId === roundId ? lastResult.leaderboard : undefined);
    this.change({ result: { roundId, winner, multiplier, won: netPayout, bet, leaderboard: earners } });
    if (netPayout <= 0) this.onMoment?.('lost');
    else if (winner.sector >= FIRST_COMBO) this.onMoment?.('wonMixed');
    else this.onMoment?.(netPayout >= BIG_WIN * bet ? 'wonBig' : 'won');
    return true;
  }

  /** If the result is already known when the player leaves during the spin, it isn't shown to them later. */
  private leaveSpin(): void {
    this.animation.stop();
    const settlement = this.results.getCachedSettlement(this.roundId);
    if (this.phase !== 'calculating' || !settlement || !this.winners.has(this.roundId)) return;
    this.results.applySettlementBalanceOnce(settlement);
    this.results.markRoundShown(this.roundId);
  }

  private keepWinner(roundId: string | undefined, source: RoundWinner): void {
    const winner = winnerOf(this.game, source);
    if (!roundId || !winner) return;
    // Only the latest rounds are needed.
    this.winners = new Map([...this.winners].filter(([id]) => id !== roundId).slice(-3));
    this.winners.set(roundId, winner);
  }

  private noteHistory(lastResult: RoundResult | null): void {
    const history = lastResult?.history;
    if (!lastResult || !Array.isArray(history) || history.length === 0) return;
    const isSpinning = this.phase === 'calculating';
    // Don't list the winner before the light has reached it.
    const isEarly = isSpinning && lastResult.roundId === this.roundId && history.length > 1;
    const recent = (isEarly ? history.slice(1) : history).map((entry) => this.symbolOfEntry(entry));
    if (recent.join() !== this.view.recent.join()) this.change({ recent });
    if (!isSpinning) remember(this.historyKey, JSON.stringify(recent));
  }

  private symbolOfEntry(entry: string | number): string {
    const tile =
      typeof entry === 'number' && entry < FIRST_COMBO ? winnerOf(this.game, { winningSector: entry }) : null;
    return tile?.symbol ?? String(entry);
  }
}
