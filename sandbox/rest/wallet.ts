import { get } from '../http/route';
import { agencyOf } from '../world/agencies';
import { walletOf } from '../world/wallets';

export const routes = [
  get('/me/wallet', ({ world, user }) => {
    const wallet = walletOf(world, user.id);
    const agency = agencyOf(world, user.id);
    return {
      ...wallet,
      coins: wallet.goldCoins,
      // Only hosts of an agency are paid out.
      canWithdraw: agency !== undefined,
      isAgencyMember: agency !== undefined,
      agencyId: agency?.id ?? null,
    };
  }),
];
