import { useQueries, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { remember, storage } from '@/lib/mmkv';
import { session } from '@/lib/session';
import { AGENCY_KEYS, getAgencyPublicCard, getMyAgencyRequest } from './api';

const FRESH_MS = 30_000;
const MAX_REMEMBERED = 5;

// The server has no list of the user's applications. It only says for a single agency whether there is one, so the
// phone remembers where the user has applied.
const keyOf = () => `tavrio.agency.applied.${session.userId()}`;
const readApplied = (): string[] => storage.getString(keyOf())?.split(' ') ?? [];

/** Notes that the user has applied to this agency. Returns all that are remembered. */
export function noteApplied(agencyId: string): string[] {
  const ids = [agencyId, ...readApplied().filter((id) => id !== agencyId)].slice(0, MAX_REMEMBERED);
  remember(keyOf(), ids.join(' '));
  return ids;
}

/** The user's request to found an agency, and which of their applications to join one are still unanswered. */
export function useMyAgencyApplication() {
  const request = useQuery({
    queryKey: AGENCY_KEYS.myRequest,
    queryFn: getMyAgencyRequest,
    staleTime: FRESH_MS,
  });
  const [applied, setApplied] = useState(readApplied);
  const cards = useQueries({
    queries: applied.map((id) => ({
      queryKey: AGENCY_KEYS.publicCard(id),
      queryFn: () => getAgencyPublicCard(id),
      staleTime: FRESH_MS,
    })),
  });
  return {
    request: request.data?.request ?? null,
    isPendingFor(agencyId: string) {
      const card = cards[applied.indexOf(agencyId)]?.data;
      return (card?.hasApplied ?? card?.hasPendingApplication) === true;
    },
    noteApplied: (agencyId: string) => setApplied(noteApplied(agencyId)),
  };
}
