/** How far a screen's user is on the way out. What happens when the screen goes depends on it. */
export class WayOut {
  isMounted = false;
  isLeaving = false;
  /** Leaving for good, not minimising. */
  isExiting = false;

  mount(): () => void {
    this.isMounted = true;
    this.isExiting = false;
    return () => {
      this.isMounted = false;
    };
  }

  /** False when the user is leaving already. */
  begin(isExiting: boolean): boolean {
    if (this.isLeaving) return false;
    this.isLeaving = true;
    this.isExiting = isExiting;
    return true;
  }

  /** The screen is still there after all. */
  end(): void {
    this.isLeaving = false;
  }
}
