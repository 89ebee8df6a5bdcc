import { useEffect } from 'react';
import { create } from 'zustand';
import { useAppActive } from '@/lib/app-activity';
import { serverNow } from '@/lib/time/server-clock';
import {
  askForPolicy,
  offlinePolicy,
  rememberPolicy,
  type UpdateStatus,
  type VersionPolicy,
} from './version-policy';

const RECHECK_MS = 900_000;

interface VersionGate {
  policy: VersionPolicy | null;
  /** The release whose update the user has postponed. It is forgotten when the application closes. */
  dismissedReleaseId: string | null;
}

const useGate = create<VersionGate>(() => ({ policy: null, dismissedReleaseId: null }));
let running: Promise<boolean> | null = null;

/**
 * Checks whether this version is up to date. True if the server responded. Simultaneous calls share a check.
 */
export function recheck(): Promise<boolean> {
  running ??= check().finally(() => {
    running = null;
  });
  return running;
}

async function check(): Promise<boolean> {
  const policy = await askForPolicy();
  if (policy) {
    await rememberPolicy(policy);
    useGate.setState({ policy });
    return true;
  }
  const known = await offlinePolicy(serverNow());
  if (known !== 'unchanged') useGate.setState({ policy: known });
  return false;
}

/** Postpones the update to this release. That isn't possible if the policy names none. */
function dismissForSession(): void {
  const releaseId = useGate.getState().policy?.releaseId;
  if (releaseId) useGate.setState({ dismissedReleaseId: releaseId });
}

export function useAppVersionGate() {
  const { policy, dismissedReleaseId } = useGate();
  const isAppActive = useAppActive();

  useEffect(() => {
    if (isAppActive) void recheck();
  }, [isAppActive]);

  useEffect(() => {
    const timer = setInterval(recheck, RECHECK_MS);
    return () => clearInterval(timer);
  }, []);

  const updateStatus: UpdateStatus = policy?.updateStatus ?? 'up_to_date';
  const isDismissed = Boolean(policy?.releaseId) && policy?.releaseId === dismissedReleaseId;
  return { policy, updateStatus, isDismissed, dismissForSession, recheck };
}
