import { TABLE_H, TABLE_W } from '@/shared/pool/table';

/** Width of the wood around the cloth in the table's image, in metres. */
export const FRAME = 0.1;
/** Space beside the table for the power meter, and for the pipes that collect pocketed balls. */
const BESIDE = 92;
const MARGIN = 4;

/** The power meter. `touch` is the width in which it can be touched, `pad` the space above and below its scale. */
export const METER = { width: 30, touch: 46, pad: 16, minHeight: 110 };
export const SPIN_SIZE = 44;
/** Height of the label below the meter. */
const METER_LABEL = 14;
const GAP = 8;
/** Space below the spin button. */
const FOOT = 6;

/**
 * A pipe beside the table. It consists of a cap (`top`), the glass with the balls, a foot (`bottom`) and a label. Its
 * brackets overlap the table by `attach`.
 */
export const PIPE = {
  slots: 7,
  attach: 10,
  top: 18,
  bottom: 12,
  gap: 3,
  label: 24,
  minWidth: 26,
  maxWidth: 36,
};

export const pipeBallSize = (width: number): number => Math.round(width - 12);
export const glassHeight = (width: number): number =>
  PIPE.slots * (pipeBallSize(width) + PIPE.gap) + PIPE.gap;
export const pipeHeight = (width: number): number => PIPE.top + glassHeight(width) + PIPE.bottom + PIPE.label;

export type TableLayout = ReturnType<typeof layoutTable>;

/** Positions and sizes of everything in the space below the players. `k` is the scale, in points per metre. */
export function layoutTable(width: number, height: number) {
  const k = Math.max(
    1,
    Math.min((width - BESIDE) / (TABLE_H + 2 * FRAME), (height - MARGIN) / (TABLE_W + 2 * FRAME)),
  );
  const frame = FRAME * k;
  const w = TABLE_H * k + 2 * frame;
  const h = TABLE_W * k + 2 * frame;
  const left = Math.max(0, (width - w) / 2);
  const spinTop = h - SPIN_SIZE - FOOT;
  const meterBottom = spinTop - GAP - METER_LABEL;
  // The meter starts below the pipe. On a short table, the pipe is thinner and therefore shorter.
  let pipeWidth = Math.round(Math.max(PIPE.minWidth, Math.min(PIPE.maxWidth, left - 6)));
  while (pipeWidth > PIPE.minWidth && pipeHeight(pipeWidth) + 16 + METER.minHeight > meterBottom)
    pipeWidth -= 1;
  const meterHeight = Math.max(METER.minHeight, Math.min(0.44 * h, meterBottom - pipeHeight(pipeWidth) - 16));
  return { k, frame, w, h, left, pipeWidth, spinTop, meterTop: meterBottom - meterHeight, meterHeight };
}
