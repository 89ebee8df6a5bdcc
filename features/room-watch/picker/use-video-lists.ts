import { useEffect, useRef, useState } from 'react';
import { ApiError } from '@/lib/api-client';
import { recentVideos, searchVideos, trendingVideos, type WatchVideo } from './api';

const NO_BUDGET =
  "Today's search budget has reached capacity. Paste any YouTube link directly or pick from trending videos below!";
const FAILED = 'Search failed. You can paste a YouTube link directly.';
const BUDGET_CODES = ['RATE_LIMITED', 'QUOTA_EXCEEDED'];

function bannerFor(error: unknown): string {
  const { status, code, message } = error instanceof ApiError ? error : (error as Partial<ApiError>);
  const isOverBudget = status === 429 || BUDGET_CODES.includes(String(code));
  return message || (isOverBudget ? NO_BUDGET : FAILED);
}

interface Lists {
  trending: WatchVideo[];
  recent: WatchVideo[];
}

/** What the room can choose from, and what a search found. */
export function useVideoLists(roomId: string) {
  const [lists, setLists] = useState<Lists>({ trending: [], recent: [] });
  const [found, setFound] = useState<WatchVideo[]>([]);
  const [banner, setBanner] = useState<string | null>(null);
  const [isLoading, setLoading] = useState(true);
  const latest = useRef(0);

  useEffect(() => {
    let isCurrent = true;
    setLoading(true);
    Promise.all([trendingVideos(roomId), recentVideos(roomId)])
      .then(([trending, recent]) => isCurrent && setLists({ trending, recent }))
      .catch(() => {})
      .finally(() => isCurrent && setLoading(false));
    return () => {
      isCurrent = false;
    };
  }, [roomId]);

  const forget = () => {
    // What a search still out brings belongs to words that are gone.
    latest.current += 1;
    setFound([]);
    setBanner(null);
  };

  const search = async (query: string) => {
    const text = query.trim();
    if (!text) return forget();
    latest.current += 1;
    const request = latest.current;
    setLoading(true);
    setBanner(null);
    try {
      const results = await searchVideos(roomId, text);
      if (request === latest.current) setFound(results);
    } catch (error) {
      if (request === latest.current) setBanner(bannerFor(error));
    } finally {
      setLoading(false);
    }
  };

  return { ...lists, found, banner, isLoading, search, forget };
}
