// The update policy, and the versions of the application that people use.

import type { VersionPolicy } from '@/shared/wire/account';
import type { AppUpdatePolicy, AppVersionRecord } from '@/shared/wire/admin';
import type { Person } from './records';
import { type World, worldState } from './world';

/** Build numbers of this release and the one before. */
const [CURRENT, PREVIOUS] = [230, 221];
const DAY_MS = 86_400_000;

export const updatePolicy = worldState(
  (): Required<AppUpdatePolicy> => ({
    latestBuild: CURRENT,
    minSupportedBuild: 0,
    message: '',
    updateUrl: '/download-android',
  }),
);

/** "2.3.0" for 230. */
const nameOf = (build: number) => [...String(build)].join('.');

/** Developers' own builds are called "dev" instead of a number. They count as up to date. */
function verdictOn(world: World, build: number): VersionPolicy['updateStatus'] {
  const { latestBuild, minSupportedBuild } = updatePolicy(world);
  if (build < minSupportedBuild) return 'update_blocking';
  return build < latestBuild ? 'update_available' : 'up_to_date';
}

/** The answer to an update check. ../controls.ts can replace the policy. */
export function policyFor(world: World, build?: string): VersionPolicy & AppUpdatePolicy {
  const policy = updatePolicy(world);
  const version = nameOf(policy.latestBuild);
  return {
    ...policy,
    updateStatus: build ? verdictOn(world, Number(build)) : 'up_to_date',
    releaseId: `build-${policy.latestBuild}`,
    targetVersion: version,
    latestVersion: version,
    releaseNotes: policy.message ? [policy.message] : [],
    ...world.versionPolicy,
  };
}

interface UsedVersion {
  version: string;
  build: string;
  at: number;
}

/** By user: the version that their phone last reported. */
const usedVersions = worldState(() => new Map<string, UsedVersion>());

export function noteVersion(
  world: World,
  userId: string,
  { 'x-app-version': version, 'x-app-build': build }: Record<string, string | string[] | undefined>,
): void {
  if (version)
    usedVersions(world).set(userId, {
      version: String(version),
      build: String(build ?? ''),
      at: world.now(),
    });
}

/** Most simulated people have updated. The versions of those who are offline are unknown. */
function usedVersionOf(world: World, person: Person): UsedVersion | undefined {
  const known = usedVersions(world).get(person.id);
  if (known || !person.seemsOnline) return known;
  const build = world.random(`version:${person.id}`).next() < 0.75 ? CURRENT : PREVIOUS;
  return {
    version: nameOf(build),
    build: String(build),
    at: Math.min(person.lastSeenAt, world.now() - DAY_MS),
  };
}

const STATUS = {
  update_blocking: 'update_required',
  update_available: 'update_available',
  up_to_date: 'current',
};

export function versionOf(
  world: World,
  person: Person,
): AppVersionRecord & { appVersionSeenAt: string | null } {
  const used = usedVersionOf(world, person);
  return {
    appVersion: used?.version ?? null,
    appBuild: used?.build ?? null,
    appUpdateStatus: used ? STATUS[verdictOn(world, Number(used.build)) ?? 'up_to_date'] : null,
    latestAppVersion: nameOf(updatePolicy(world).latestBuild),
    appVersionSeenAt: used ? new Date(used.at).toISOString() : null,
  };
}
