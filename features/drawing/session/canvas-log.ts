// The actions of a turn in their order. Events may come twice, late or not at all; a snapshot fills the gaps.
import type { CanvasAction, CanvasSnapshot } from '@/shared/wire/drawing';
import { groupOf } from '../canvas/merge-strokes';

export class CanvasLog {
  actions: CanvasAction[] = [];
  /** The number of the last action applied. */
  private mark = 0;
  /** Came before their turn. */
  private early = new Map<number, CanvasAction>();
  /** What this player has drawn is here already, in one piece. */
  private own = new Set<string>();

  /** False when something is missing before it. */
  apply(action: CanvasAction): boolean {
    const seq = action.seq ?? 0;
    if (seq > this.mark + 1) {
      this.early.set(seq, action);
      return false;
    }
    if (seq <= this.mark) return true;
    this.mark = seq;
    if (!this.own.has(groupOf(action))) this.actions = [...this.actions, action];
    this.applyEarly();
    return true;
  }

  private applyEarly(): void {
    for (const seq of this.early.keys()) if (seq <= this.mark) this.early.delete(seq);
    const next = this.early.get(this.mark + 1);
    if (next) this.apply(next);
  }

  addOwn(action: CanvasAction): void {
    this.own.add(groupOf(action));
    this.actions = [...this.actions, action];
  }

  /** From the first point on, before the stroke is whole. */
  claim = (group: string): void => void this.own.add(group);

  /** Takes a whole stroke away; false when something is missing before. */
  undo(undoneActionId?: string, newSeq = 0): boolean {
    const group = undoneActionId && groupOf({ id: undoneActionId });
    this.actions = group
      ? this.actions.filter((action) => groupOf(action) !== group)
      : this.actions.slice(0, -1);
    return this.moveTo(newSeq);
  }

  undoLast(): void {
    const last = this.actions.at(-1);
    if (last) this.actions = this.actions.filter((action) => groupOf(action) !== groupOf(last));
  }

  clear(newSeq = 0): void {
    this.actions = [];
    this.moveTo(newSeq);
  }

  private moveTo(newSeq: number): boolean {
    const isGap = newSeq > this.mark + 1;
    if (newSeq) this.mark = newSeq;
    this.applyEarly();
    return !isGap;
  }

  load({ actions, canvasSeq = 0 }: CanvasSnapshot): void {
    // Events have overtaken it.
    if (canvasSeq < this.mark) return;
    this.mark = canvasSeq;
    this.actions = this.withOwn(actions);
    this.applyEarly();
  }

  /** Own strokes stay whole: their last pieces may not have reached the server yet. */
  private withOwn(actions: CanvasAction[]): CanvasAction[] {
    const own = new Map(
      this.actions
        .filter((action) => this.own.has(groupOf(action)))
        .map((action) => [groupOf(action), action]),
    );
    const known = new Set<string>();
    const merged = actions.flatMap((action) => {
      const group = groupOf(action);
      if (!this.own.has(group)) return [action];
      const whole = known.has(group) ? undefined : own.get(group);
      known.add(group);
      return whole ?? [];
    });
    return [...merged, ...[...own].flatMap(([group, action]) => (known.has(group) ? [] : [action]))];
  }

  /** Another turn begins on white paper. */
  reset(): void {
    this.actions = [];
    this.mark = 0;
    this.early.clear();
    this.own.clear();
  }
}
