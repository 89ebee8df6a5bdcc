// The actions of a turn in order. Events may be repeated, late or lost: a snapshot fills the gaps.
import type { CanvasAction, CanvasSnapshot } from '@/shared/wire/drawing';
import { groupOf } from '../canvas/merge-strokes';

export class CanvasLog {
  actions: CanvasAction[] = [];
  /** Sequence number of the last applied action. */
  private lastSeq = 0;
  /** Actions that arrived too early: one before them is still missing. */
  private early = new Map<number, CanvasAction>();
  /** Ids of this player's own strokes. They are already on the canvas in one piece. */
  private ownGroups = new Set<string>();
  /** Own strokes that the server has sent back, each with its latest sequence number. */
  private ownOnServer = new Map<string, number>();

  /** False if an earlier action is missing. */
  apply(action: CanvasAction): boolean {
    const seq = action.seq ?? 0;
    if (seq > this.lastSeq + 1) {
      this.early.set(seq, action);
      return false;
    }
    if (seq <= this.lastSeq) return true;
    this.lastSeq = seq;
    const group = groupOf(action);
    if (this.ownGroups.has(group)) this.ownOnServer.set(group, seq);
    else this.actions = [...this.actions, action];
    this.applyEarly();
    return true;
  }

  private applyEarly(): void {
    for (const seq of this.early.keys()) if (seq <= this.lastSeq) this.early.delete(seq);
    const next = this.early.get(this.lastSeq + 1);
    if (next) this.apply(next);
  }

  /** Adds a finished stroke or a fill of this player. */
  addOwn(action: CanvasAction): void {
    this.ownGroups.add(groupOf(action));
    this.actions = [...this.actions, action];
  }

  /** Call it when this player begins a stroke, so that the server's copies of it are ignored. */
  claim = (group: string): void => void this.ownGroups.add(group);

  /** Removes a whole stroke. False if an earlier action is missing. */
  undo(undoneActionId?: string, newSeq = 0): boolean {
    const group = undoneActionId && groupOf({ id: undoneActionId });
    this.actions = group
      ? this.actions.filter((action) => groupOf(action) !== group)
      : this.actions.slice(0, -1);
    return this.advanceTo(newSeq);
  }

  undoLast(): void {
    const last = this.actions.at(-1);
    if (last) this.actions = this.actions.filter((action) => groupOf(action) !== groupOf(last));
  }

  /** Clears the canvas before the server's event arrives. */
  clearOwn(): void {
    this.actions = [];
  }

  /** False if later actions may have been cleared, because the event came late. */
  clear(newSeq = 0): boolean {
    const isLate = newSeq > 0 && newSeq < this.lastSeq;
    // Keeps what this player has drawn since the clear. Such strokes have a higher number, or none yet.
    this.actions = this.actions.filter((action) => {
      const group = groupOf(action);
      const seq = this.ownOnServer.get(group);
      const isNewer = seq === undefined || (newSeq > 0 && seq > newSeq);
      return isNewer && this.ownGroups.has(group);
    });
    this.advanceTo(newSeq);
    return !isLate;
  }

  /** False if actions before this number are missing. */
  private advanceTo(newSeq: number): boolean {
    const isGap = newSeq > this.lastSeq + 1;
    if (newSeq) this.lastSeq = newSeq;
    this.applyEarly();
    return !isGap;
  }

  load({ actions, canvasSeq = 0 }: CanvasSnapshot): void {
    // Newer events have already been applied.
    if (canvasSeq < this.lastSeq) return;
    this.lastSeq = canvasSeq;
    this.actions = this.withOwn(actions);
    this.applyEarly();
  }

  /** Keeps this player's own strokes whole, because the server may not have received their last pieces yet. */
  private withOwn(actions: CanvasAction[]): CanvasAction[] {
    const ownActions = new Map(
      this.actions
        .filter((action) => this.ownGroups.has(groupOf(action)))
        .map((action) => [groupOf(action), action]),
    );
    const known = new Set<string>();
    const merged = actions.flatMap((action) => {
      const group = groupOf(action);
      if (!this.ownGroups.has(group)) return [action];
      const whole = known.has(group) ? undefined : ownActions.get(group);
      known.add(group);
      this.ownOnServer.set(group, action.seq ?? 0);
      return whole ?? [];
    });
    return [...merged, ...[...ownActions].flatMap(([group, action]) => (known.has(group) ? [] : [action]))];
  }

  /** Call it when a new turn starts. */
  reset(): void {
    this.actions = [];
    this.lastSeq = 0;
    this.early.clear();
    this.ownGroups.clear();
    this.ownOnServer.clear();
  }
}
