/** Rupees recharged in a month for each VIP tier, from the first on. */
const VIP_SPEND = [50, 150, 500, 1_000, 2_500, 5_000];

export const vipTierFor = (monthlyInr: number): number =>
  VIP_SPEND.filter((least) => least <= monthlyInr).length;
