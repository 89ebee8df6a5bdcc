// Encrypts a file as the CDN publishes it: a header with the key's id, a nonce, and
// the file under AES-256-GCM.
import { createCipheriv, createHash } from 'node:crypto';

const sha256 = (data: string | Buffer) => createHash('sha256').update(data).digest();

/** A fixed key is fine, because it only opens the files of this sandbox. */
const KEY = sha256('the demo assets of the sandbox');

export const assetKey = { kid: 'sandbox-1', key: KEY.toString('base64url') };

const VERSION = 1;
const FLAGS = 0;

export function seal(content: Buffer): Buffer {
  // Derived from the content, so that the file and its ETag stay the same after a restart.
  const nonce = sha256(content).subarray(0, 12);
  const cipher = createCipheriv('aes-256-gcm', KEY, nonce);
  const kid = Buffer.from(assetKey.kid);
  return Buffer.concat([
    Buffer.from('TORV'),
    Buffer.from([VERSION, FLAGS, kid.length]),
    kid,
    nonce,
    cipher.update(content),
    cipher.final(),
    cipher.getAuthTag(),
  ]);
}
