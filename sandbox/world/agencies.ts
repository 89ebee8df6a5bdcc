// Agencies: hosts who earn together, and who leads them.
import { type World, worldState } from './world';

export interface Application {
  id: string;
  userId: string;
  status: 'pending' | 'approved' | 'rejected';
  createdAt: number;
}

export interface Agency {
  id: string;
  /** What the leader gives out: whoever types it applies. */
  code: string;
  name: string;
  description: string;
  avatarUrl: string | null;
  /** Its hosts come from the same country. */
  country: string;
  leaderId: string;
  /** The leader included, in the order of joining. */
  members: Set<string>;
  /** People whom the leader has invited: they join at once. */
  invited: Set<string>;
  applications: Application[];
  createdAt: number;
}

export const agencies = worldState(() => new Map<string, Agency>());

export function agencyOf(world: World, userId: string): Agency | undefined {
  for (const agency of agencies(world).values()) if (agency.members.has(userId)) return agency;
}

/** What a person's record says of the agency. */
export function agencyFieldsOf(world: World, userId: string) {
  const agency = agencyOf(world, userId);
  return {
    agencyId: agency?.id ?? null,
    agencyName: agency?.name ?? null,
    isAgencyLeader: agency?.leaderId === userId,
  };
}
