import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { useMatchingStore } from '@/features/matching/matching.store';
import { onBlindDateEvent } from '@/lib/event-buses';
import { getLocalizedErrorMessage } from '@/lib/server-error';
import { fetchBlindDateHistory, fetchBlindDateState, joinBlindDateQueue, leaveBlindDateQueue } from '../api';
import { useDateOfferStore } from '../date-offer.store';

const STATE = ['blind-date-state'];
const HISTORY = ['blind-date-history'];
const NEWS = ['BLIND_DATE_MATCHED', 'BLIND_DATE_STARTED', 'BLIND_DATE_ENDED', 'MATCHING_CANCELLED'];

export function useDateSearch() {
  const cache = useQueryClient();
  const [error, setError] = useState<string | null>(null);
  const state = useQuery({ queryKey: STATE, queryFn: fetchBlindDateState, staleTime: 5_000 });
  const history = useQuery({
    queryKey: HISTORY,
    queryFn: () => fetchBlindDateHistory(),
    staleTime: 30_000,
  });
  const isInStore = useMatchingStore((s) => s.status === 'searching' && s.active?.kind === 'blind_date');

  useEffect(
    () =>
      onBlindDateEvent(({ type }) => {
        if (!NEWS.includes(type)) return;
        void cache.invalidateQueries({ queryKey: STATE });
        void cache.invalidateQueries({ queryKey: HISTORY });
      }),
    [cache],
  );

  const changed = () => {
    setError(null);
    void cache.invalidateQueries({ queryKey: STATE });
  };
  const joining = useMutation({
    mutationFn: joinBlindDateQueue,
    onSuccess() {
      // A partner who had been waiting is offered before this answer comes: the search is over then.
      if (useDateOfferStore.getState().sessionId === null)
        useMatchingStore.getState().setActiveMatching({ kind: 'blind_date', joinedAt: Date.now() });
      changed();
    },
    onError: (failure) => setError(getLocalizedErrorMessage(failure)),
  });
  const leaving = useMutation({
    mutationFn: leaveBlindDateQueue,
    onSuccess() {
      useMatchingStore.getState().clearActiveMatching();
      changed();
    },
  });

  return {
    isPaused: state.data?.pause?.paused === true,
    isSearching: isInStore || state.data?.inQueue === true,
    error,
    join: () => joining.mutate(),
    isJoining: joining.isPending,
    leave: () => leaving.mutate(),
    isLeaving: leaving.isPending,
    dates: history.data?.items ?? [],
    isHistoryLoading: history.isLoading,
    isLoading: state.isLoading || history.isLoading,
    refresh: () => Promise.all([state.refetch(), history.refetch()]),
  };
}

export type DateSearch = ReturnType<typeof useDateSearch>;
