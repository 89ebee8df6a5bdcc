// Ghost mode, which hides an administrator from everybody.
import { apiFetch } from '@/lib/api/client';
import { put } from '@/lib/api/methods';

export interface SpecialPower {
  enabled?: boolean;
}

/** Servers may send no record to administrators who have never used ghost mode. */
export const getSpecialPower = async () =>
  (await apiFetch<SpecialPower | null | undefined>('/admin/special-power')) ?? {};

export const setSpecialPower = (enabled: boolean) =>
  put<SpecialPower | undefined>('/admin/special-power', { enabled });
