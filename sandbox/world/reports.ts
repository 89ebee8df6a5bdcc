// What people tell of each other. Administrators read it.
import { findAccount } from './people';
import { stableId } from './random';
import type { Person } from './records';
import { type World, worldState } from './world';

const HOUR_MS = 3_600_000;

export interface Report {
  id: string;
  by: string;
  targetType: string;
  targetId: string;
  reason: string;
  at: number;
  /** Absent while nobody has looked at it. */
  outcome?: 'resolved' | 'dismissed';
}

const EARLIER: [by: string, about: string, reason: string, hoursAgo: number][] = [
  ['kavya', 'akash_g', 'Spam: sells coins in private messages', 2],
  ['asha', 'farhan', 'Harassment in the room chat', 7],
  ['ravi', 'imran_k', 'Fake account', 31],
];

/** Newest last. */
export const reports = worldState((world) =>
  EARLIER.flatMap(([by, about, reason, hoursAgo]): Report[] => {
    const [from, target] = [by, about].map((name) => findAccount(world, name));
    if (!from || !target) return [];
    const id = stableId(`report:${by}:${about}`);
    const at = world.now() - hoursAgo * HOUR_MS;
    return [{ id, by: from.id, targetType: 'user', targetId: target.id, reason, at }];
  }).reverse(),
);

export function report(
  world: World,
  by: Person,
  what: Pick<Report, 'targetType' | 'targetId' | 'reason'>,
): void {
  const id = stableId(`${world.name}:report:${reports(world).length}`);
  reports(world).push({ ...what, id, by: by.id, at: world.now() });
}
