/*
 * Binds a finder, which holds the search state outside React, to one component: changes in its
 * store cause a render, and its methods are handed out as the actions.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createFinder } from './find/finder';
import { classify } from './query-rules';

export { clearSearchCache, getCachedSearch, setCachedSearch } from './find/answer-cache';
export type { SearchTab } from './find/finder';

/** Finds rooms and people while the user types. */
export function useUniversalSearch({ enabled = true } = {}) {
  // `createFinder` is passed, not called, so React runs it only for the first render and the
  // finder stays the same.
  const [finder] = useState(createFinder);
  const state = useStore(finder.store);

  // The cleanup also runs before each change of `enabled`, so a finder is stopped before it is
  // enabled or disabled anew.
  useEffect(() => {
    finder.enable(enabled);
    return finder.stop;
  }, [finder, enabled]);

  // `classify` is spread after the state, so its fields win if a name occurs in both.
  return {
    ...state,
    ...classify(state.query),
    setQuery: finder.setQuery,
    setActiveTab: finder.setActiveTab,
    loadMore: finder.loadMore,
    resetResults: finder.resetResults,
    retry: finder.retry,
  };
}
