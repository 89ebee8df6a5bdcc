// Banned phones. No account can sign in on them.
import { stableId } from './random';
import { type World, worldState } from './world';

interface DeviceBan {
  id: string;
  /** Null if no phone of the account is known yet. */
  deviceId: string | null;
  pushToken: string | null;
  /** The account because of which the phone is banned. */
  userId: string | null;
  reason: string;
  /** Null for a ban for good. */
  until: number | null;
  at: number;
}

/** Newest first. */
export const deviceBans = worldState((): DeviceBan[] => []);

type Phone = Pick<DeviceBan, 'deviceId' | 'pushToken' | 'userId'>;

/** Bans a phone. If several accounts caused bans of it, it stays banned until the last one is lifted. */
export function banDevice(world: World, order: Partial<Phone> & Pick<DeviceBan, 'reason' | 'until'>): void {
  const { deviceId = null, pushToken = null, userId = null, reason, until } = order;
  const all = deviceBans(world);
  const same = all.find(
    (ban) => ban.deviceId === deviceId && ban.pushToken === pushToken && ban.userId === userId,
  );
  if (same && (same.until === null || (until !== null && until < same.until))) return;
  if (same) all.splice(all.indexOf(same), 1);
  const id = stableId(`device-ban:${deviceId ?? pushToken ?? userId}:${userId}:${world.now()}`);
  all.unshift({ id, deviceId, pushToken, userId, reason, until, at: world.now() });
  if (until !== null)
    world.clock.after(until - world.now(), () => liftDeviceBans(world, (ban) => ban.id === id));
  if (!deviceId) return;
  updateSignInMessage(world, deviceId);
  world.connections.refuse((connection) => connection.deviceId === deviceId, 'Banned');
}

/** Updates the message that people get when they sign in on this phone. */
function updateSignInMessage(world: World, deviceId: string): void {
  const ban = deviceBans(world).find((one) => one.deviceId === deviceId);
  // The reason for an account's ban is private. Others who share the phone must not read it.
  const reason = ban?.userId ? '' : ban?.reason;
  if (ban) world.bannedDevices.set(deviceId, `This device is banned${reason && `: ${reason}`}`);
  else world.bannedDevices.delete(deviceId);
}

export function liftDeviceBans(world: World, isLifted: (ban: DeviceBan) => boolean): void {
  const all = deviceBans(world);
  for (const ban of all.filter(isLifted)) {
    all.splice(all.indexOf(ban), 1);
    if (ban.deviceId) updateSignInMessage(world, ban.deviceId);
  }
}
