// Runs the search: waits for a pause in typing, and ignores outdated responses.
import { createStore } from 'zustand/vanilla';
import { searchUniversal } from '@/features/rooms/api';
import { ApiError } from '@/lib/api/client';
import { failureText } from '@/lib/api/server-error';
import { MAX_EMPTY_PAGES } from '@/lib/pages';
import { classify, normalizeSearchQuery } from '../query-rules';
import { getCachedSearch, type SearchAnswer, setCachedSearch } from './answer-cache';

const PAUSE_MS = 750;

export type SearchTab = 'rooms' | 'people';

interface SearchState extends Pick<SearchAnswer, 'rooms' | 'users' | 'counts'> {
  query: string;
  activeTab: SearchTab;
  /** The first page is loading. */
  isLoading: boolean;
  /** The results belong to the current text. An empty list then means that nothing was found. */
  isAnswered: boolean;
  isFetchingMore: boolean;
  /** The server has rejected the search, because there were too many. */
  rateLimited: boolean;
  error: string | null;
}

const NOTHING_FOUND = {
  rooms: [],
  users: [],
  counts: { rooms: 0, people: 0 },
  isLoading: false,
  isAnswered: false,
  isFetchingMore: false,
  rateLimited: false,
  error: null,
};

/** Appends the next page. Items that moved down between the two requests are on both pages, but are listed once. */
function joined<Item extends { _id: string }>(shown: Item[], more: Item[]): Item[] {
  const known = new Set(shown.map(({ _id }) => _id));
  return [...shown, ...more.filter(({ _id }) => !known.has(_id))];
}

function isRateLimit(error: unknown): boolean {
  if (error instanceof ApiError && error.status === 429) return true;
  return error instanceof Error && /RATE_LIMITED|429/.test(error.message);
}

export function createFinder() {
  const store = createStore<SearchState>(() => ({ query: '', activeTab: 'rooms', ...NOTHING_FOUND }));
  let isEnabled = false;
  /** Incremented with every change of text or tab. Responses to earlier runs are ignored. */
  let run = 0;
  let pause: ReturnType<typeof setTimeout> | undefined;
  let request: AbortController | undefined;
  /** The next page, and the text that it belongs to. */
  let next: { text: string; cursor: string } | null = null;
  /** How many pages in a row have added nothing to the list. */
  let emptyPages = 0;

  const rememberNext = (text: string, { nextCursor }: SearchAnswer) => {
    next = nextCursor ? { text, cursor: nextCursor } : null;
  };

  function show(text: string, answer: SearchAnswer): void {
    const { rooms, users, counts } = answer;
    rememberNext(text, answer);
    emptyPages = 0;
    store.setState({ rooms, users, counts, isAnswered: true });
  }

  function resetResults(): void {
    next = null;
    store.setState(NOTHING_FOUND);
  }

  function cancel(): void {
    run += 1;
    clearTimeout(pause);
    request?.abort();
    request = undefined;
  }

  function start(): void {
    const { query } = store.getState();
    if (!isEnabled || !classify(query).canSearch) {
      cancel();
      resetResults();
      return;
    }
    run += 1;
    clearTimeout(pause);
    // A next page that is still loading belongs to the previous search.
    store.setState({ isFetchingMore: false, isAnswered: false });
    const text = normalizeSearchQuery(query);
    // The first response contains the results of both tabs.
    const known = getCachedSearch(`${text}:initial`);
    if (known) {
      show(text, known);
      store.setState({ isLoading: false, rateLimited: false, error: null });
    } else {
      pause = setTimeout(fetchFirstPage, PAUSE_MS, text, run);
    }
  }

  async function fetchFirstPage(text: string, ownRun: number): Promise<void> {
    const { query, activeTab } = store.getState();
    request?.abort();
    request = new AbortController();
    store.setState({ isLoading: true, error: null, rateLimited: false });
    try {
      const answer = await searchUniversal(query.trim(), activeTab, null, request.signal);
      if (run !== ownRun) return;
      show(text, answer);
      setCachedSearch(`${text}:initial`, answer);
    } catch (error) {
      if (run !== ownRun) return;
      if (isRateLimit(error)) store.setState({ rateLimited: true });
      else store.setState({ error: failureText(error, 'Search failed') });
    }
    store.setState({ isLoading: false });
  }

  function append(text: string, tab: SearchTab, answer: SearchAnswer): void {
    const shown = store.getState();
    const rooms = tab === 'rooms' ? joined(shown.rooms, answer.rooms) : shown.rooms;
    const users = tab === 'people' ? joined(shown.users, answer.users) : shown.users;
    // Some servers send a cursor with the last page, too. Without an end, the list would request pages forever.
    const isLonger = rooms.length + users.length > shown.rooms.length + shown.users.length;
    emptyPages = isLonger ? 0 : emptyPages + 1;
    if (emptyPages < MAX_EMPTY_PAGES) rememberNext(text, answer);
    else next = null;
    store.setState({ rooms, users });
  }

  async function loadMore(): Promise<void> {
    const { query, activeTab, isLoading, isFetchingMore } = store.getState();
    const text = normalizeSearchQuery(query);
    // While a new search is running, the list still shows the previous results.
    if (next?.text !== text || isLoading || isFetchingMore || !classify(query).canSearch) return;
    const { cursor } = next;
    const key = `${text}:${activeTab}:${cursor}`;
    const known = getCachedSearch(key);
    if (known) {
      append(text, activeTab, known);
      return;
    }
    const ownRun = run;
    store.setState({ isFetchingMore: true });
    try {
      const answer = await searchUniversal(query.trim(), activeTab, cursor);
      if (run !== ownRun) return;
      append(text, activeTab, answer);
      setCachedSearch(key, answer);
    } catch (error) {
      if (run !== ownRun) return;
      if (isRateLimit(error)) store.setState({ rateLimited: true });
    }
    store.setState({ isFetchingMore: false });
  }

  return {
    store,
    setQuery(query: string): void {
      if (query === store.getState().query) return;
      store.setState({ query });
      start();
    },
    setActiveTab(activeTab: SearchTab): void {
      if (activeTab === store.getState().activeTab) return;
      store.setState({ activeTab });
      start();
    },
    enable(enabled: boolean): void {
      isEnabled = enabled;
      start();
    },
    loadMore: () => void loadMore(),
    /** Repeats the search after an error. */
    retry(): void {
      store.setState({ error: null });
      start();
    },
    resetResults,
    /** Call it when the component with the search unmounts. */
    stop: cancel,
  };
}
