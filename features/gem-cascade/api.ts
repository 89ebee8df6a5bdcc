import { randomUUID } from 'expo-crypto';
import { hasSpent } from '@/hooks/use-wallet';
import { apiFetch } from '@/lib/api/client';
import { doOnce } from '@/lib/api/deeds';
import { ApiError } from '@/lib/api/error';
import { postOnce } from '@/lib/api/methods';
import type { GemCascadeOdds, GemCascadeSpinResult } from '@/shared/gem-cascade';

export const getGemCascadeOdds = () => apiFetch<GemCascadeOdds>('/games/gem-cascade/odds');

/** The server spins only once for each `requestId`, and repeats the result. */
export const spinGemCascade = async (stake: number, requestId: string = randomUUID()) =>
  postOnce<GemCascadeSpinResult>(requestId, '/games/gem-cascade/spin', { stake, requestId });

/**
 * Pays for a spin only once, even if responses are lost. Once the player was told that the outcome is unknown, a
 * spin that never reached the server isn't repeated, and a result that is found later goes to `onFound`. The same holds once
 * `isOpen` says that the game was closed: nobody would see the spin.
 */
export const spinOnce = (
  stake: number,
  onFound: (result: GemCascadeSpinResult) => void,
  isOpen: () => boolean,
) =>
  doOnce<GemCascadeSpinResult>({
    name: `gems ${stake}`,
    send: (requestId) => spinGemCascade(stake, requestId),
    async findResult(since, requestId) {
      if (!(await hasSpent('goldCoins', stake, since))) return undefined;
      // It may have been another payment of the same amount. Then this request would pay for a spin that nobody sees.
      if (!isOpen()) throw new ApiError('The game was closed', 410);
      return spinGemCascade(stake, requestId);
    },
    mayRepeat: 'keyed',
    isWanted: isOpen,
    noticeTitle: 'Zer Edodari',
    onFound,
  });
