// Videos and pictures contain the place where they were taken, often somebody's home. This finds the bytes of such
// metadata, so that they can be overwritten. Everything else stays in its place, so that the file still plays.

/** Reads `count` bytes of the file from the position `at`; fewer at its end. */
export type Read = (at: number, count: number) => Uint8Array | Promise<Uint8Array>;
/** Bytes to write over those at a position of the file. */
export type Change = [at: number, bytes: Uint8Array];

const textOf = (bytes: Uint8Array) => String.fromCharCode(...bytes);
const bytesOf = (text: string) => Uint8Array.from(text, (letter) => letter.charCodeAt(0));
const viewOf = ({ buffer, byteOffset, length }: Uint8Array) => new DataView(buffer, byteOffset, length);
const longAt = (view: DataView, at: number) => view.getUint32(at) * 2 ** 32 + view.getUint32(at + 4);

const ZEROS = new Uint8Array(65_536);
/** Overwrites a range of the file with zeros. */
function* zerosOver(from: number, end: number): Generator<Change> {
  for (let at = from; at < end; at += ZEROS.length) yield [at, ZEROS.subarray(0, end - at)];
}

/** The boxes of an MP4, MOV or 3GP that a player needs. Phone makers put metadata into many others. */
const NEEDED_BOXES = new Set(
  'ftyp styp sidx moov mvhd mvex trak tkhd tapt edts tref mdia moof mdat mfra'.split(' '),
);
const CONTAINER_BOXES = new Set(['moov', 'trak']);
/** The type of boxes that players skip. */
const UNUSED = bytesOf('free');
/** Types of tracks in which drones and action cameras record their position every second. */
const POSITION_TRACKS = new Set(['meta', 'camm', 'text', 'sbtl', 'subt']);

/** A box, and the positions where it, its content and the next box begin. */
interface Box {
  at: number;
  type: string;
  content: number;
  next: number;
}

async function boxesIn(read: Read, from: number, end: number): Promise<Box[]> {
  const boxes: Box[] = [];
  for (let at = from; at + 8 <= end; ) {
    const head = await read(at, 16);
    const view = viewOf(head);
    const short = view.getUint32(0);
    const isLong = short === 1 && head.length === 16;
    const size = isLong ? longAt(view, 8) : short;
    // The last box may leave out its size. Then it reaches to the end.
    const next = size < 8 ? end : Math.min(at + size, end);
    boxes.push({ at, type: textOf(head.subarray(4, 8)), content: at + (isLong ? 16 : 8), next });
    at = next;
  }
  return boxes;
}

/** Finds the metadata in MP4, MOV and 3GP files. */
async function findInMp4(read: Read, fileSize: number, from = 0, end = fileSize): Promise<Change[]> {
  const changes: Change[] = [];
  for (const { at, type, content, next } of await boxesIn(read, from, end)) {
    if (CONTAINER_BOXES.has(type)) changes.push(...(await findInMp4(read, fileSize, content, next)));
    else if (type === 'mdia') changes.push(...(await findInTrack(read, fileSize, content, next)));
    else if (!NEEDED_BOXES.has(type)) changes.push([at + 4, UNUSED], ...zerosOver(content, next));
  }
  return changes;
}

/** Finds the samples of a track if its type is one of `POSITION_TRACKS`. */
async function findInTrack(read: Read, fileSize: number, from: number, end: number): Promise<Change[]> {
  const tables: Record<string, Uint8Array> = {};
  const collect = async (start: number, stop: number) => {
    for (const { type, content, next } of await boxesIn(read, start, stop))
      if (type === 'minf' || type === 'stbl') await collect(content, next);
      else tables[type] ??= await read(content, next - content);
  };
  await collect(from, end);
  // The tables hold: the track's type, how many samples each chunk has, their sizes, and where the chunks begin.
  const { hdlr, stsc, stsz, stco, co64 } = tables;
  const offsets = stco ?? co64;
  if (!hdlr || !stsc || !stsz || !offsets || !POSITION_TRACKS.has(textOf(hdlr.subarray(8, 12)))) return [];
  // A run is a series of chunks with the same number of samples.
  const [runs, sizes, places] = [viewOf(stsc), viewOf(stsz), viewOf(offsets)];
  const changes: Change[] = [];
  let runAt = 8;
  let sample = 0;
  for (let chunk = 1; chunk <= places.getUint32(4); chunk++) {
    if (runAt + 12 < stsc.length && runs.getUint32(runAt + 12) === chunk) runAt += 12;
    let size = 0;
    // The last chunk may hold fewer samples than its run says.
    const next = Math.min(sample + runs.getUint32(runAt + 4), sizes.getUint32(8));
    for (; sample < next; sample++) size += sizes.getUint32(4) || sizes.getUint32(12 + 4 * sample);
    const place = stco ? places.getUint32(4 + 4 * chunk) : longAt(places, 8 * chunk);
    // A film that was cut off in a download lacks its last samples.
    changes.push(...zerosOver(place, Math.min(place + size, fileSize)));
  }
  return changes;
}

/** Ids of elements. The segment contains everything else. */
const SEGMENT = 0x18538067;
const TAGS = 0x1254c367;

/** Finds the metadata in WebM and Matroska files. */
async function findInWebm(read: Read, end: number): Promise<Change[]> {
  const changes: Change[] = [];
  for (let at = 0; at + 2 <= end; ) {
    const head = await read(at, 12);
    /** How many bytes the number at `place` takes: one more than its first byte has leading zeros. */
    const lengthAt = (place: number) => Math.clz32(head[place] || 1) - 23;
    const numberOf = (bytes: Uint8Array) => bytes.reduce((all, byte) => all * 256 + byte, 0);
    const idEnd = lengthAt(0);
    const id = numberOf(head.subarray(0, idEnd));
    const sizeEnd = idEnd + lengthAt(idEnd);
    const size = head.slice(idEnd, sizeEnd);
    // Clears the bit that ends the leading zeros: it is not part of the size.
    size[0]! &= 0x7f >> (size.length - 1);
    const content = at + sizeEnd;
    const next = content + numberOf(size);
    if (id === TAGS && next - content > 9 && content < end) {
      // An element that players skip (0xec) replaces all tags. Its size is written in eight bytes.
      const filler = new Uint8Array(9);
      filler.set([0xec, 1]);
      viewOf(filler).setUint32(5, next - content - 9);
      changes.push(
        [content, filler.subarray(0, end - content)],
        ...zerosOver(content + 9, Math.min(next, end)),
      );
    }
    at = id === SEGMENT ? content : next;
  }
  return changes;
}

const METADATA_FLAGS = 0b1100;

/** Finds the metadata in WebP files. */
async function findInWebp(read: Read, end: number): Promise<Change[]> {
  const changes: Change[] = [];
  for (let at = 12; at + 8 < end; ) {
    const head = await read(at, 9);
    const type = textOf(head.subarray(0, 4));
    const size = viewOf(head).getUint32(4, true);
    const next = Math.min(at + 8 + size + (size % 2), end);
    if (type === 'VP8X') changes.push([at + 8, Uint8Array.of((head[8] ?? 0) & ~METADATA_FLAGS)]);
    if (type === 'EXIF' || type === 'XMP ') changes.push([at, bytesOf('JUNK')], ...zerosOver(at + 8, next));
    at = next;
  }
  return changes;
}

const GIF_METADATA = bytesOf('XMP DataXMP');
/**
 * The first bytes of the trailer after the metadata. GIF readers skip the metadata as if it were blocks with
 * lengths; the trailer leads them to its end, wherever they reach it.
 */
const GIF_METADATA_END = Uint8Array.of(1, 255, 254, 253);

function findInGif(gif: Uint8Array): Change[] {
  const find = (wanted: Uint8Array, from: number) => {
    let at = gif.indexOf(wanted[0]!, from);
    while (at >= 0 && !wanted.every((byte, i) => gif[at + i] === byte)) at = gif.indexOf(wanted[0]!, at + 1);
    return at;
  };
  const start = find(GIF_METADATA, 0);
  const content = start + GIF_METADATA.length;
  const end = start < 0 ? -1 : find(GIF_METADATA_END, content);
  // Ones, because a zero would count as the end of the metadata.
  return end < 0 ? [] : [[content, new Uint8Array(end - content).fill(1)]];
}

/** The changes that overwrite the file's metadata, ordered by position. */
export async function findMetadata(size: number, read: Read): Promise<Change[]> {
  const head = textOf(await read(0, 12));
  if (/^....(ftyp|moov|mdat|wide|free|skip)/s.test(head)) {
    const changes = await findInMp4(read, size);
    return changes.sort(([one], [other]) => one - other);
  }
  if (head.startsWith('\x1aE\xdf\xa3')) return findInWebm(read, size);
  if (/^RIFF....WEBP/s.test(head)) return findInWebp(read, size);
  return head.startsWith('GIF8') ? findInGif(await read(0, size)) : [];
}
