import type { QueryKey } from '@tanstack/react-query';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { queryClient, refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { isOpenQuestion, showOutcome } from '@/lib/server-error';

interface ClaimRules {
  /** The list that says what is claimed. */
  list: QueryKey;
  /** What else a claim changes, besides the wallet. */
  others?: QueryKey[];
  /** Said when nobody else says why a claim failed. */
  otherwise: string;
}

/** Claims one reward at a time: the next one waits until the list knows of the last. */
export function useClaims({ list, others = [], otherwise }: ClaimRules) {
  const { busy, run } = useOneAtATime();
  const refresh = async () => {
    const known = queryClient.invalidateQueries({ queryKey: list });
    void refreshAll([APP_QUERY_KEYS.user.wallet, ...others]);
    await known;
  };

  const claim = <Answer>(ask: () => Promise<Answer>, onPaid: (answer: Answer) => void) =>
    run(async () => {
      try {
        onPaid(await ask());
      } catch (error) {
        showOutcome(error, 'Claim Failed', otherwise);
        // It may have been paid all the same.
        if (isOpenQuestion(error)) await refresh();
        return;
      }
      await refresh();
    });
  return { busy, claim };
}
