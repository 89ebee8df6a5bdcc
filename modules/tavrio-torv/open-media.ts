// Opens encrypted files with the browser's own cryptography, for all players of the web client. The phone's players
// do it natively. After the header comes the nonce of AES-GCM, then the encrypted file.
import { parseTorvHeader, torvBodyOffset } from './container';

const NONCE_BYTES = 12;

const keys = new Map<string, Promise<CryptoKey>>();
const awaited = new Map<string, (key: Promise<CryptoKey>) => void>();

const fromBase64Url = (text: string) =>
  Uint8Array.from(atob(text.replaceAll('-', '+').replaceAll('_', '/')), (char) => char.charCodeAt(0));

export function setMediaKey(kid: string, key: string): void {
  const imported = crypto.subtle.importKey('raw', fromBase64Url(key), 'AES-GCM', false, ['decrypt']);
  // A bad key is the player's failure, when it needs it.
  imported.catch(() => {});
  keys.set(kid, imported);
  awaited.get(kid)?.(imported);
  awaited.delete(kid);
}

/** The key, which may still be on its way at an early start. */
function keyOf(kid: string): Promise<CryptoKey> {
  const key = keys.get(kid) ?? new Promise<CryptoKey>((resolve) => awaited.set(kid, resolve));
  keys.set(kid, key);
  return key;
}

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
    await crypto.subtle.decrypt(algorithm, await keyOf(header.kid), file.subarray(bodyAt)),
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
