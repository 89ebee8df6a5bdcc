/**
 * Timers that can be cancelled together. A cancelled pause never resolves, so the code after it doesn't run.
 */
export class Waits {
  private readonly timers = new Set<ReturnType<typeof setTimeout>>();

  after(ms: number, run: () => void): void {
    const timer = setTimeout(() => {
      this.timers.delete(timer);
      run();
    }, ms);
    this.timers.add(timer);
  }

  pause(ms: number): Promise<void> {
    return new Promise((done) => this.after(ms, done));
  }

  /** Cancels all timers. */
  drop(): void {
    for (const timer of this.timers) clearTimeout(timer);
    this.timers.clear();
  }
}
