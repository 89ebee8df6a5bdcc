import { formatNumber } from '@/lib/formatters';
import type { AgencyTargetRow } from '@/shared/wire/admin-content';

/** What a host of an agency, and the agency's owner, were paid for a month. */
interface Settlement {
  paid?: boolean;
  /** "paid", or why there is no bonus. */
  reason?: string;
  tier?: number;
  hostSd?: number;
  ownerSd?: number;
}

function read(text?: string | null): Settlement {
  try {
    return (JSON.parse(text ?? '') as Settlement | null) ?? {};
  } catch {
    return {};
  }
}

/** Text at the end of a host's row: what the host and the agency's owner were paid for the month. */
export function outcomeOf({ settledAt, settlement }: AgencyTargetRow): string {
  if (!settledAt) return ' · open';
  const { paid, reason, tier, hostSd = 0, ownerSd = 0 } = read(settlement);
  if (!paid || reason !== 'paid') return ` · settled: no bonus (${reason || 'n/a'})`;
  return ` · settled: T${tier} host ${formatNumber(hostSd)} SD, owner ${formatNumber(ownerSd)} SD`;
}
