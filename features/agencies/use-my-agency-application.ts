import { useQuery } from '@tanstack/react-query';
import { refreshAll } from '@/lib/query-client';
import { AGENCY_KEYS, getAgencyPublicCard, getMyAgencyRequest } from './api';

const FRESH_MS = 30_000;

/** The user's wish to found an agency and, for a given agency, how the user stands to it. */
export function useMyAgencyApplication(agencyId?: string) {
  const request = useQuery({
    queryKey: AGENCY_KEYS.myRequest,
    queryFn: getMyAgencyRequest,
    staleTime: FRESH_MS,
  });
  const card = useQuery({
    queryKey: AGENCY_KEYS.publicCard(agencyId),
    queryFn: () => getAgencyPublicCard(agencyId ?? ''),
    staleTime: FRESH_MS,
    enabled: !!agencyId,
  });
  const own = request.data?.request ?? null;
  const cardData = agencyId ? card.data : undefined;
  const isPending = Boolean(cardData?.hasApplied ?? cardData?.hasPendingApplication);
  return {
    request: own,
    hasPendingRequest: own?.status === 'pending',
    cardData,
    isPending,
    isMember: Boolean(cardData?.isMember),
    isPendingFor: (id: string) => !!agencyId && String(id) === String(agencyId) && isPending,
    isLoading: request.isLoading || card.isLoading,
    refetch: () => Promise.all([request.refetch(), ...(agencyId ? [card.refetch()] : [])]),
    invalidate: () =>
      refreshAll([
        AGENCY_KEYS.myRequest,
        agencyId ? AGENCY_KEYS.publicCard(agencyId) : AGENCY_KEYS.publicCards,
      ]),
  };
}
