import { randomUUID } from 'expo-crypto';
import { apiFetch } from '@/lib/api-client';
import { post } from '@/lib/api-methods';
import type { GemCascadeOdds, GemCascadeSpinResult } from '@/shared/gem-cascade';

export const getGemCascadeOdds = () => apiFetch<GemCascadeOdds>('/games/gem-cascade/odds');

/** Never sent a second time: who wants to know what became of it reads the wallet. */
export const spinGemCascade = async (stake: number, requestId: string = randomUUID()) =>
  post<GemCascadeSpinResult>('/games/gem-cascade/spin', { stake, requestId });
