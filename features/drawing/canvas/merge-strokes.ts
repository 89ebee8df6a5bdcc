// Strokes come in pieces, while the finger still moves. These become lines again.
import type { CanvasAction, DrawPoint, DrawTool } from '@/shared/wire/drawing';

export interface MergedStroke {
  key: string;
  tool: DrawTool;
  color: string;
  size: number;
  points: DrawPoint[];
}

/** What the pieces of one stroke have in common; undo takes them all. */
export const groupOf = ({ id }: Pick<CanvasAction, 'id'>): string => String(id).split(':')[0]!;

const isSame = (a: DrawPoint | undefined, b: DrawPoint | undefined) => a?.x === b?.x && a?.y === b?.y;

export function mergeStrokes(actions: readonly CanvasAction[]): MergedStroke[] {
  const strokes: MergedStroke[] = [];
  const counts = new Map<string, number>();
  let lastGroup: string | null = null;
  for (const action of actions) {
    if (action.type !== 'stroke' || !action.points?.length) continue;
    const { tool, color, size, points } = action;
    const group = groupOf(action);
    const last = strokes.at(-1);
    const isContinued =
      last && lastGroup === group && last.tool === tool && last.color === color && last.size === size;
    if (isContinued) {
      // Each piece begins where the one before has ended.
      last.points.push(...(isSame(last.points.at(-1), points[0]) ? points.slice(1) : points));
      continue;
    }
    const count = counts.get(group) ?? 0;
    counts.set(group, count + 1);
    strokes.push({ key: `${group}#${count}`, tool, color, size, points: [...points] });
    lastGroup = group;
  }
  return strokes;
}
