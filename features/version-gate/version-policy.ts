import { env } from '@/config/env';
import { isSuccess, parseAnswer } from '@/lib/api/error';
import { fetchWithTimeout } from '@/lib/api/http';
import { APP_BUILD, APP_VERSION } from '@/lib/app-version';
import { secureStore } from '@/lib/platform/secure-store';
import type { UpdateStatus, VersionPolicy as WirePolicy } from '@/shared/wire/account';

export type { UpdateStatus } from '@/shared/wire/account';

/** The server's policy for this version. Some fields exist only in the offline policy. */
export interface VersionPolicy extends WirePolicy {
  platform?: string;
  currentVersion?: string;
  gracePeriodHours?: number;
  publishedAt?: string;
  isCritical?: boolean;
  message?: string;
}

const KEYS = {
  releaseId: 'tavrio_version_gate_release_id',
  deadlineAt: 'tavrio_version_gate_deadline_at',
  targetVersion: 'tavrio_version_gate_target_version',
} as const;

const statusOf = (policy: VersionPolicy): UpdateStatus =>
  policy.updateStatus ??
  (policy.status === 'update_required'
    ? 'update_blocking'
    : policy.status === 'update_available'
      ? 'update_available'
      : 'up_to_date');

export const isBlocking = (policy: VersionPolicy | null): boolean =>
  policy?.updateStatus === 'update_blocking' || policy?.status === 'update_required';

/** Loads the policy; null if neither address responds. */
export async function askForPolicy(): Promise<VersionPolicy | null> {
  const query = `?platform=android&version=${encodeURIComponent(APP_VERSION)}&build=${encodeURIComponent(APP_BUILD)}`;
  for (const path of ['/system-config/app-version', '/app/config']) {
    try {
      const answer = await fetchWithTimeout(env.apiBaseUrl + path + query);
      const policy = isSuccess(answer) ? parseAnswer<VersionPolicy>(answer) : null;
      if (policy && typeof policy === 'object') return { ...policy, updateStatus: statusOf(policy) };
    } catch {
      // This is normal when the phone is offline.
    }
  }
  return null;
}

/** Stores what is needed to block an outdated version while the server can't be reached. */
export async function rememberPolicy(policy: VersionPolicy): Promise<void> {
  if (policy.updateStatus === 'up_to_date') return forgetPolicy();
  await Promise.all(
    Object.entries(KEYS).map(([field, key]) => {
      const value = policy[field as keyof typeof KEYS];
      // Removes the value of an earlier policy.
      return (value ? secureStore.set(key, value) : secureStore.remove(key)).catch(() => {});
    }),
  );
}

async function forgetPolicy(): Promise<void> {
  await Promise.all(Object.values(KEYS).map((key) => secureStore.remove(key).catch(() => {})));
}

const partsOf = (version: string) => version.replace(/^v/, '').split('.').map(Number);

/** Whether this version is the target, or a later one. */
function isInstalled(targetVersion: string): boolean {
  const own = partsOf(APP_VERSION);
  const target = partsOf(targetVersion);
  const at = target.findIndex((part, index) => part !== (own[index] ?? 0));
  return at < 0 || (own[at] ?? 0) > target[at]!;
}

/**
 * The policy to use while the server can't be reached: a blocking one after the deadline, null if the update
 * has been installed, "unchanged" otherwise.
 */
export async function offlinePolicy(now: number): Promise<VersionPolicy | null | 'unchanged'> {
  const read = (key: string) => secureStore.get(key).catch(() => null);
  const [releaseId, deadlineAt, targetVersion] = await Promise.all([
    read(KEYS.releaseId),
    read(KEYS.deadlineAt),
    read(KEYS.targetVersion),
  ]);
  if (targetVersion && isInstalled(targetVersion)) {
    await forgetPolicy();
    return null;
  }
  if (!deadlineAt || !releaseId) return 'unchanged';
  const deadline = Date.parse(deadlineAt);
  if (Number.isNaN(deadline) || deadline > now) return 'unchanged';
  return {
    updateStatus: 'update_blocking',
    status: 'update_required',
    platform: 'android',
    currentVersion: APP_VERSION,
    targetVersion: targetVersion || APP_VERSION,
    releaseId,
    deadlineAt,
    downloadWebsiteUrl: `${env.webBaseUrl}/download-android`,
    releaseNotes: ['An update is required to continue using Tavrio.'],
    gracePeriodHours: 24,
    publishedAt: deadlineAt,
    isCritical: true,
    message: 'Update Required: your version of Tavrio is outdated.',
  };
}
