// Decrypts media with the browser's own cryptography, for the web client and the phone's effect page.
import { NONCE_BYTES, parseTorvHeader, torvBodyOffset } from './container';
import { createKeyRing } from './key-ring';

const keys = createKeyRing((bytes) => crypto.subtle.importKey('raw', bytes, 'AES-GCM', false, ['decrypt']));

export const setMediaKey = keys.set;

type Locate = (uri: string) => Promise<string>;

let locate: Locate = async (uri) => uri;
let maxOpened = Number.POSITIVE_INFINITY;

/** For a page that can't open files itself: `from` resolves to a URL of the content. Keeps the last `max` files. */
export function setMediaSource(from: Locate, max: number): void {
  locate = from;
  maxOpened = max;
}

/** The content of a media file, decrypted if necessary. */
export async function openMedia(uri: string): Promise<Uint8Array<ArrayBuffer>> {
  const response = await fetch(await locate(uri));
  if (!response.ok) throw new Error(`${uri} answered ${response.status}`);
  const file = new Uint8Array(await response.arrayBuffer());
  const header = parseTorvHeader(file);
  if (!header) return file;
  const nonceAt = torvBodyOffset(file);
  const bodyAt = nonceAt + NONCE_BYTES;
  const algorithm = { name: 'AES-GCM', iv: file.subarray(nonceAt, bodyAt) };
  return new Uint8Array(
    await crypto.subtle.decrypt(algorithm, await keys.get(header.kid), file.subarray(bodyAt)),
  );
}

const opened = new Map<string, Promise<string>>();

/** A URL for the content of a media file, decrypted if necessary. */
export function openMediaUri(uri: string, type = ''): Promise<string> {
  const known = opened.get(uri);
  const address =
    known ?? openMedia(uri).then((content) => URL.createObjectURL(new Blob([content], { type })));
  opened.delete(uri);
  opened.set(uri, address);
  // The next player tries again.
  if (!known) address.catch(() => opened.delete(uri));
  const [oldest] = opened;
  if (oldest && opened.size > maxOpened) {
    opened.delete(oldest[0]);
    oldest[1].then(URL.revokeObjectURL, () => {});
  }
  return address;
}
