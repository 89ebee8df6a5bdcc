import { useEffect } from 'react';
import { sendBlindDateHeartbeat } from '@/features/blind-date/api';
import { serverNow } from '@/lib/time/server-clock';
import { useAuthStore } from '@/store/auth.store';
import { fetchActiveMatching, sendGameMatchHeartbeat } from '../api';
import { prepareSearchUpdate, useGameMatchStore } from '../game-match.store';
import { type ActiveMatching, useMatchingStore } from '../matching.store';
import { syncGameMatch } from './use-game-match-sync';

const BEAT_MS = 30_000;

/** Restores a search that was still running when the application was closed. */
export async function restoreMatching(isCurrent: () => boolean): Promise<void> {
  const applySearch = prepareSearchUpdate();
  const { active } = await fetchActiveMatching();
  if (!active || !isCurrent()) return;
  const { kind, game, mode, buyIn, ticket } = active;
  const joinedAt = Number(active.joinedAt) || serverNow();
  const isStillSearching =
    kind !== 'game' ||
    !game ||
    applySearch({ ticketId: ticket || `gmt_${Date.now()}`, game, mode, buyIn, joinedAt });
  if (isStillSearching)
    useMatchingStore.getState().setActiveMatching({ kind, game, mode, buyIn, ticketId: ticket, joinedAt });
}

/** Tells the server that the user is still waiting. False if the search has ended there. */
async function isStillQueued({ kind }: ActiveMatching): Promise<boolean> {
  const beat = kind === 'game' ? sendGameMatchHeartbeat : sendBlindDateHeartbeat;
  try {
    return (await beat())?.inQueue !== false;
  } catch {
    return true;
  }
}

/** Restores the running search, and sends heartbeats for it. */
export function useMatchingHeartbeat(): void {
  const token = useAuthStore((s) => s.accessToken);
  const active = useMatchingStore((s) => s.active);

  useEffect(() => {
    if (!token) return;
    let isCurrent = true;
    restoreMatching(() => isCurrent).catch(() => {});
    return () => {
      isCurrent = false;
    };
  }, [token]);

  useEffect(() => {
    if (!token || !active) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isRunning = true;
    const beat = async () => {
      const isQueued = await isStillQueued(active);
      if (!isRunning) return;
      if (isQueued) {
        timer = setTimeout(beat, BEAT_MS);
        return;
      }
      // An opponent may have been found, and the event about it lost.
      const { userId } = useAuthStore.getState();
      if (active.kind === 'game' && userId) await syncGameMatch(userId).catch(() => {});
      if (useMatchingStore.getState().active !== active) return;
      useMatchingStore.getState().clearActiveMatching();
      if (active.kind === 'game') useGameMatchStore.getState().setCancelled('expired');
    };
    timer = setTimeout(beat, BEAT_MS);
    return () => {
      isRunning = false;
      clearTimeout(timer);
    };
  }, [token, active]);
}
