import { randomUUID } from 'expo-crypto';
import { hasSpent } from '@/hooks/use-wallet';
import { apiFetch } from '@/lib/api/client';
import { doOnce } from '@/lib/api/deeds';
import { postOnce } from '@/lib/api/methods';
import type { GemCascadeOdds, GemCascadeSpinResult } from '@/shared/gem-cascade';

export const getGemCascadeOdds = () => apiFetch<GemCascadeOdds>('/games/gem-cascade/odds');

/** The same `requestId` is the same spin, however often it is asked for. */
export const spinGemCascade = async (stake: number, requestId: string = randomUUID()) =>
  postOnce<GemCascadeSpinResult>(requestId, '/games/gem-cascade/spin', { stake, requestId });

/**
 * Paid once, however many answers are lost. One that comes only after the player was told that nobody knows goes to
 * `onFound`; a spin that never reached the server is not made behind their back then.
 */
export const spinOnce = (stake: number, onFound: (result: GemCascadeSpinResult) => void) =>
  doOnce<GemCascadeSpinResult>({
    name: `gems ${stake}`,
    ask: (requestId) => spinGemCascade(stake, requestId),
    look: async (since, requestId) =>
      (await hasSpent('goldCoins', stake, since)) ? spinGemCascade(stake, requestId) : undefined,
    mayRepeat: 'keyed',
    called: 'Zer Edodari',
    onFound,
  });
