import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

// A low cost is fine: many worlds are created, and no hash outlives the process.
const COST = { N: 1024, r: 8, p: 1 };

export function hashPassword(password: string): string {
  const salt = randomBytes(16);
  return `${salt.toString('base64url')}.${scryptSync(password, salt, 32, COST).toString('base64url')}`;
}

export function passwordMatches(password: string, hash: string | null): boolean {
  if (!hash) return false;
  const [salt = '', expected = ''] = hash.split('.').map((part) => Buffer.from(part, 'base64url'));
  return timingSafeEqual(scryptSync(password, salt, 32, COST), Buffer.from(expected as Buffer));
}

let demoHash: string | undefined;

/** The hash that all demo accounts share, computed once. */
export function demoPasswordHash(): string {
  demoHash ??= hashPassword(DEMO_PASSWORD);
  return demoHash;
}

export const DEMO_PASSWORD = 'tavrio-demo';
