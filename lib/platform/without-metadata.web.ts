import { findMetadata } from '../file-metadata';

export async function withoutMetadata(uri: string, given?: Blob): Promise<string> {
  const file = given ?? (await (await fetch(uri)).blob());
  const parts: BlobPart[] = [];
  let done = 0;
  const read = async (at: number, count: number) =>
    new Uint8Array(await file.slice(at, at + count).arrayBuffer());
  for (const [at, bytes] of await findMetadata(file.size, read)) {
    // Two changes may overlap. Writing the same bytes twice would move everything after them.
    parts.push(file.slice(done, at), bytes.subarray(Math.max(0, done - at)) as BlobPart);
    done = Math.max(done, at + bytes.length);
  }
  if (done === 0) return uri;
  return URL.createObjectURL(new Blob([...parts, file.slice(done)], { type: file.type }));
}
