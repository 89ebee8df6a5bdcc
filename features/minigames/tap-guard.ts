const DOUBLE_TAP_MS = 300;

/**
 * After a tap, something else may lie under the finger: the board below a closed result, or a button for something else.
 * The second tap of a double tap must not pay for it.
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
