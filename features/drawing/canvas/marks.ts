// Everything on the canvas in drawing order: strokes, and the fills between them.
import type { CanvasAction } from '@/shared/wire/drawing';
import { fillRegions, type regionPath } from './fill-region';
import { type MergedStroke, mergeStrokes } from './merge-strokes';

type Region = Parameters<typeof regionPath>[0];

export type Mark = { key: string } & ({ stroke: MergedStroke } | { color: string; region: Region });

/** Fills are expensive. They are only computed again if something up to the last one has changed. */
export function createMarks() {
  let known: readonly CanvasAction[] = [];
  let regions: ReturnType<typeof fillRegions> = new Map();

  return (actions: readonly CanvasAction[]): Mark[] => {
    const upToLastFill = actions.slice(0, actions.findLastIndex(({ type }) => type !== 'stroke') + 1);
    if (upToLastFill.length !== known.length || upToLastFill.some((action, i) => action !== known[i])) {
      regions = fillRegions(upToLastFill);
      known = upToLastFill;
    }
    const marks: Mark[] = [];
    let drawn = 0;
    const drawLines = (end: number) => {
      for (const stroke of mergeStrokes(actions.slice(drawn, end)))
        marks.push({ key: `${drawn}/${stroke.key}`, stroke });
    };
    upToLastFill.forEach((action, i) => {
      if (action.type === 'stroke') return;
      drawLines(i);
      drawn = i + 1;
      marks.push({ key: action.id, color: action.color, region: regions.get(action.id) ?? [] });
    });
    drawLines(actions.length);
    return marks;
  };
}
