// Opens encrypted files with the browser's own cryptography, for all players of the web client.
import { NONCE_BYTES, parseTorvHeader, torvBodyOffset } from './container';
import { createKeyRing } from './key-ring';

const keys = createKeyRing((bytes) => crypto.subtle.importKey('raw', bytes, 'AES-GCM', false, ['decrypt']));

export const setMediaKey = keys.set;

/** The content of a media file, opened when it is encrypted. */
export async function openMedia(uri: string): Promise<Uint8Array<ArrayBuffer>> {
  const response = await fetch(uri);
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

/** An address for the content of a media file, good as long as the page. */
export function openMediaUri(uri: string, type = ''): Promise<string> {
  const known = opened.get(uri);
  if (known) return known;
  const address = openMedia(uri).then((content) => URL.createObjectURL(new Blob([content], { type })));
  opened.set(uri, address);
  // The next player tries again.
  address.catch(() => opened.delete(uri));
  return address;
}
