import { useQuery } from '@tanstack/react-query';
import { AGENCY_KEYS, getAgencyDashboard } from '../api';

/** Everything that shows an agency's figures shares this query, so that a change appears everywhere. */
export const useAgencyDashboard = (agencyId: string | null, { staleTime = 0 } = {}) =>
  useQuery({
    queryKey: AGENCY_KEYS.dashboard(agencyId ?? ''),
    queryFn: (query) => getAgencyDashboard(agencyId ?? '', query),
    enabled: agencyId !== null,
    staleTime,
  });

export const PANEL_FRESH_MS = 15_000;
