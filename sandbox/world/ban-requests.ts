// Requests for bans that a staff member may not impose alone, or has no quota for
// today. Administrators decide.
import { findAccount } from './people';
import { stableId } from './random';
import type { Person } from './records';
import { type World, worldState } from './world';

const HOUR_MS = 3_600_000;

export interface BanRequest {
  id: string;
  byUserId: string;
  targetUserId: string;
  /** The console that sent the request. Each lists its own. */
  from: 'moderation' | 'power-console';
  reason: string;
  /** As the console sent it. A ban for good is 3650 days in one console and 999 in the other. */
  durationDays: number;
  withDevices: boolean;
  status: 'pending' | 'approved' | 'rejected';
  reviewNotes: string | null;
  reviewedAt?: number;
  createdAt: number;
}

type Row = [by: string, target: string, hoursAgo: number, Partial<BanRequest> & Pick<BanRequest, 'reason'>];

const EARLIER: Row[] = [
  ['deepak.c', 'akash_g', 5, { reason: 'Sells coins outside of Tavrio again', durationDays: 999 }],
  [
    'deepak.c',
    'farhan',
    30,
    {
      reason: 'Insults hosts in three rooms',
      durationDays: 7,
      status: 'approved',
      reviewNotes: 'Well seen.',
    },
  ],
  [
    'deepak.c',
    'imran_k',
    76,
    {
      reason: 'Loud music on the mic',
      durationDays: 7,
      status: 'rejected',
      reviewNotes: 'A mute is enough for this one.',
    },
  ],
  ['manoj.y', 'akash_g', 9, { reason: 'Advertising in room chats', durationDays: 1, from: 'moderation' }],
];

/** Newest first. */
export const banRequests = worldState((world) =>
  EARLIER.flatMap(([by, target, hoursAgo, request]): BanRequest[] => {
    const [byUserId, targetUserId] = [by, target].map((name) => findAccount(world, name)?.id);
    if (!byUserId || !targetUserId) return [];
    return [
      {
        id: stableId(`ban-request:${by}:${target}`),
        byUserId,
        targetUserId,
        from: 'power-console',
        durationDays: 1,
        withDevices: false,
        status: 'pending',
        reviewNotes: null,
        createdAt: world.now() - hoursAgo * HOUR_MS,
        reviewedAt: request.status && world.now() - (hoursAgo - 2) * HOUR_MS,
        ...request,
      },
    ];
  }),
);

/** Files a request. It replaces an earlier one by the same official about the same person. */
export function requestBan(
  world: World,
  by: Person,
  target: Person,
  wish: Pick<BanRequest, 'from' | 'reason' | 'durationDays' | 'withDevices'>,
): void {
  const all = banRequests(world);
  const open = all.findIndex(
    (one) => one.status === 'pending' && one.byUserId === by.id && one.targetUserId === target.id,
  );
  if (open >= 0) all.splice(open, 1);
  all.unshift({
    ...wish,
    id: stableId(`ban-request:${by.id}:${target.id}:${world.now()}`),
    byUserId: by.id,
    targetUserId: target.id,
    status: 'pending',
    reviewNotes: null,
    createdAt: world.now(),
  });
}
