// VIP ranks and SVIP tiers, and what they allow.
import { get } from '../http/route';

export const routes = [
  get('/vip/status', ({ user: { vipTier, svipTier, isAnonymous } }) => ({
    vipTier,
    svipTier,
    isVipActive: vipTier > 0,
    isSvipActive: svipTier > 0,
    hasAnonymous: false,
    isAnonymous,
  })),
];
