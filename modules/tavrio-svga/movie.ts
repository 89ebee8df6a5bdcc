// The SVGA format: a deflated message with pictures, and for each sprite its place and shapes in every frame.
import { bytesOf, type Message, messageOf, messagesOf, numberOf, readMessage, textOf } from './protobuf';

/** a, b, c, d, x, y of a plane transformation. */
export type Transform = [number, number, number, number, number, number];

export interface Shape {
  path: { d: string } | { x: number; y: number; width: number; height: number; radius: number } | Ellipse;
  fill?: string;
  stroke?: string;
  strokeWidth: number;
  lineCap: CanvasLineCap;
  lineJoin: CanvasLineJoin;
  dash: number[];
  transform: Transform;
}

interface Ellipse {
  x: number;
  y: number;
  radiusX: number;
  radiusY: number;
}

export interface Frame {
  alpha: number;
  width: number;
  height: number;
  transform: Transform;
  clipPath: string;
  shapes: Shape[];
}

export interface Sprite {
  imageKey: string;
  frames: Frame[];
}

export interface Movie {
  width: number;
  height: number;
  fps: number;
  frameCount: number;
  /** Encoded pictures by key. */
  images: Map<string, Uint8Array>;
  sprites: Sprite[];
}

const LINE_CAPS = ['butt', 'round', 'square'] as const;
const LINE_JOINS = ['miter', 'round', 'bevel'] as const;
const KEEP_SHAPES = 3;

async function inflate(packed: Uint8Array<ArrayBuffer>): Promise<Uint8Array> {
  const stream = new Blob([packed]).stream().pipeThrough(new DecompressionStream('deflate'));
  return new Uint8Array(await new Response(stream).arrayBuffer());
}

const numbersOf = (message: Message | undefined, count: number) =>
  Array.from({ length: count }, (_, i) => (message ? numberOf(message, i + 1) : 0));

function transformOf(message: Message | undefined): Transform {
  return message ? (numbersOf(message, 6) as Transform) : [1, 0, 0, 1, 0, 0];
}

function colorOf(message: Message | undefined): string | undefined {
  if (!message) return undefined;
  const [r = 0, g = 0, b = 0, a = 0] = numbersOf(message, 4);
  return `rgba(${r * 255}, ${g * 255}, ${b * 255}, ${a})`;
}

function pathOf(message: Message): Shape['path'] {
  const [x = 0, y = 0, third = 0, fourth = 0, radius = 0] = numbersOf(
    messageOf(message, 3) ?? messageOf(message, 4),
    5,
  );
  if (message.has(3)) return { x, y, width: third, height: fourth, radius };
  if (message.has(4)) return { x, y, radiusX: third, radiusY: fourth };
  return { d: textOf(messageOf(message, 2) ?? new Map(), 1) };
}

function shapeOf(message: Message): Shape {
  const styles: Message = messageOf(message, 10) ?? new Map();
  return {
    path: pathOf(message),
    fill: colorOf(messageOf(styles, 1)),
    stroke: colorOf(messageOf(styles, 2)),
    strokeWidth: numberOf(styles, 3),
    lineCap: LINE_CAPS[numberOf(styles, 4)] ?? 'butt',
    lineJoin: LINE_JOINS[numberOf(styles, 5)] ?? 'miter',
    dash: [numberOf(styles, 7), numberOf(styles, 8)].filter((length) => length > 0),
    transform: transformOf(messageOf(message, 11)),
  };
}

function framesOf(sprite: Message): Frame[] {
  let shapes: Shape[] = [];
  return messagesOf(sprite, 2).map((frame) => {
    const drawn = messagesOf(frame, 5);
    const first = drawn[0];
    const keeps = first !== undefined && numberOf(first, 1) === KEEP_SHAPES;
    if (!keeps) shapes = drawn.map(shapeOf);
    const [, , width = 0, height = 0] = numbersOf(messageOf(frame, 2), 4);
    return {
      alpha: numberOf(frame, 1),
      width,
      height,
      transform: transformOf(messageOf(frame, 3)),
      clipPath: textOf(frame, 4),
      shapes,
    };
  });
}

/** Fails for a file that is no SVGA movie. */
export async function readMovie(file: Uint8Array<ArrayBuffer>): Promise<Movie> {
  const message = readMessage(await inflate(file));
  const params = messageOf(message, 2);
  if (!params) throw new TypeError('Not an SVGA movie.');
  return {
    width: numberOf(params, 1),
    height: numberOf(params, 2),
    fps: numberOf(params, 3) || 20,
    frameCount: numberOf(params, 4),
    images: new Map(messagesOf(message, 3).map((entry) => [textOf(entry, 1), bytesOf(entry, 2)])),
    sprites: messagesOf(message, 4).map((sprite) => ({
      imageKey: textOf(sprite, 1),
      frames: framesOf(sprite),
    })),
  };
}
