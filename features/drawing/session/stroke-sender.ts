// How a drawing leaves the artist's phone: in small pieces while the finger moves, one request at a time, in order.
import { randomText } from '@/lib/random-text';
import type { DrawPoint, DrawTool, FillTap, StrokeAction, StrokePiece } from '@/shared/wire/drawing';

const PIECE_MS = 90;

export interface CanvasRequests {
  stroke(piece: StrokePiece): Promise<unknown>;
  fill(tap: FillTap): Promise<unknown>;
  undo(): Promise<unknown>;
  clear(): Promise<unknown>;
}

interface Piece {
  stroke: OpenStroke;
  no: number;
  points: DrawPoint[];
}

interface OpenStroke {
  group: string;
  tool: DrawTool;
  color: string;
  size: number;
  points: DrawPoint[];
  /** Points that no piece holds yet. */
  fresh: DrawPoint[];
  lastSent: DrawPoint | null;
  pieces: number;
}

type Job = Piece | (() => Promise<unknown>);

export class StrokeSender {
  private open: OpenStroke | null = null;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private jobs: Job[] = [];
  private isSending = false;

  constructor(private readonly requests: CanvasRequests) {}

  /** The style counts for the first point of a stroke. What it gives is the stroke's group when one has begun. */
  addPoint(point: DrawPoint, color: string, size: number, tool: DrawTool): string | null {
    const isNew = this.open === null;
    this.open ??= {
      group: randomText(8),
      tool,
      color,
      size,
      points: [],
      fresh: [],
      lastSent: null,
      pieces: 0,
    };
    this.open.points.push(point);
    this.open.fresh.push(point);
    this.timer ??= setTimeout(() => this.cut(), PIECE_MS);
    return isNew ? this.open.group : null;
  }

  /** The whole stroke, for the artist's own canvas. */
  end(): StrokeAction | null {
    this.cut();
    if (!this.open) return null;
    const { group, tool, color, size, points } = this.open;
    this.open = null;
    return { type: 'stroke', id: group, seq: 0, tool, color, size, points };
  }

  /** These wait for the strokes before them. */
  fill = (tap: FillTap): void => this.add(() => this.requests.fill(tap));
  undo = (): void => this.add(() => this.requests.undo());
  clear = (): void => this.add(() => this.requests.clear());

  /** The turn is over: nobody wants the rest. */
  drop(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    this.open = null;
    this.jobs = [];
  }

  private cut(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    const { open } = this;
    if (!open || open.fresh.length === 0) return;
    const points = open.lastSent ? [open.lastSent, ...open.fresh] : open.fresh;
    open.lastSent = points.at(-1)!;
    open.fresh = [];
    this.add({ stroke: open, no: open.pieces++, points });
  }

  private add(job: Job): void {
    this.jobs.push(job);
    void this.send();
  }

  private async send(): Promise<void> {
    if (this.isSending) return;
    this.isSending = true;
    while (this.jobs.length > 0) {
      const job = this.jobs.shift()!;
      // What is lost is not sent again: the others have seen later strokes by then.
      await (typeof job === 'function' ? job() : this.requests.stroke(this.joined(job))).catch(() => {});
    }
    this.isSending = false;
  }

  /** On a slow network the pieces of a stroke that wait go out as one. */
  private joined({ stroke, no, points }: Piece): StrokePiece {
    const all = [...points];
    for (let next = this.jobs[0]; typeof next === 'object' && next.stroke === stroke; next = this.jobs[0]) {
      all.push(...next.points.slice(1));
      this.jobs.shift();
    }
    const { group, tool, color, size } = stroke;
    return { id: `${group}:${no}`, tool, color, size, points: all };
  }
}
