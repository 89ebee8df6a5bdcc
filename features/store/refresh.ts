import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS, keysOf, OWN_RECORD_KEYS } from '@/lib/query-keys';

export const STORE_KEYS = {
  items: ['store-items'],
  idCheck: keysOf('custom-id-check'),
  /** The record of the user who is choosing a title or a frame. */
  identity: keysOf('identity-modal-user'),
  voucherPages: ['vouchers-backpack'],
  drawState: ['draw-state'],
} as const;

const { inventory, vipPerks, vipStatus, vouchers, wallet } = APP_QUERY_KEYS.user;

/** Keys of everything that a voucher may change: a rank, an ID, items to wear. */
export const VOUCHER_KEYS = [
  vouchers(),
  STORE_KEYS.voucherPages,
  STORE_KEYS.drawState,
  vipStatus,
  vipPerks,
  inventory,
  ...OWN_RECORD_KEYS,
  wallet,
];

/** Call it wherever a voucher is used up. */
export const refreshAfterVoucher = (): void => void refreshAll(VOUCHER_KEYS);
