// Turns the server's codes for vouchers into texts.
import { textOf } from '@/lib/api/json';
import type { Voucher } from '@/shared/wire/vip';

export interface VoucherLabel {
  icon: 'sparkles' | 'gift';
  title: string;
  detail: string;
  expiry?: string;
}

export const isCustomIdVoucher = ({ kind }: Voucher): boolean => textOf(kind).startsWith('custom_id');

const ANY_DIGITS = '3–6 Digits';

function wordsOf(voucher: Voucher): [title: string, detail: string] {
  const kind = textOf(voucher.kind);
  const param = textOf(voucher.param);
  if (kind === 'custom_id_permanent') return ['Custom ID (Permanent)', `Permanent Vanity ID (${ANY_DIGITS})`];
  if (kind === 'custom_id_lease') return ['Custom ID (Lease)', `Leased Vanity ID (${ANY_DIGITS})`];
  if (kind.startsWith('custom_id')) {
    const [digits, term = '7'] = param.split(':');
    const days = term.replace('d', '');
    return [`Custom ID (${days} Days)`, `${digits ? `${digits} Digits` : ANY_DIGITS} · ${days} Days Trial`];
  }
  const words = kind.replaceAll('_', ' ');
  const title = kind.includes('trial') ? words.replace(/\btrial\b/i, 'Trial Card') : words;
  return [title.toUpperCase(), param || 'Exclusive Privilege'];
}

export function voucherLabel(voucher: Voucher): VoucherLabel {
  const [title, detail] = wordsOf(voucher);
  const { expiresAt } = voucher;
  return {
    icon: isCustomIdVoucher(voucher) ? 'sparkles' : 'gift',
    title,
    detail,
    ...(expiresAt && { expiry: `Expires: ${textOf(expiresAt).slice(0, 10)}` }),
  };
}

export const MAX_ID_LENGTH = 6;

/** The minimum length of an ID from this voucher. */
export const minIdLengthOf = (voucher?: Pick<Voucher, 'param'> | null): number =>
  Number.parseInt(voucher?.param ?? '', 10) || 3;
