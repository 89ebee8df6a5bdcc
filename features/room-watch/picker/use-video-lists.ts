/*
 * Loads the trending and recent videos of a room as queries, and keeps the search in local state.
 * Each search takes a number from `latestSearch`, and its outcome counts only while that number is
 * the newest. A later search or `clearSearch` raises the number, so older requests may finish but
 * change nothing.
 */
import { useQuery } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { ApiError } from '@/lib/api/client';
import { recentVideos, searchVideos, trendingVideos, type WatchVideo } from './api';

const NO_BUDGET =
  "Today's search budget has reached capacity. Paste any YouTube link directly or pick from trending videos below!";
const FAILED = 'Search failed. You can paste a YouTube link directly.';
const BUDGET_CODES = ['RATE_LIMITED', 'QUOTA_EXCEEDED'];

function bannerFor(error: unknown): string {
  const { status, code, message } = error instanceof ApiError ? error : (error as Partial<ApiError>);
  const isOverBudget = status === 429 || BUDGET_CODES.includes(String(code));
  // The error's own message wins, even over the budget text. `||` also replaces an empty message,
  // which `??` would show as a blank banner.
  return message || (isOverBudget ? NO_BUDGET : FAILED);
}

/** The videos that the room can choose from, and the search results. */
export function useVideoLists(roomId: string) {
  // With `gcTime: 0`, a list leaves the cache as soon as nothing uses it, so the next use loads it
  // anew.
  const trending = useQuery({
    queryKey: ['watch-trending', roomId],
    queryFn: () => trendingVideos(roomId),
    gcTime: 0,
  });
  const recent = useQuery({
    queryKey: ['watch-recent', roomId],
    queryFn: () => recentVideos(roomId),
    gcTime: 0,
  });
  const [found, setFound] = useState<WatchVideo[]>([]);
  const [banner, setBanner] = useState<string | null>(null);
  const [isSearching, setSearching] = useState(false);
  const latestSearch = useRef(0);

  const clearSearch = () => {
    // Ignores the response to a search that is still running.
    latestSearch.current += 1;
    setSearching(false);
    setFound([]);
    setBanner(null);
  };

  const search = async (query: string) => {
    const text = query.trim();
    if (!text) return clearSearch();
    latestSearch.current += 1;
    const request = latestSearch.current;
    setSearching(true);
    // `found` isn't emptied here: the earlier results stay while the search runs, and also if it
    // fails.
    setBanner(null);
    try {
      const results = await searchVideos(roomId, text);
      if (request === latestSearch.current) setFound(results);
    } catch (error) {
      if (request === latestSearch.current) setBanner(bannerFor(error));
    } finally {
      if (request === latestSearch.current) setSearching(false);
    }
  };

  return { lists: { trending, recent }, found, banner, isSearching, search, clearSearch };
}
