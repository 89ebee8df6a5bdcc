// Joins strokes, which arrive in pieces while the artist draws.
import type { CanvasAction, DrawPoint, DrawTool } from '@/shared/wire/drawing';

export interface MergedStroke {
  key: string;
  tool: DrawTool;
  color: string;
  size: number;
  points: DrawPoint[];
}

/** The id that all pieces of a stroke share. Undo removes them together. */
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
      // Each piece repeats the last point of the previous one.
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
