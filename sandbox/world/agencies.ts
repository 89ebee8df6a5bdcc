// Agencies: groups of hosts with a leader.
import { type World, worldState } from './world';

export interface Application {
  id: string;
  userId: string;
  status: 'pending' | 'approved' | 'rejected';
  createdAt: number;
}

export interface Agency {
  id: string;
  /** People apply to the agency with this code, which they get from its leader. */
  code: string;
  name: string;
  description: string;
  avatarUrl: string | null;
  /** All hosts must come from this country. */
  country: string;
  leaderId: string;
  /** User ids in the order of joining, including the leader's. */
  members: Set<string>;
  /** Ids of users whom the leader has invited. They need no approval to join. */
  invited: Set<string>;
  applications: Application[];
  createdAt: number;
}

export const agencies = worldState(() => new Map<string, Agency>());

export function agencyOf(world: World, userId: string): Agency | undefined {
  for (const agency of agencies(world).values()) if (agency.members.has(userId)) return agency;
}

/** The fields about the agency in a person's record. */
export function agencyFieldsOf(world: World, userId: string) {
  const agency = agencyOf(world, userId);
  return {
    agencyId: agency?.id ?? null,
    agencyName: agency?.name ?? null,
    isAgencyLeader: agency?.leaderId === userId,
  };
}
