// Follows the rounds of a lucky game: phase, time, results, and what the user gets ("settlements"). Contains no UI.

import { invalidateWallet } from '@/hooks/use-wallet';
import { applyWalletBalance } from '@/lib/balance-guard';
import {
  getLatestRoundSettlement,
  onRoundBetConfirmed,
  onRoundGamePhase,
  onRoundGameResult,
  onRoundGameSettled,
} from '@/lib/event-buses';
import { currentAppState, onAppStateChange } from '@/lib/platform/app-state';
import { queryClient } from '@/lib/query-client';
import { serverNow } from '@/lib/time/server-clock';
import { sleep } from '@/lib/time/sleep';
import { ViewModel } from '@/lib/view-model';
import { betsByKey, type TileGame } from '@/shared/round-rules';
import type {
  BetConfirmedEvent,
  GameOdds,
  HotTarget,
  RoundPhase,
  RoundPhaseEvent,
  RoundResult,
  RoundSettlement,
  RoundSnapshot,
  RoundWinner,
} from '@/shared/wire/minigames';
import { getGameOdds, getRoundGameSnapshot, subscribeRoundGame, unsubscribeRoundGame } from '../api';
import { symbolOf } from '../frame/winner';
import { type BetBookView, RoundGameDeltaEngine } from './bet-book';

export interface RoundCallbacks {
  onSpinStart?: (outcome: RoundWinner) => void;
  onSpinResult?: (result: RoundResult) => void;
  onUserSettled?: (settlement: RoundSettlement) => void;
}

export interface RoundView {
  phase: RoundPhase;
  secondsLeft: number;
  /** Empty while the game is closed or still loading. */
  roundId: string;
  isLocked: boolean;
  /** In server time. */
  endsAt: number;
  lastResult: RoundResult | null;
  userSettlement: RoundSettlement | null;
  todayWinnings: number;
  /** What all players have staked today. Games call it "jackpot". */
  todayTotalWagered: number | null;
  hotTarget: HotTarget | null;
  odds: GameOdds | null;
  book: BetBookView;
}

const PHASE_ORDER: Record<string, number> = { betting: 1, calculating: 2, result: 3 };
const orderOf = (phase: string): number => PHASE_ORDER[phase] ?? 0;

const TICK_MS = 250;
/** Lock this long before the end, because later bets would arrive too late. */
const LOCK_BEFORE_END_MS = 500;
const SUBSCRIBE_EVERY_MS = 20_000;
const OVERDUE_MS = 1_500;
const OVERDUE_READ_EVERY_MS = 3_000;
const LONGEST_CALCULATION_MS = 4_000;
const SETTLEMENT_WAIT_MS = 800;
const RETRY_MS = 1_500;
const MAX_READS = 3;
const RESYNC_WAITS_MS = [0, 600, 1_500, 3_000];

const isNumber = (value: unknown): value is number => typeof value === 'number' && !Number.isNaN(value);
const balanceOf = ({ balance, newBalanceCoins }: RoundSettlement) => balance ?? newBalanceCoins;
/** When the server has sent this. Servers have two names for it. */
const sentAtOf = (news: Pick<RoundPhaseEvent, 'serverNow' | 'serverTime'>) =>
  news.serverNow ?? news.serverTime;

export class RoundEngine extends ViewModel<RoundView> {
  readonly book = new RoundGameDeltaEngine((bets) => betsByKey(this.game, bets));
  callbacks: RoundCallbacks = {};

  protected view: RoundView;
  /** Clock of the phone minus clock of the server, in milliseconds. */
  private clockOffset = Date.now() - serverNow();
  private roundId = '';
  /** Id of the round whose result was passed on last. */
  private lastResultRound?: string;
  /** Id of the round whose settlement was passed on last. */
  private settledRound?: string;
  /** A settlement that arrived during the spin. */
  private deferred: RoundSettlement | null = null;
  private lastOverdueRead = 0;
  /** Server time of the last phase event. Older snapshots belong to an earlier phase. */
  private phaseSentAt = 0;
  private isOpen = false;
  private watchdog?: ReturnType<typeof setTimeout>;
  private retry?: ReturnType<typeof setTimeout>;

  constructor(readonly game: TileGame) {
    super();
    this.view = {
      phase: 'betting',
      secondsLeft: 15,
      roundId: '',
      isLocked: true,
      endsAt: 0,
      lastResult: null,
      userSettlement: null,
      todayWinnings: 0,
      todayTotalWagered: null,
      hotTarget: null,
      odds: null,
      book: this.book.getState(),
    };
    this.book.subscribe((book) => this.show({ book }));
    this.book.onBetSuccess = ({ newBalanceCoins, balanceVersion }) => {
      applyWalletBalance(queryClient, newBalanceCoins, balanceVersion);
    };
    this.book.onNeedResync = () => void this.resync();
    getGameOdds(game).then(
      (odds) => this.show({ odds }),
      () => {},
    );
  }

  getServerNow = (): number => Date.now() - this.clockOffset;

  /** Follows the rounds. Returns the function that stops it. */
  open(): () => void {
    this.isOpen = true;
    void this.follow();
    const subscriptions = [
      onRoundGamePhase(this.game, (event) => this.onPhase(event as RoundPhaseEvent)),
      onRoundGameResult(this.game, (event) => this.onResult(event as RoundResult)),
      onRoundBetConfirmed(this.game, (event) => this.onBetConfirmed(event as BetConfirmedEvent)),
      onRoundGameSettled(this.game, (event) => this.onSettled(event as RoundSettlement)),
      onAppStateChange((state) => {
        if (state === 'active') void this.follow();
        else this.unfollow();
      }),
    ];
    const timers = [
      setInterval(() => this.checkTime(), TICK_MS),
      setInterval(() => {
        if (currentAppState() === 'active') void subscribeRoundGame(this.game).catch(() => {});
      }, SUBSCRIBE_EVERY_MS),
    ];
    return () => {
      this.isOpen = false;
      for (const timer of timers) clearInterval(timer);
      for (const end of subscriptions) end();
      clearTimeout(this.watchdog);
      clearTimeout(this.retry);
      this.unfollow();
      this.show({ isLocked: true, roundId: '', endsAt: 0 });
    };
  }

  syncSnapshot = async (attempt = 0): Promise<void> => {
    let snapshot: RoundSnapshot;
    try {
      snapshot = await getRoundGameSnapshot(this.game);
    } catch {
      if (attempt + 1 >= MAX_READS || !this.isOpen) return;
      clearTimeout(this.retry);
      this.retry = setTimeout(() => void this.syncSnapshot(attempt + 1), RETRY_MS);
      return;
    }
    if (!this.isOpen || !snapshot) return;
    const isOld = (sentAtOf(snapshot) ?? this.phaseSentAt) < this.phaseSentAt;
    if (!isOld) this.applySnapshot(snapshot);
    else if (attempt + 1 < MAX_READS) await this.syncSnapshot(attempt + 1);
  };

  private async follow(): Promise<void> {
    await subscribeRoundGame(this.game).catch(() => {});
    if (this.isOpen) await this.syncSnapshot();
  }

  private unfollow(): void {
    this.book.flushOnClose();
    void unsubscribeRoundGame(this.game).catch(() => {});
  }

  private applySnapshot(snapshot: RoundSnapshot): void {
    const { lastResult, lastSettlement, myBets } = snapshot;
    const phase = snapshot.phase ?? this.view.phase;
    const roundId = snapshot.roundId ?? this.roundId;
    const isNew = roundId !== this.roundId;
    // This balance has no version, so the cache may reject it. Then reload the wallet.
    if (isNumber(snapshot.balance) && !applyWalletBalance(queryClient, snapshot.balance)) invalidateWallet();
    this.syncClock(snapshot);
    this.roundId = roundId;
    const pushed = getLatestRoundSettlement(this.game) as RoundSettlement | undefined;
    const known = lastSettlement ?? (isNew ? null : this.view.userSettlement);
    // Do this before showing the round, so that it doesn't appear with the bets of the previous one.
    this.book.setRound(roundId, phase);
    this.show({
      phase,
      roundId,
      endsAt: snapshot.endsAt ?? this.view.endsAt,
      userSettlement: pushed && pushed.roundId === roundId ? pushed : known,
      ...this.figuresOf(snapshot),
    });
    if (myBets) this.book.syncConfirmedBets(myBets);

    if (lastResult && this.lastResultRound !== roundId) {
      this.show({ lastResult });
      if (phase === 'calculating' && lastResult.roundId === roundId && symbolOf(lastResult)) {
        this.lastResultRound = roundId;
        this.callbacks.onSpinResult?.(lastResult);
      }
    }
    if (phase !== 'calculating') {
      const settlement = lastSettlement ?? pushed;
      const isWanted =
        settlement?.roundId !== undefined &&
        [roundId, lastResult?.roundId].includes(settlement.roundId) &&
        settlement.roundId !== this.settledRound;
      if (!this.passOnDeferred() && isWanted) this.hand(settlement);
    }
    this.tick();
  }

  private onPhase(event: RoundPhaseEvent): void {
    const phase = event.phase ?? this.view.phase;
    const isNew = event.roundId !== undefined && event.roundId !== this.roundId;
    // An outdated event must not bring back an earlier phase.
    if (!isNew && orderOf(phase) < orderOf(this.view.phase)) return;
    this.syncClock(event);
    this.phaseSentAt = sentAtOf(event) ?? 0;
    if (isNew) this.roundId = event.roundId ?? '';
    this.book.setRound(this.roundId, phase);
    this.show({
      phase,
      // Without an id, nobody knows for which round a bet would count. The board stays closed until an event or a snapshot
      // names the round. In the other phases, the wheel needs the id to turn.
      roundId: event.roundId ?? (phase === 'betting' ? '' : this.roundId),
      endsAt: event.endsAt ?? this.view.endsAt,
      ...(isNew && !this.deferred && { userSettlement: null }),
      ...this.figuresOf(event),
    });
    this.tick();

    clearTimeout(this.watchdog);
    if (phase === 'calculating') {
      if (event.outcome) this.callbacks.onSpinStart?.(event.outcome);
      this.watchdog = setTimeout(() => {
        if (this.view.phase === 'calculating') void this.syncSnapshot();
      }, LONGEST_CALCULATION_MS);
      return;
    }
    if (!this.passOnDeferred() && phase === 'result') void this.lookForSettlement(this.roundId);
  }

  private onResult(result: RoundResult): void {
    this.lastResultRound = result.roundId;
    clearTimeout(this.watchdog);
    this.show({ lastResult: result });
    this.callbacks.onSpinResult?.(result);
  }

  private onBetConfirmed(event: BetConfirmedEvent): void {
    if (event.roundId !== this.roundId) return;
    const { newBalanceCoins, balanceVersion } = event;
    const bets = event.userBets ?? event.confirmedBets;
    if (bets) this.book.syncConfirmedBets(bets, newBalanceCoins);
    if (!isNumber(newBalanceCoins)) return;
    applyWalletBalance(queryClient, newBalanceCoins, balanceVersion);
    invalidateWallet();
  }

  private onSettled(settlement: RoundSettlement): void {
    this.applySettled(settlement);
    this.show(this.figuresOf(settlement));
    // Don't reveal the result before the wheel has stopped.
    if (this.isOpen && this.view.phase === 'calculating') this.deferred = settlement;
    else this.hand(settlement);
  }

  /** Loads a result that no event has reported. */
  private async lookForSettlement(roundId: string): Promise<void> {
    await sleep(SETTLEMENT_WAIT_MS);
    const isWanted = () =>
      this.isOpen &&
      this.roundId === roundId &&
      this.view.phase === 'result' &&
      this.view.userSettlement === null;
    if (!isWanted()) return;
    const snapshot = await getRoundGameSnapshot(this.game).catch(() => undefined);
    const settlement = snapshot?.lastSettlement;
    if (settlement?.roundId !== roundId || !isWanted()) return;
    this.applySettled(settlement);
    this.hand(settlement);
  }

  private async resync(): Promise<void> {
    const { roundId } = this;
    for (const wait of RESYNC_WAITS_MS) {
      await sleep(wait);
      try {
        const snapshot = await getRoundGameSnapshot(this.game);
        if (snapshot.roundId === this.roundId && roundId === this.roundId && snapshot.myBets)
          this.book.syncConfirmedBets(snapshot.myBets);
        return invalidateWallet();
      } catch {
        // Retry after the next delay.
      }
    }
  }

  private applySettled(settlement: RoundSettlement): void {
    const balance = balanceOf(settlement);
    if (!isNumber(balance)) return;
    this.book.setSettledBalance(balance);
    applyWalletBalance(queryClient, balance, settlement.balanceVersion, { isSettlement: true });
    invalidateWallet();
  }

  /** Passes the settlement on to the game. */
  private hand(settlement: RoundSettlement): void {
    this.settledRound = settlement.roundId;
    this.show({ userSettlement: settlement, ...this.figuresOf(settlement) });
    this.callbacks.onUserSettled?.(settlement);
  }

  private passOnDeferred(): boolean {
    const { deferred } = this;
    if (!deferred) return false;
    this.deferred = null;
    this.hand(deferred);
    return true;
  }

  private syncClock(news: RoundPhaseEvent | RoundSnapshot): void {
    const now = sentAtOf(news);
    if (now) this.clockOffset = Date.now() - now;
  }

  private figuresOf(source: Pick<RoundSnapshot, 'todayWinnings' | 'todayTotalWagered' | 'hotTarget'>) {
    const { todayWinnings, todayTotalWagered, hotTarget } = source;
    return {
      ...(isNumber(todayWinnings) && { todayWinnings }),
      ...(isNumber(todayTotalWagered) && { todayTotalWagered }),
      ...(hotTarget && { hotTarget }),
    };
  }

  private checkTime(): void {
    this.tick();
    const { endsAt } = this.view;
    const now = Date.now();
    // Voice continues in the background, but the game doesn't need updates there.
    const isActive = currentAppState() === 'active';
    const isOverdue = endsAt > 0 && this.getServerNow() - endsAt > OVERDUE_MS;
    if (!isActive || !isOverdue || now - this.lastOverdueRead <= OVERDUE_READ_EVERY_MS) return;
    this.lastOverdueRead = now;
    void this.syncSnapshot();
  }

  /** Uses the clock instead of counting down, so that a late tick can't extend the betting time. */
  private tick(): void {
    const { endsAt, phase } = this.view;
    if (!endsAt) return;
    const left = Math.max(0, endsAt - this.getServerNow());
    const isLocked = phase !== 'betting' || left <= LOCK_BEFORE_END_MS;
    this.show({ secondsLeft: Math.ceil(left / 1_000), isLocked });
    this.book.setRound(this.roundId, phase, isLocked);
  }

  private show(change: Partial<RoundView>): void {
    const keys = Object.keys(change) as (keyof RoundView)[];
    if (!this.view || keys.every((key) => Object.is(this.view[key], change[key]))) return;
    this.change(change);
  }
}
