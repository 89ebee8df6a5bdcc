// The store: things that people rent for some days.
import { number, text } from '../http/input';
import { refuse } from '../http/refusal';
import { post } from '../http/route';
import { rentAsset } from '../world/unlocked-assets';
import { pay } from '../world/wallets';

const DAY_MS = 86_400_000;

interface Item {
  gold: number;
  superCoins: number;
  days: number;
}

const ITEMS = new Map<string, Item>([
  ['sound_pack:atmosphere', { gold: 2_000_000, superCoins: 200_000, days: 30 }],
]);

export const routes = [
  post('/store/items/:id/purchase', ({ world, user, params, body }) => {
    const item = ITEMS.get(params.id);
    if (!item) throw refuse(404, 'ITEM_NOT_FOUND', 'This item is no longer on sale.');
    if (number(body.durationDays) !== item.days)
      throw refuse(400, 'INVALID_DURATION', `This item is rented for ${item.days} days.`);
    const isGold = (text(body.currency) || 'gold') === 'gold';
    pay(
      world,
      user.id,
      isGold ? 'goldCoins' : 'superCoins',
      -(isGold ? item.gold : item.superCoins),
      'store_purchase',
      params.id,
    );
    return { item: rentAsset(world, user.id, params.id, item.days * DAY_MS) };
  }),
];
