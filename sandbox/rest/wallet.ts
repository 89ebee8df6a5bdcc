import { get } from '../http/route';
import { walletOf } from '../world/wallets';

export const routes = [
  get('/me/wallet', ({ world, user }) => {
    const wallet = walletOf(world, user.id);
    return { ...wallet, coins: wallet.goldCoins, canWithdraw: false, isAgencyMember: false, agencyId: null };
  }),
];
