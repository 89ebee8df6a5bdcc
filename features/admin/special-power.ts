// Ghost mode, which hides an administrator from everybody.
import { apiFetch } from '@/lib/api/client';
import { put } from '@/lib/api/methods';

export interface SpecialPower {
  enabled?: boolean;
}

export const getSpecialPower = () => apiFetch<SpecialPower>('/admin/special-power');

export const setSpecialPower = (enabled: boolean) =>
  put<SpecialPower | undefined>('/admin/special-power', { enabled });
