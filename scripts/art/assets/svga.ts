// Writes SVGA movies, which consist of pictures and their positions in every frame. The current version of
// the format is a deflated Protocol Buffers message. The first version is an archive with the pictures and a text.
import { deflateSync } from 'node:zlib';
import { archiveOf } from '../../../e2e/support/archive';

/** How a picture is placed in one frame. */
export interface Placement {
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
  /**
   * The sprites from back to front. `clip` is a path in pixels of the picture. `within` names the `image` of a mask:
   * only what lies inside it is shown. The name of a mask ends in ".matte", and the mask itself is not drawn.
   */
  sprites: {
    image: string;
    placeAt: (frame: number) => Placement;
    clip?: string;
    within?: `${string}.matte`;
  }[];
}

const pictureOf = (images: Movie['images'], image: string) => images[image.replace(/\.matte$/, '')]!;

export function varint(value: number): Buffer {
  const bytes: number[] = [];
  for (let rest = value; ; rest = Math.floor(rest / 128)) {
    if (rest < 128) return Buffer.from([...bytes, rest]);
    bytes.push((rest % 128) + 128);
  }
}

/** The following functions write one field of a message, each for another type of value. */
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

/** The format measures positions from the picture's upper left corner. */
function planeOf({ x, y, scale = 1, turn = 0 }: Placement, width: number, height: number) {
  const [a, b] = [scale * Math.cos(turn), scale * Math.sin(turn)];
  const [tx, ty] = [x - (a * width - b * height) / 2, y - (b * width + a * height) / 2];
  return { a, b, c: -b, d: a, tx, ty };
}

const isHidden = ({ alpha = 1 }: Placement) => alpha <= 0.004;

function encodePlacement(placement: Placement, width: number, height: number, clip = '') {
  if (isHidden(placement)) return nested(2);
  const { alpha = 1 } = placement;
  const place = Object.values(planeOf(placement, width, height)).map((value, i) => fraction(i + 1, value));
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
    ...sprites.map(({ image, placeAt, clip, within }) => {
      const size = pictureOf(images, image);
      const placements = Array.from({ length: frames }, (_, i) =>
        encodePlacement(placeAt(i), size.width, size.height, clip),
      );
      return nested(4, nested(1, image), ...placements, ...(within ? [nested(3, within)] : []));
    }),
  ];
  return deflateSync(Buffer.concat(message), { level: 9 });
}

export function encodeFirstVersion({ width, height, fps, frames, images, sprites }: Movie): Buffer {
  const spec = {
    ver: '1.1.0',
    movie: { viewBox: { width, height }, fps, frames },
    images: Object.fromEntries(Object.keys(images).map((key) => [key, key])),
    sprites: sprites.map(({ image, placeAt, clip, within }) => {
      const size = pictureOf(images, image);
      const frameAt = (frame: number) => {
        const now = placeAt(frame);
        if (isHidden(now)) return {};
        const layout = { x: 0, y: 0, width: size.width, height: size.height };
        return {
          alpha: now.alpha ?? 1,
          layout,
          transform: planeOf(now, size.width, size.height),
          clipPath: clip,
        };
      };
      return {
        imageKey: image,
        matteKey: within,
        frames: Array.from({ length: frames }, (_, i) => frameAt(i)),
      };
    }),
  };
  const short = (_: string, value: unknown) =>
    typeof value === 'number' ? Math.round(value * 1000) / 1000 : value;
  return archiveOf({
    'movie.spec': JSON.stringify(spec, short),
    ...Object.fromEntries(Object.entries(images).map(([key, { png }]) => [`${key}.png`, png])),
  });
}
