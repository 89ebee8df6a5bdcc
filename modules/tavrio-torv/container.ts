// The header of encrypted files: "TORV", a version, flags, and the id of the key that opens the rest. After it comes
// the nonce of AES-GCM, then the encrypted file.

const MAGIC = [0x54, 0x4f, 0x52, 0x56];

/** The length of the shortest container. This many bytes are enough to recognise one. */
export const TORV_HEAD_BYTES = 18;

export const NONCE_BYTES = 12;

const FIXED_BYTES = 7;

export interface TorvHeader {
  version: number;
  flags: number;
  kid: string;
}

export const isTorvContainer = (bytes: Uint8Array | null | undefined): boolean =>
  !!bytes && bytes.length >= TORV_HEAD_BYTES && MAGIC.every((byte, i) => bytes[i] === byte);

export function parseTorvHeader(bytes: Uint8Array | null | undefined): TorvHeader | null {
  if (!bytes || !isTorvContainer(bytes)) return null;
  const [version = 0, flags = 0, length = 0] = bytes.subarray(4, FIXED_BYTES);
  return { version, flags, kid: new TextDecoder().decode(bytes.subarray(FIXED_BYTES, FIXED_BYTES + length)) };
}

/** Where the nonce begins. The encrypted file follows it. */
export const torvBodyOffset = (bytes: Uint8Array): number => FIXED_BYTES + (bytes[6] ?? 0);
