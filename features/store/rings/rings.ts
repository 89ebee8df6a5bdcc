import type { CpRing } from '@/shared/wire/social';

export const ringIdOf = ({ _id, id }: CpRing): string => _id ?? id ?? '';

/** Sorts by the server's order, or else by price. */
export const sortRings = (rings: readonly CpRing[]): CpRing[] =>
  [...rings].sort((a, b) => {
    if (a.sortOrder && b.sortOrder && a.sortOrder !== b.sortOrder) return a.sortOrder - b.sortOrder;
    return (a.coinCost ?? 0) - (b.coinCost ?? 0);
  });
