// Phones that are shut out, whichever account signs in on them.
import { stableId } from './random';
import { type World, worldState } from './world';

interface DeviceBan {
  id: string;
  /** Null when the account has told of no phone yet. */
  deviceId: string | null;
  pushToken: string | null;
  /** Whose account brought the ban about. */
  userId: string | null;
  reason: string;
  at: number;
}

/** Newest first. */
export const deviceBans = worldState((): DeviceBan[] => []);

export function banDevice(world: World, ban: Partial<DeviceBan> & { reason: string }): void {
  const { deviceId = null } = ban;
  liftDeviceBans(world, (old) => deviceId !== null && old.deviceId === deviceId);
  const all = deviceBans(world);
  const id = stableId(`device-ban:${deviceId ?? ban.pushToken ?? ban.userId}:${world.now()}`);
  all.unshift({ id, deviceId, pushToken: null, userId: null, at: world.now(), ...ban });
  if (!deviceId) return;
  // Read by whoever signs in there next.
  world.bannedDevices.set(deviceId, `This device is banned${ban.reason && `: ${ban.reason}`}`);
  world.connections.refuse((connection) => connection.deviceId === deviceId, 'Banned');
}

export function liftDeviceBans(world: World, isLifted: (ban: DeviceBan) => boolean): void {
  const all = deviceBans(world);
  for (const ban of all.filter(isLifted)) {
    all.splice(all.indexOf(ban), 1);
    if (!all.some(({ deviceId }) => deviceId === ban.deviceId))
      world.bannedDevices.delete(ban.deviceId ?? '');
  }
}
