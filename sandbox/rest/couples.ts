// How a bond between two people shows to others.
import { get } from '../http/route';
import { shownTo } from '../world/anonymity';
import { bonds } from '../world/bonds';
import { identityOf } from '../world/people';

export const routes = [
  get('/social/cp/profile/:id', ({ world, user, params }) => {
    const bond = bonds(world).find(({ userIdA, userIdB }) => userIdA === params.id || userIdB === params.id);
    const partner = bond && world.people.get(bond.userIdA === params.id ? bond.userIdB : bond.userIdA);
    const isHidden = params.id !== user.id && world.people.get(params.id)?.isAnonymous;
    if (!bond || !partner || isHidden) return { hasCp: false, partner: null, cpLevel: 0 };
    return {
      hasCp: true,
      partner: identityOf(world, shownTo(partner, user)),
      cpLevel: bond.level,
      linkRingAssetId: bond.ringAssetId,
      linkRingAnimationId: bond.ringAnimationId,
    };
  }),
];
