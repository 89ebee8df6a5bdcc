// The rings for couples in the store.
import { text } from '../http/input';
import { get, post } from '../http/route';
import { giveRing, rings } from '../world/couple-rings';
import { personById } from '../world/room-roles';

export const routes = [
  get('/cp/rings', () => rings),

  post('/cp/rings/send', ({ world, user, body }) => {
    // The receiver is looked up before giveRing runs, so nothing is given or charged if that
    // lookup throws.
    giveRing(world, user, personById(world, text(body.targetId)), text(body.ringId));
    return {};
  }),
];
