// Sends the artist's drawing in small pieces while the finger moves, one request at a time and in order.
import { onlineOrAfter } from '@/lib/api/deeds';
import { isOutcomeUnknown } from '@/lib/api/server-error';
import { randomText } from '@/lib/random-text';
import type { DrawPoint, DrawTool, FillTap, StrokeAction, StrokePiece } from '@/shared/wire/drawing';

/** Points that are drawn within this time are sent together, as one piece. */
const PIECE_MS = 90;
const RETRY_PAUSE_MS = 500;
/** No turn lasts longer. This ends the retries of an artist who has left: nothing calls `drop` for them. */
const LONGEST_TURN_MS = 60_000;

/** Requests that change the canvas. The server applies those with the same key only once. */
export interface CanvasRequests {
  stroke(piece: StrokePiece, key: string): Promise<unknown>;
  fill(tap: FillTap, key: string): Promise<unknown>;
  undo(key: string): Promise<unknown>;
  clear(key: string): Promise<unknown>;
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
  /** Points that aren't part of a piece yet. */
  fresh: DrawPoint[];
  lastSent: DrawPoint | null;
  pieces: number;
}

type Request = (key: string) => Promise<unknown>;
type Job = Piece | Request;

export class StrokeSender {
  private open: OpenStroke | null = null;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private jobs: Job[] = [];
  private isSending = false;
  /** Number of the turn. Requests of earlier turns aren't sent again. */
  private turn = 0;

  constructor(private readonly requests: CanvasRequests) {}

  /**
   * Colour, size and tool are only read with the first point of a stroke. That call returns the stroke's id,
   * the others return null.
   */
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

  /** Returns the whole stroke, for the artist's own canvas. */
  end(): StrokeAction | null {
    this.cut();
    if (!this.open) return null;
    const { group, tool, color, size, points } = this.open;
    this.open = null;
    return { type: 'stroke', id: group, seq: 0, tool, color, size, points };
  }

  /** Fill, undo and clear are sent after all earlier strokes. */
  fill = (tap: FillTap): void => this.add((key) => this.requests.fill(tap, key));
  undo = (): void => this.add((key) => this.requests.undo(key));
  clear = (): void => this.add((key) => this.requests.clear(key));

  /** Call it when the turn is over. Discards everything unsent. */
  drop(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    this.open = null;
    this.jobs = [];
    this.turn += 1;
  }

  /** Sends the points that were drawn since the last piece. */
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
      if (typeof job === 'function') await this.deliver(job);
      else {
        const piece = this.joined(job);
        await this.deliver((key) => this.requests.stroke(piece, key));
      }
    }
    this.isSending = false;
  }

  /**
   * Retries a lost request before sending the next one, because the players who guess need the whole drawing.
   */
  private async deliver(request: Request): Promise<void> {
    const key = randomText(12);
    const { turn } = this;
    const startedAt = Date.now();
    while (turn === this.turn && Date.now() - startedAt < LONGEST_TURN_MS) {
      try {
        await request(key);
        return;
      } catch (error) {
        if (!isOutcomeUnknown(error)) return;
      }
      await onlineOrAfter(RETRY_PAUSE_MS);
    }
  }

  /** Joins the pieces of a stroke that had to wait for a slow network. */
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
