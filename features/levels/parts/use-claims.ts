/*
 * Sends milestone claims and turns their outcome into a notice for the caller. A claim's key
 * enters the running set before the request and leaves it after perform has finished; the ref
 * guards against repeats, and its copy in state lets the cards render. Keys combine track and
 * level, so different milestones can be claimed side by side.
 */
import { useRef, useState } from 'react';
import { VOUCHER_KEYS } from '@/features/store/refresh';
import { perform } from '@/lib/api/perform';
import { failureText } from '@/lib/api/server-error';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { milestoneKey } from '@/shared/level-rewards';
import type { LevelTrack, MilestoneClaim } from '@/shared/wire/progression';
import { claimMilestone } from '../api';

function noticeOf(level: number, { granted = [] }: MilestoneClaim): string {
  if (granted.some(({ type }) => type === 'customId'))
    return `Level ${level} milestone claimed! Custom ID added to your Backpack.`;
  const labels = granted.map(({ label }) => label).filter(Boolean);
  // An empty label list is filtered out, so the notice ends without a trailing space: "Level 5
  // reward claimed!".
  return [`Level ${level} reward claimed!`, labels.join(', ')].filter(Boolean).join(' ');
}

/** Claims milestones. Each stays disabled until the levels have been reloaded. */
export function useClaims(onNotice: (text: string) => void) {
  // A ref, because the state of the last render can't prevent a quick second press.
  const running = useRef(new Set<string>());
  const [claiming, setClaiming] = useState<ReadonlySet<string>>(new Set());
  const change = (edit: (keys: Set<string>) => void) => {
    edit(running.current);
    // A new Set each time, because React ignores a state update with the same object.
    setClaiming(new Set(running.current));
  };

  const claim = async (track: LevelTrack, level: number) => {
    const key = milestoneKey(track, level);
    if (running.current.has(key)) return;
    change((keys) => keys.add(key));
    await perform(() => claimMilestone(track, level), {
      changes: [APP_QUERY_KEYS.user.progression, ...VOUCHER_KEYS],
      failure: (error) => onNotice(failureText(error, 'Failed to claim milestone')),
      onDone: (answer) => onNotice(noticeOf(level, answer)),
    });
    change((keys) => keys.delete(key));
  };
  return { claiming, claim };
}
