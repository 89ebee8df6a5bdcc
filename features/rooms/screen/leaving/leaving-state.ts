/** Whether the user is leaving a room's screen, and how. Decides what happens when the screen unmounts. */
export class LeavingState {
  isMounted = false;
  isLeaving = false;
  /** The user is leaving the room, not just minimising it. */
  isExiting = false;

  mount(): () => void {
    this.isMounted = true;
    this.isExiting = false;
    return () => {
      this.isMounted = false;
    };
  }

  /** Returns false if the user is already leaving. */
  begin({ isExiting }: { isExiting: boolean }): boolean {
    if (this.isLeaving) return false;
    this.isLeaving = true;
    this.isExiting = isExiting;
    return true;
  }

  /** Call it if the screen could not be left. */
  end(): void {
    this.isLeaving = false;
  }
}
