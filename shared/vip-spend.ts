/** How many rupees a user must recharge in a month to reach VIP 1, VIP 2 and so on. */
const VIP_SPEND = [50, 150, 500, 1_000, 2_500, 5_000];

export const vipTierFor = (monthlyInr: number): number =>
  VIP_SPEND.filter((least) => least <= monthlyInr).length;
