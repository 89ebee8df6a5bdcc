const DOUBLE_TAP_MS = 300;

/**
 * After a tap, another button may lie under the finger, such as a tile below a closed result. Use this to ignore the
 * second tap of a double tap, which would place a bet, open a chest or cash out.
 */
export class TapGuard {
  private startedAt = Number.NEGATIVE_INFINITY;

  start(): void {
    this.startedAt = performance.now();
  }

  /** Whether taps have to be ignored. */
  isOn(): boolean {
    return performance.now() - this.startedAt < DOUBLE_TAP_MS;
  }
}
