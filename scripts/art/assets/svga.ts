// Writes SVGA movies: pictures, and for every frame where each of them stands, in a deflated message.
import { deflateSync } from 'node:zlib';

export interface Stand {
  /** The middle of the picture. */
  x: number;
  y: number;
  scale?: number;
  /** In radians. */
  turn?: number;
  alpha?: number;
}

export interface Movie {
  width: number;
  height: number;
  fps: number;
  frames: number;
  /** PNG files with their sizes. */
  images: Record<string, { png: Buffer; width: number; height: number }>;
  /** From back to front. `clip` is a path in the picture's own pixels. */
  sprites: { image: string; stand: (frame: number) => Stand; clip?: string }[];
}

function varint(value: number): Buffer {
  const bytes: number[] = [];
  for (let rest = value; ; rest = Math.floor(rest / 128)) {
    if (rest < 128) return Buffer.from([...bytes, rest]);
    bytes.push((rest % 128) + 128);
  }
}

/** One field of a message: whole numbers, fractions, texts, bytes and messages each have their form. */
function whole(field: number, value: number): Buffer {
  return Buffer.concat([varint(field * 8), varint(value)]);
}
function fraction(field: number, value: number): Buffer {
  const bytes = Buffer.alloc(4);
  bytes.writeFloatLE(value);
  return Buffer.concat([varint(field * 8 + 5), bytes]);
}
function nested(field: number, ...content: (Buffer | string)[]): Buffer {
  const bytes = Buffer.concat(content.map((part) => Buffer.from(part as string)));
  return Buffer.concat([varint(field * 8 + 2), varint(bytes.length), bytes]);
}

function encodeStand(
  { x, y, scale = 1, turn = 0, alpha = 1 }: Stand,
  width: number,
  height: number,
  clip = '',
) {
  if (alpha <= 0.004) return nested(2);
  const [a, b] = [scale * Math.cos(turn), scale * Math.sin(turn)];
  const left = x - (a * width - b * height) / 2;
  const top = y - (b * width + a * height) / 2;
  const place = [a, b, -b, a, left, top].map((value, i) => fraction(i + 1, value));
  return nested(
    2,
    fraction(1, alpha),
    nested(2, fraction(3, width), fraction(4, height)),
    nested(3, ...place),
    ...(clip ? [nested(4, clip)] : []),
  );
}

export function encodeMovie({ width, height, fps, frames, images, sprites }: Movie): Buffer {
  const message = [
    nested(1, '2.0'),
    nested(2, fraction(1, width), fraction(2, height), whole(3, fps), whole(4, frames)),
    ...Object.entries(images).map(([key, { png }]) => nested(3, nested(1, key), nested(2, png))),
    ...sprites.map(({ image, stand, clip }) => {
      const size = images[image]!;
      const stands = Array.from({ length: frames }, (_, i) =>
        encodeStand(stand(i), size.width, size.height, clip),
      );
      return nested(4, nested(1, image), ...stands);
    }),
  ];
  return deflateSync(Buffer.concat(message), { level: 9 });
}
