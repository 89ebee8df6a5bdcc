// Writes PAG files that hold an animation as pictures, as the format's tools do with effects that cannot be
// kept as shapes.
import { varint } from './svga';

interface Animation {
  width: number;
  height: number;
  fps: number;
  /** WebP files of this size. */
  pictures: Buffer[];
}

/** The numbers that mark the parts of a file. */
const PART = { size: 3, composition: 45, pictures: 46 };
const END = Buffer.alloc(2);

const signed = (value: number) => varint(value * 2);

function fraction(value: number): Buffer {
  const bytes = Buffer.alloc(4);
  bytes.writeFloatLE(value);
  return bytes;
}

function part(number: number, ...content: Buffer[]): Buffer {
  const bytes = Buffer.concat(content);
  const head = Buffer.alloc(6);
  // If the lowest six bits are all set, the length follows.
  head.writeUInt16LE(number * 64 + 63);
  head.writeUInt32LE(bytes.length, 2);
  return Buffer.concat([head, bytes]);
}

export function encodePag({ width, height, fps, pictures }: Animation): Buffer {
  const size = [signed(width), signed(height)];
  const count = varint(pictures.length);
  const isWhole = Buffer.alloc(Math.ceil(pictures.length / 8), 255);
  const parts = pictures.flatMap((picture) => [
    varint(1),
    signed(0),
    signed(0),
    varint(picture.length),
    picture,
  ]);
  const white = Buffer.from([255, 255, 255]);
  const composition = part(
    PART.composition,
    varint(1),
    part(PART.size, ...size, count, fraction(fps), white),
    part(PART.pictures, ...size, fraction(fps), count, isWhole, ...parts),
    END,
  );
  const head = Buffer.from('PAG\x01....U');
  head.writeUInt32LE(composition.length + END.length, 4);
  return Buffer.concat([head, composition, END]);
}
