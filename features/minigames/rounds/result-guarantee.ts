// Makes sure that players see the result of each round on which they bet, and get their coins, exactly once:
// also after missed events or a restart.
import type { QueryClient } from '@tanstack/react-query';
import { invalidateWallet } from '@/hooks/use-wallet';
import { ApiError } from '@/lib/api/error';
import { applyWalletBalance } from '@/lib/balance-guard';
import { storage } from '@/lib/mmkv';
import { session } from '@/lib/session';
import { sleep } from '@/lib/time/sleep';
import type {
  RoundGame,
  RoundPhase,
  RoundResultAnswer,
  RoundSettlement,
  TileBets,
  TopEarner,
} from '@/shared/wire/minigames';
import { getRoundResult } from '../api';
import { symbolOf } from '../frame/winner';

/** The result of a round for the user, with unified field names. */
export interface RoundGameSettlement {
  roundId: string;
  game: RoundGame;
  /** All coins that the round has paid, including the stake. */
  netPayout: number;
  totalBet: number;
  multiplier: number;
  winningSector?: number;
  winningSymbol?: string;
  newBalanceCoins?: number;
  balanceVersion?: number;
  leaderboard?: TopEarner[];
  userResult: RoundSettlement;
}

interface Callbacks {
  /** Return false if the result can't be shown yet. It then doesn't count as shown. */
  onShowResult?: (settlement: RoundGameSettlement) => unknown;
  onApplyBalance?: (coins: number, balanceVersion?: number) => void;
}

interface Options extends Callbacks {
  game: RoundGame;
  queryClient: QueryClient;
  fetchRoundResultFn?: (game: RoundGame, roundId: string) => Promise<RoundResultAnswer | undefined>;
  storageOverride?: Pick<typeof storage, 'getString' | 'set' | 'remove'>;
}

export interface RoundData {
  roundId?: string;
  myBets?: TileBets;
  lastSettlement?: RoundSettlement | null;
  previousRoundId?: string;
  phase?: RoundPhase;
}

const LOADING_MS = 8_000;
const RETRY_WAITS_MS = [1_000, 2_000, 4_000, 8_000];
const MAX_ATTEMPTS = 5;
/** How many rounds are remembered per game. The server only reports the last two. */
const MAX_MARKED = 50;

const toNumber = (value: unknown): number => {
  const number = Number(value);
  return Number.isFinite(number) ? number : 0;
};

const stakeOf = ({ totalBet, bet, totalStake }: RoundSettlement) => totalBet ?? bet ?? totalStake;

/** Whether the response contains the user's own result, and not only the winner. */
const hasOwnPart = (answer: RoundResultAnswer): boolean =>
  !!(answer.userSettlement ?? answer.userResult ?? answer.settlement) ||
  [answer.netPayout, answer.net, answer.totalPayout, answer.totalBet, answer.bet, answer.totalStake].some(
    (coins) => coins !== undefined,
  );

/** Whether the server says that the user had no bet. It may have refused the bet, or given the stake back. */
const isWithoutBet = ({ netPayout, userResult }: RoundGameSettlement): boolean =>
  netPayout === 0 && stakeOf(userResult) === 0;

export class RoundResultGuaranteeController {
  private isSynced = false;
  private isTimeout = false;

  private readonly game: RoundGame;
  private readonly cache: QueryClient;
  private readonly fetchResult: NonNullable<Options['fetchRoundResultFn']>;
  private readonly store: NonNullable<Options['storageOverride']>;
  private callbacks: Callbacks;
  private timer?: ReturnType<typeof setTimeout>;
  /** Stakes that were placed before the round's id was known. */
  private unassigned = 0;
  private readonly stakes = new Map<string, number>();
  private readonly settlements = new Map<string, RoundGameSettlement>();
  private readonly fetching = new Set<string>();
  /** Values that did not fit into a full storage. */
  private readonly notStored = new Map<string, string>();
  /** Records are stored per user. */
  private readonly owner = session.userId();
  private readonly listeners = new Set<() => void>();
  private isClosed = false;

  constructor({ game, queryClient, fetchRoundResultFn, storageOverride, ...callbacks }: Options) {
    this.game = game;
    this.cache = queryClient;
    this.fetchResult = fetchRoundResultFn ?? getRoundResult;
    this.store = storageOverride ?? storage;
    this.callbacks = callbacks;
  }

  setCallbacks({
    onShowResult = this.callbacks.onShowResult,
    onApplyBalance = this.callbacks.onApplyBalance,
  }: Callbacks) {
    this.callbacks = { onShowResult, onApplyBalance };
  }

  subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  // Whether any data of a round has arrived

  getLoadingState = (): 'ready' | 'loading' | 'timeout' =>
    this.isSynced ? 'ready' : this.isTimeout ? 'timeout' : 'loading';

  startLoadingTimeout(ms = LOADING_MS): void {
    clearTimeout(this.timer);
    this.isClosed = false;
    this.isTimeout = false;
    this.timer = setTimeout(() => {
      if (this.isSynced) return;
      this.isTimeout = true;
      this.notify();
    }, ms);
  }

  retryConnection(sync?: () => unknown): void {
    this.isSynced = false;
    this.startLoadingTimeout();
    this.notify();
    sync?.();
  }

  /** Call it when data of a round has arrived from the server. */
  onSnapshotArrived({ roundId, myBets, lastSettlement, previousRoundId, phase }: RoundData): void {
    this.isSynced = true;
    this.isTimeout = false;
    clearTimeout(this.timer);
    if (roundId) {
      const staked = Object.values(myBets ?? {}).reduce((sum, coins) => sum + toNumber(coins), 0);
      this.raiseStake(roundId, staked);
    }
    const settledRound = lastSettlement?.roundId;
    if (lastSettlement && settledRound && [roundId, previousRoundId].includes(settledRound)) {
      this.cacheSettlement(settledRound, lastSettlement);
      const hasEnded = settledRound !== roundId || phase === 'result' || phase === 'betting';
      const hasStake = (this.settlements.get(settledRound)?.totalBet ?? 0) > 0;
      if (phase !== 'calculating' && hasEnded && hasStake) this.revealResultIfEligible(settledRound);
    }
    this.notify();
  }

  // Stakes

  recordBetPlaced(roundId: string | undefined, stake: number): void {
    const coins = Math.max(0, stake);
    if (!roundId) {
      this.unassigned += coins;
      return;
    }
    const total = (this.stakes.get(roundId) ?? 0) + coins + this.unassigned;
    this.unassigned = 0;
    this.stakes.set(roundId, total);
    this.write('pending_bet', roundId, String(total));
  }

  /** Sets the stake to the total that the server reports. Repeated reports must not add up. */
  private raiseStake(roundId: string, total: number): void {
    const missing = Math.max(0, total - (this.stakes.get(roundId) ?? 0));
    if (missing > 0 || this.unassigned > 0) this.recordBetPlaced(roundId, missing);
  }

  getBetStake(roundId?: string): number {
    if (!roundId) return this.unassigned;
    return (
      this.stakes.get(roundId) ||
      toNumber(this.read('pending_bet', roundId)) ||
      this.settlements.get(roundId)?.totalBet ||
      this.unassigned
    );
  }

  userHasBet = (roundId?: string): boolean => this.getBetStake(roundId) > 0 || this.unassigned > 0;

  // Settlements

  cacheSettlement(roundId: string | undefined, settlement: RoundSettlement): void {
    if (!roundId) return;
    const normalised = this.normalise(roundId, settlement);
    this.settlements.set(roundId, normalised);
    this.raiseStake(roundId, normalised.totalBet);
  }

  getCachedSettlement = (roundId: string): RoundGameSettlement | undefined => this.settlements.get(roundId);

  /** Call it when the wheel has stopped. */
  onSpinEnd(roundId?: string): void {
    if (roundId && this.userHasBet(roundId)) this.revealResultIfEligible(roundId);
  }

  /** Shows the results that were missed meanwhile. `inPlay` is the current round, which has no result yet. */
  onForegroundOrReconnect(inPlay?: string): void {
    for (const roundId of new Set([...this.stakes.keys(), this.lastUnseenRound(inPlay)]))
      if (roundId !== inPlay) this.revealResultIfEligible(roundId);
  }

  /**
   * The last round with a bet whose result was not shown, perhaps from before a restart. The server only
   * reports the latest round by itself.
   */
  private lastUnseenRound = (inPlay?: string): string | undefined =>
    this.markedRounds().findLast(
      (roundId) => roundId !== inPlay && this.read('pending_bet', roundId) && !this.isRoundShown(roundId),
    );

  revealResultIfEligible(roundId?: string): void {
    if (!roundId || !this.userHasBet(roundId) || this.isRoundShown(roundId)) return;
    const settlement = this.settlements.get(roundId);
    if (settlement) this.reveal(settlement);
    else void this.triggerRecoveryFetch(roundId);
  }

  /** Loads a result that no event has brought, and shows it. Retries with growing delays. */
  async triggerRecoveryFetch(roundId: string, attempts = MAX_ATTEMPTS): Promise<void> {
    if (this.fetching.has(roundId)) return;
    this.fetching.add(roundId);
    let hasNoResult = false;
    for (let attempt = 0; attempt < attempts && !this.isRoundShown(roundId); attempt++) {
      if (attempt > 0) await sleep(RETRY_WAITS_MS[attempt - 1]!);
      if (this.isRoundShown(roundId)) break;
      try {
        const answer = await this.fetchResult(this.game, roundId);
        hasNoResult = !answer || !hasOwnPart(answer);
        if (!answer || hasNoResult) continue;
        if (!this.isRoundShown(roundId)) {
          const settlement = this.settlementOf(roundId, answer);
          this.settlements.set(roundId, settlement);
          this.reveal(settlement);
          // Its balance is as old as the round. The player may have bought coins since.
          invalidateWallet(this.cache);
        }
        break;
      } catch (error) {
        // Retry after the next delay.
        hasNoResult = error instanceof ApiError && error.status === 404;
      }
    }
    this.fetching.delete(roundId);
    if (hasNoResult) this.forgetStake(roundId);
  }

  applySettlementBalanceOnce({ roundId, newBalanceCoins, balanceVersion }: RoundGameSettlement): void {
    if (!roundId || this.isBalanceCredited(roundId)) return;
    this.markBalanceCredited(roundId);
    if (typeof newBalanceCoins !== 'number') return;
    if (this.callbacks.onApplyBalance) this.callbacks.onApplyBalance(newBalanceCoins, balanceVersion);
    else applyWalletBalance(this.cache, newBalanceCoins, balanceVersion);
  }

  // Shown results and credited coins

  isRoundShown = (roundId?: string): boolean =>
    !!roundId &&
    (this.recall(this.keyOf('last_shown_round')) === roundId || this.read('shown_round', roundId) === 'true');

  markRoundShown(roundId?: string): void {
    if (!roundId) return;
    this.keep(this.keyOf('last_shown_round'), roundId);
    this.write('shown_round', roundId, 'true');
  }

  isBalanceCredited = (roundId?: string): boolean =>
    !!roundId && this.read('credited_round', roundId) === 'true';

  markBalanceCredited(roundId?: string): void {
    if (roundId) this.write('credited_round', roundId, 'true');
  }

  /** Call it when the game closes. Later results are still credited, but not shown. */
  destroy(): void {
    clearTimeout(this.timer);
    this.listeners.clear();
    this.isClosed = true;
  }

  private reveal(settlement: RoundGameSettlement): void {
    if (isWithoutBet(settlement)) {
      this.forgetStake(settlement.roundId);
      return;
    }
    this.applySettlementBalanceOnce(settlement);
    if (this.isClosed) return;
    if (this.callbacks.onShowResult?.(settlement) !== false) this.markRoundShown(settlement.roundId);
  }

  /** Forgets a stake for which the server has no result: it has never accepted the bet. */
  private forgetStake(roundId: string): void {
    this.stakes.delete(roundId);
    this.drop(this.keyOf('pending_bet', roundId));
  }

  private normalise(roundId: string, settlement: RoundSettlement): RoundGameSettlement {
    return {
      roundId,
      game: this.game,
      netPayout: settlement.netPayout ?? settlement.net ?? settlement.totalPayout ?? 0,
      totalBet: stakeOf(settlement) ?? 0,
      multiplier: settlement.multiplier ?? 0,
      winningSector: typeof settlement.winningSector === 'number' ? settlement.winningSector : undefined,
      winningSymbol: symbolOf(settlement),
      newBalanceCoins: settlement.newBalanceCoins ?? settlement.balance,
      balanceVersion: settlement.balanceVersion,
      leaderboard: settlement.leaderboard,
      userResult: settlement,
    };
  }

  private settlementOf(roundId: string, answer: RoundResultAnswer): RoundGameSettlement {
    const own = this.normalise(
      roundId,
      answer.userSettlement ?? answer.userResult ?? answer.settlement ?? answer,
    );
    const sector = answer.winningSector ?? (answer.winner === undefined ? undefined : Number(answer.winner));
    return {
      ...own,
      totalBet: own.totalBet || this.getBetStake(roundId),
      winningSector: sector === undefined || Number.isNaN(sector) ? own.winningSector : sector,
      winningSymbol: symbolOf(answer) ?? own.winningSymbol,
      multiplier: answer.multiplier ?? own.multiplier,
      leaderboard: answer.leaderboard ?? own.leaderboard,
    };
  }

  private keyOf = (mark: string, roundId = ''): string => `${mark}_${this.owner}_${this.game}_${roundId}`;

  private recall = (key: string): string | undefined => this.store.getString(key) ?? this.notStored.get(key);

  private keep(key: string, value: string): void {
    try {
      this.store.set(key, value);
    } catch {
      this.notStored.set(key, value);
    }
  }

  private drop(key: string): void {
    this.store.remove(key);
    this.notStored.delete(key);
  }

  private read = (mark: string, roundId: string) => this.recall(this.keyOf(mark, roundId));

  private write(mark: string, roundId: string, value: string): void {
    this.keep(this.keyOf(mark, roundId), value);
    this.forgetOldRounds(roundId);
  }

  /** Adds the round to the list of those with records, and deletes the records of the oldest ones. */
  private forgetOldRounds(roundId: string): void {
    const marked = this.markedRounds();
    if (marked.includes(roundId)) return;
    marked.push(roundId);
    for (const old of marked.splice(0, Math.max(0, marked.length - MAX_MARKED))) {
      for (const mark of ['pending_bet', 'shown_round', 'credited_round']) this.drop(this.keyOf(mark, old));
      // Without records, the round counts as not shown yet.
      this.stakes.delete(old);
      this.settlements.delete(old);
    }
    this.keep(this.keyOf('marked_rounds'), marked.join(','));
  }

  /** Oldest first. */
  private markedRounds = (): string[] =>
    (this.recall(this.keyOf('marked_rounds')) ?? '').split(',').filter(Boolean);

  private notify(): void {
    for (const listener of this.listeners) listener();
  }
}
