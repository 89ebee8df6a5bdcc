// Wraps a file as the CDN publishes it: a header that names the key, a nonce, and the file under AES-256-GCM.
import { createCipheriv, createHash } from 'node:crypto';

const sha256 = (data: string | Buffer) => createHash('sha256').update(data).digest();

/** Opens the files of this sandbox and of no other server, so it may be the same for everybody. */
const KEY = sha256('the demo assets of the sandbox');

export const assetKey = { kid: 'sandbox-1', key: KEY.toString('base64url') };

const VERSION = 1;
const FLAGS = 0;

export function seal(content: Buffer): Buffer {
  // Taken from the content, so that a file looks the same at every start and its ETag holds.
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
