// Follows the rocket's rounds over REST and events, and takes the player's stakes and cash-outs to the server.
import {
  cashOutCrashRocket,
  getRoundGameSnapshot,
  placeCrashRocketBet,
  subscribeRoundGame,
  unsubscribeRoundGame,
} from '@/features/minigames/api';
import { invalidateWallet } from '@/hooks/use-wallet';
import { applyWalletBalance } from '@/lib/balance-guard';
import { doOnce } from '@/lib/deeds';
import {
  onCrashUserCashout,
  onRoundGamePhase,
  onRoundGameResult,
  onRoundGameSettled,
} from '@/lib/event-buses';
import { currentAppState, onAppStateChange } from '@/lib/platform/app-state';
import { queryClient } from '@/lib/query-client';
import { isOpenQuestion } from '@/lib/server-error';
import { sleep } from '@/lib/sleep';
import type {
  CashOutAnswer,
  RocketBetAnswer,
  RocketSnapshot,
  RoundPhaseEvent,
  RoundSettlement,
} from '@/shared/wire/minigames';
import { type CashOut, openRocket, type RocketEvent, type RocketState, rocketReducer } from './rocket-state';

export const GAME = 'crash-rocket';
const SUBSCRIBE_EVERY_MS = 20_000;
const OVERDUE_MS = 2_000;
const TIMEOUT_MS = 3_500;
const READ_AGAIN_MS = 1_500;

export interface RocketCallbacks {
  onSnapshot?: (snapshot: RocketSnapshot) => void;
  onLaunch?: (roundId: string) => void;
  /** No rocket is in the air any more. */
  onGround?: () => void;
  onBurst?: (roundId: string, hasLost: boolean) => void;
  onSettled?: (settlement: RoundSettlement) => void;
  onCashedOut?: () => void;
}

const messageOf = (error: unknown) => (error instanceof Error ? error.message : error);

export class RocketRounds {
  private callbacks: RocketCallbacks = {};
  private state = openRocket(Date.now());
  private readonly listeners = new Set<() => void>();
  private overdue?: ReturnType<typeof setTimeout>;
  private timeout?: ReturnType<typeof setTimeout>;
  private isOpen = false;

  getState = (): RocketState => this.state;

  subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  /** A method, because React Compiler passes over a hook that writes to a field. */
  setCallbacks(callbacks: RocketCallbacks): void {
    this.callbacks = callbacks;
  }

  open(): () => void {
    this.isOpen = true;
    this.follow();
    const ends = [
      onRoundGamePhase(GAME, (news) => this.onPhase(news as RoundPhaseEvent)),
      onRoundGameResult(GAME, ({ multiplier }) => this.onBurst(multiplier as number | undefined)),
      onRoundGameSettled(GAME, (settlement) => this.callbacks.onSettled?.(settlement as RoundSettlement)),
      onCrashUserCashout(({ game, multiplier, payout }) => {
        const cashOut = { multiplier, payout } as CashOut;
        if (game === GAME) this.apply({ type: 'notice', cashOut });
      }),
      onAppStateChange((state) => state === 'active' && this.follow()),
    ];
    const renewal = setInterval(() => {
      if (currentAppState() === 'active') void subscribeRoundGame(GAME).catch(() => {});
    }, SUBSCRIBE_EVERY_MS);
    return () => {
      this.isOpen = false;
      clearInterval(renewal);
      clearTimeout(this.overdue);
      clearTimeout(this.timeout);
      for (const end of ends) end();
      this.callbacks.onGround?.();
      void unsubscribeRoundGame(GAME).catch(() => {});
    };
  }

  retry = async (): Promise<void> => {
    this.apply({ type: 'retry' });
    if (!(await this.readSnapshot())) this.apply({ type: 'timeout' });
  };

  collect = (): void => this.apply({ type: 'collect' });

  /** Gives true once nothing of the stake is left to be sent. One at a time: the caller sees to it. */
  async bet(coins: number): Promise<boolean> {
    const { roundId, confirmedBet } = this.state;
    let answer: RocketBetAnswer;
    try {
      answer = await placeCrashRocketBet(coins, roundId);
    } catch (error) {
      console.warn('[CrashRocket] Bet failed:', messageOf(error));
      if (!isOpenQuestion(error)) return false;
      // The stake may lie at the server: offered again, it would be paid twice.
      while (this.isOpen && this.state.roundId === roundId && this.state.phase === 'betting') {
        if (await this.readSnapshot()) {
          const isTaken = this.state.confirmedBet > confirmedBet;
          if (isTaken) invalidateWallet();
          return isTaken;
        }
        await sleep(READ_AGAIN_MS);
      }
      return false;
    }
    if (!answer?.success) return false;
    applyWalletBalance(queryClient, answer.newBalanceCoins, answer.balanceVersion);
    const total = confirmedBet + (answer.actualTotalBet ?? coins);
    if (roundId) this.apply({ type: 'staked', roundId, total });
    // Sent before any round was known here.
    else await this.readSnapshot();
    return true;
  }

  async cashOut(): Promise<void> {
    const { roundId } = this.state;
    let answer: CashOutAnswer;
    try {
      answer = await doOnce({
        name: `cash out ${roundId}`,
        ask: (key) => cashOutCrashRocket(roundId, key),
        mayRepeat: true,
      });
    } catch (error) {
      console.warn('[CrashRocket] Cashout failed:', messageOf(error));
      invalidateWallet();
      return;
    }
    if (!answer?.success) return;
    const { multiplier = 1, payout = 0, newBalanceCoins } = answer;
    applyWalletBalance(queryClient, newBalanceCoins);
    // That balance has no version and may be refused: the wallet itself knows.
    invalidateWallet();
    if (!this.isOpen) return;
    this.apply({ type: 'cashedOut', roundId, cashOut: { multiplier, payout } });
    this.callbacks.onCashedOut?.();
  }

  private follow(): void {
    void subscribeRoundGame(GAME).catch(() => {});
    void this.readSnapshot();
  }

  private async readSnapshot(): Promise<boolean> {
    try {
      const snapshot = await getRoundGameSnapshot<RocketSnapshot>(GAME);
      if (!this.isOpen) return true;
      this.callbacks.onSnapshot?.(snapshot);
      this.apply({ type: 'snapshot', snapshot });
      return true;
    } catch (error) {
      console.warn('[CrashRocket] Snapshot failed:', error);
      return false;
    }
  }

  private onPhase(news: RoundPhaseEvent): void {
    const before = this.state;
    this.apply({ type: 'phase', news });
    const { phase, roundId } = this.state;
    if (phase === before.phase && roundId === before.roundId) return;
    if (phase === 'calculating') this.callbacks.onLaunch?.(roundId);
    else this.callbacks.onGround?.();
  }

  private onBurst(multiplier?: number): void {
    const { confirmedBet, myCashout, roundId } = this.state;
    this.apply({ type: 'burst', multiplier });
    this.callbacks.onGround?.();
    this.callbacks.onBurst?.(roundId, confirmedBet > 0 && !myCashout);
  }

  private apply(event: RocketEvent): void {
    const before = this.state;
    this.state = rocketReducer(before, event, Date.now());
    if (this.state === before) return;
    this.watchFlight(before);
    for (const listener of this.listeners) listener();
  }

  /** A burst that nobody tells of must not keep the player waiting for ever. */
  private watchFlight(before: RocketState): void {
    const { phase, flightEndsAt, stalled } = this.state;
    const hasChanged =
      phase !== before.phase || flightEndsAt !== before.flightEndsAt || stalled !== before.stalled;
    if (!hasChanged) return;
    clearTimeout(this.overdue);
    clearTimeout(this.timeout);
    if (stalled) this.timeout = setTimeout(() => this.apply({ type: 'timeout' }), TIMEOUT_MS);
    else if (phase === 'calculating' && flightEndsAt > 0) {
      const wait = Math.max(0, flightEndsAt + OVERDUE_MS - Date.now());
      this.overdue = setTimeout(() => this.apply({ type: 'overdue' }), wait);
    }
  }
}
