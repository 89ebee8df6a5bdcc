import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { useMatchingStore } from '@/features/matching/matching.store';
import { doOnce, stopRepeating, whenAllAnswered } from '@/lib/api/deeds';
import { ApiError } from '@/lib/api/error';
import { listOf } from '@/lib/api/json';
import { getLocalizedErrorMessage } from '@/lib/api/server-error';
import { onBlindDateEvent } from '@/lib/event-buses';
import { serverNow } from '@/lib/time/server-clock';
import {
  fetchBlindDateHistory,
  fetchBlindDateState,
  HISTORY_KEY,
  joinBlindDateQueue,
  leaveBlindDateQueue,
} from '../api';
import { useDateOfferStore } from '../date-offer.store';
import { returnToDate } from '../enter-date';

const STATE_KEY = ['blind-date-state'];
const STATE_CHANGES = ['BLIND_DATE_MATCHED', 'BLIND_DATE_STARTED', 'BLIND_DATE_ENDED', 'MATCHING_CANCELLED'];

async function search(): Promise<void> {
  // The server must know first that the previous date has ended.
  await whenAllAnswered();
  // A late request to cancel the last search would cancel this one.
  stopRepeating('search');
  await doOnce({
    name: 'search date',
    mayRepeat: 'idempotent',
    send: async () => {
      await joinBlindDateQueue();
      return true;
    },
    // If a partner was already waiting, the offer has ended the search.
    findResult: async () =>
      (await fetchBlindDateState()).inQueue || useDateOfferStore.getState().sessionId !== null || undefined,
  });
}

/**
 * The server refuses a search while the user's date is still running, such as after a restart of the application.
 * Then this opens the date.
 */
async function returnIfOnDate(refusal: unknown): Promise<void> {
  if (!(refusal instanceof ApiError) || refusal.code !== 'ALREADY_IN_SESSION') return;
  const { sessionId } = await fetchBlindDateState();
  if (sessionId) await returnToDate(sessionId);
}

export function useDateSearch() {
  const cache = useQueryClient();
  const [error, setError] = useState<string | null>(null);
  const state = useQuery({ queryKey: STATE_KEY, queryFn: fetchBlindDateState, staleTime: 5_000 });
  const history = useQuery({
    queryKey: HISTORY_KEY,
    queryFn: () => fetchBlindDateHistory(),
    staleTime: 30_000,
  });
  const isInStore = useMatchingStore((s) => s.status === 'searching' && s.active?.kind === 'blind_date');

  // A search may end without an event, for example when the heartbeat learns that the server has dropped it. Then the
  // loaded state is stale.
  useEffect(() => {
    if (isInStore) return () => void cache.invalidateQueries({ queryKey: STATE_KEY });
  }, [cache, isInStore]);

  useEffect(
    () =>
      onBlindDateEvent(({ type }) => {
        if (!STATE_CHANGES.includes(type)) return;
        void cache.invalidateQueries({ queryKey: STATE_KEY });
        void cache.invalidateQueries({ queryKey: HISTORY_KEY });
      }),
    [cache],
  );

  const refreshState = () => {
    setError(null);
    void cache.invalidateQueries({ queryKey: STATE_KEY });
  };
  const joining = useMutation({
    mutationFn: search,
    onSuccess() {
      // If a partner was already waiting, the offer arrives before this response, and the search is over.
      if (useDateOfferStore.getState().sessionId === null)
        useMatchingStore.getState().setActiveMatching({ kind: 'blind_date', joinedAt: serverNow() });
      refreshState();
    },
    onError(failure) {
      setError(getLocalizedErrorMessage(failure));
      void returnIfOnDate(failure).catch(() => {});
    },
  });
  const leftId = useDateOfferStore((s) => s.leftId);
  const runningId = state.data?.sessionId;
  const returning = useMutation({ mutationFn: returnToDate, onSettled: refreshState });
  const leaving = useMutation({
    mutationFn: leaveBlindDateQueue,
    onSuccess() {
      useMatchingStore.getState().clearActiveMatching();
      refreshState();
    },
  });

  return {
    isPaused: state.data?.pause?.paused === true,
    isSearching: isInStore || state.data?.inQueue === true,
    error,
    join: () => joining.mutate(),
    isJoining: joining.isPending || returning.isPending,
    /** Returns to a date that is still running, such as after a restart; undefined if there is none. */
    goBack: runningId && runningId !== leftId ? () => returning.mutate(runningId) : undefined,
    leave: () => leaving.mutate(),
    isLeaving: leaving.isPending,
    dates: listOf(history.data?.items).filter(({ partner }) => partner),
    history,
    isLoading: state.isLoading || history.isLoading,
    refresh: () => Promise.all([state.refetch(), history.refetch()]),
  };
}

export type DateSearch = ReturnType<typeof useDateSearch>;
