// Runs the opening of a chest: the request runs during the animation, and the lid opens when both are ready.
import { sleep } from '@/lib/time/sleep';
import type { ChestPrize, ChestTier } from '@/shared/wire/minigames';
import type { BoxTier } from '../rules/tiers';

/** The open chest is shown for at least this long, even if the response was late. */
const MIN_OPEN_MS = 900;

export type ChestState = 'idle' | 'opening' | 'unlocked';

interface ChestHost {
  send: (tier: ChestTier) => Promise<ChestPrize>;
  show: (state: ChestState) => void;
  onReveal: (prize: ChestPrize) => void;
  /** Updates the wallet with the balance from the response. */
  onBalance: (coins: number) => void;
  onPrize: (prize: ChestPrize, tier: ChestTier) => void;
  onFail: (error: unknown) => void;
  /** Loads the wallet and the history again. */
  reload: () => void;
}

export class ChestRun {
  private state: ChestState = 'idle';
  /** The number of the latest chest. Earlier ones, whose animation was skipped, no longer change the screen. */
  private current = 0;
  /** Reports the prize of the current chest. Set once the response has arrived. */
  private givePrize?: () => void;

  constructor(private readonly host: ChestHost) {}

  async open({ id, openAt, total }: BoxTier): Promise<void> {
    if (this.isBusy()) return;
    const number = ++this.current;
    const isCurrent = () => this.current === number;
    const startedAt = Date.now();
    this.givePrize = undefined;
    this.become('opening');
    try {
      const prize = await this.host.send(id);
      let isGiven = false;
      const give = () => {
        if (!isGiven) this.host.onPrize(prize, id);
        isGiven = true;
      };
      if (isCurrent()) this.givePrize = give;
      const untilLidOpens = openAt - (Date.now() - startedAt);
      if (untilLidOpens > 0) await sleep(untilLidOpens);
      if (isCurrent()) {
        if (this.isBusy()) this.become('unlocked');
        this.host.onReveal(prize);
      }
      if (typeof prize.newBalanceCoins === 'number') this.host.onBalance(prize.newBalanceCoins);
      await sleep(Math.max(MIN_OPEN_MS, total - openAt));
      if (isCurrent()) this.become('idle');
      give();
    } catch (error) {
      if (isCurrent()) this.become('idle');
      this.host.onFail(error);
    }
    this.host.reload();
  }

  /** Ends the animation. If the response hasn't arrived yet, the prize is shown later. */
  skip(): void {
    if (!this.isBusy()) return;
    this.become('idle');
    this.givePrize?.();
    this.host.reload();
  }

  private isBusy(): boolean {
    return this.state !== 'idle';
  }

  private become(state: ChestState): void {
    this.state = state;
    this.host.show(state);
  }
}
