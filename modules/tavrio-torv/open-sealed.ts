// Opens encrypted files on phones whose build has no native player of them. The content stays in memory: nothing is
// stored in the clear. The libraries load with the first such file.
import { NONCE_BYTES, parseTorvHeader, torvBodyOffset } from './container';
import { createKeyRing } from './key-ring';

/** Opened files are held for views that come again, such as the rows of a list. */
const MOST_HELD = 100;

const load = {
  crypto: () => require('expo-crypto') as typeof import('expo-crypto'),
  files: () => require('expo-file-system') as typeof import('expo-file-system'),
};

const keys = createKeyRing(async (bytes) => load.crypto().AESEncryptionKey.import(bytes));

export const setSealedKey = keys.set;

async function open(uri: string): Promise<string> {
  const { File } = load.files();
  const bytes = await new File(uri).bytes();
  const header = parseTorvHeader(bytes);
  if (!header) return uri;
  const { AESSealedData, aesDecryptAsync } = load.crypto();
  const sealed = AESSealedData.fromCombined(bytes.slice(torvBodyOffset(bytes)), {
    ivLength: NONCE_BYTES,
    tagLength: 16,
  });
  const content = await aesDecryptAsync(sealed, await keys.get(header.kid), { output: 'base64' });
  // Players and image views look at the content itself for its type.
  return `data:application/octet-stream;base64,${content}`;
}

const held = new Map<string, Promise<string>>();

/** An address that holds the content of a cached file. */
export function openSealed(uri: string): Promise<string> {
  const known = held.get(uri);
  if (known) return known;
  const address = open(uri);
  held.set(uri, address);
  // The next view tries again.
  address.catch(() => held.delete(uri));
  const [oldest] = held.keys();
  if (held.size > MOST_HELD && oldest) held.delete(oldest);
  return address;
}
