// Phones on which accounts were used. The token of a trusted phone allows a password
// reset without a mailed code.
import { randomBytes } from 'node:crypto';
import { type World, worldState } from './world';

export interface TrustedDevice {
  id: string;
  userId: string;
  deviceId: string;
  label: string;
  token: string;
  createdAt: number;
  lastUsedAt: number;
}

const MAX_DEVICES = 3;

/** The account of each push token. */
export const pushTokens = worldState(() => new Map<string, string>());

export const trustedDevices = worldState(() => new Map<string, TrustedDevice>());

const labelOf = (userAgent: string) => {
  if (/okhttp|Android/i.test(userAgent)) return 'Android phone';
  if (/Mozilla/.test(userAgent)) return 'Web browser';
  return '';
};

/** Records that an account is used on a device; null if the device is unknown. */
export function trustDevice(
  world: World,
  userId: string,
  deviceId: string,
  userAgent = '',
): TrustedDevice | null {
  if (!deviceId) return null;
  const devices = trustedDevices(world);
  const known = [...devices.values()].find(
    (device) => device.userId === userId && device.deviceId === deviceId,
  );
  if (known) {
    known.lastUsedAt = world.now();
    return known;
  }
  const device: TrustedDevice = {
    id: randomBytes(12).toString('hex'),
    userId,
    deviceId,
    label: labelOf(userAgent),
    token: randomBytes(24).toString('base64url'),
    createdAt: world.now(),
    lastUsedAt: world.now(),
  };
  devices.set(device.id, device);
  // Reversed, so that among devices used at the same time the oldest is forgotten.
  const own = [...devices.values()].filter((other) => other.userId === userId).reverse();
  const unusedLongest = own.sort((a, b) => b.lastUsedAt - a.lastUsedAt).slice(MAX_DEVICES);
  for (const { id } of unusedLongest) devices.delete(id);
  return device;
}

/** The phone that the account used last; undefined if it is unknown. */
export const phoneOf = (world: World, userId: string): string | undefined =>
  [...trustedDevices(world).values()]
    .filter((device) => device.userId === userId)
    .sort((a, b) => b.lastUsedAt - a.lastUsedAt)[0]?.deviceId;

/** Phones of administrators can't be banned, because they would lose access to their console. */
export const isUsedByAdmin = (world: World, deviceId: string): boolean =>
  [...trustedDevices(world).values()].some(
    (device) => device.deviceId === deviceId && world.people.get(device.userId)?.isAdmin,
  );

export const isTrusted = (world: World, userId: string, token: string): boolean =>
  token !== '' &&
  [...trustedDevices(world).values()].some((device) => device.userId === userId && device.token === token);
