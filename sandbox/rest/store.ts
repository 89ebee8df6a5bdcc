// The store: renting cosmetics, and the user's inventory.
import type { RentalDays, StoreItem, UserInventory } from '@/shared/wire/store';
import { type Body, number, requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { cosmeticsForRent, looksOf, superCoinsFor } from '../world/cosmetics';
import { chargeFor, checkId, claimId, requireFreeId, setCustomId } from '../world/custom-ids';
import { give, holds } from '../world/inventory';
import { perksOf } from '../world/perks';
import type { Person } from '../world/records';
import { pay } from '../world/wallets';
import { equip, isSlot, wardrobeOf } from '../world/wardrobe';
import type { World } from '../world/world';

const SOUND_PACK = 'sound_pack:atmosphere';
/** The price for a month. The sound pack can't be rented for a week. */
const SOUND_PACK_PRICE = { gold: 2_000_000, superCoins: 200_000 };
/** A month costs as much as three weeks. */
const WEEKS_PAID_PER_MONTH = 3;

/**
 * Builds the list anew on each call. The looks are spread first, so the fields named after them
 * win, and the position in the list of cosmetics becomes the sort order.
 */
const catalogue = (): StoreItem[] =>
  cosmeticsForRent().map(({ key, name, category, collection, gold }, sortOrder) => ({
    ...looksOf(key),
    id: key,
    name,
    assetKey: key,
    category,
    collection,
    coinCost: gold,
    superCoinCost: superCoinsFor(gold),
    durationDays: 7,
    sortOrder,
  }));

/**
 * A missing duration counts as a week. The check also narrows the number to the two values of
 * RentalDays, so callers can rely on getting 7 or 30.
 */
function daysIn(body: Body): RentalDays {
  const days = number(body.durationDays) ?? 7;
  if (days !== 7 && days !== 30) throw refuse(400, 'INVALID_DURATION', 'Things are rented for 7 or 30 days.');
  return days;
}

/**
 * Takes the price in the chosen currency, which is gold unless the body names another. An unknown
 * currency is refused before anything is paid. Callers hand over the goods only after this
 * returns, so a payment that throws leaves the user without them.
 */
function charge(world: World, user: Person, body: Body, price: typeof SOUND_PACK_PRICE, note: string) {
  const currency = text(body.currency) || 'gold';
  if (currency !== 'gold' && currency !== 'super_coins')
    throw refuse(400, 'INVALID_CURRENCY', 'Pay with gold or with super coins.');
  const isGold = currency === 'gold';
  const amount = isGold ? price.gold : price.superCoins;
  // The amount is negative because `pay` adds it to the balance. Requests say "super_coins", while
  // the wallet field is called "superCoins".
  pay(world, user.id, isGold ? 'goldCoins' : 'superCoins', -amount, 'store_purchase', note);
}

export const routes = [
  get('/store/items', ({ query }) =>
    catalogue().filter(({ category }) => !query.category || category === query.category),
  ),

  post('/store/items/:id/purchase', ({ world, user, params, body }) => {
    const days = daysIn(body);
    if (params.id === SOUND_PACK) {
      // Since daysIn falls back to 7, a request for the sound pack that leaves out durationDays is
      // refused here too.
      if (days !== 30) throw refuse(400, 'INVALID_DURATION', 'This item is rented for 30 days.');
      charge(world, user, body, SOUND_PACK_PRICE, 'Atmosphere pads');
      give(world, user.id, { category: 'sound_pack', key: SOUND_PACK, days });
      return { assetKey: SOUND_PACK };
    }
    const item = catalogue().find(({ id }) => id === params.id);
    if (!item) throw refuse(404, 'ITEM_NOT_FOUND', 'This item is no longer on sale.');
    const { name, category, assetKey, coinCost } = item;
    // An `until` of null means that the item is held without an end. Somebody who holds nothing
    // yields undefined and passes, and so does a running rental, which can be extended.
    if (holds(world, user.id, assetKey)?.until === null)
      throw refuse(409, 'ALREADY_OWNED', 'This is yours for good.');
    // At 300,000 a week, 30 days cost 900,000. The super coins below are worked out from this
    // total and not from the weekly price.
    const gold = coinCost * (days === 30 ? WEEKS_PAID_PER_MONTH : 1);
    charge(world, user, body, { gold, superCoins: superCoinsFor(gold) }, name);
    give(world, user.id, { category, key: assetKey, days });
    return { assetKey };
  }),

  get(
    '/store/inventory',
    ({ world, user }): UserInventory => ({
      frames: wardrobeOf(world, user, 'frame'),
      bubbles: wardrobeOf(world, user, 'bubble'),
      rides: wardrobeOf(world, user, 'ride'),
      micWaves: wardrobeOf(world, user, 'micWave'),
      profileThemes: wardrobeOf(world, user, 'profileTheme'),
    }),
  ),

  post('/store/inventory/equip', ({ world, user, body }) => {
    const slot = text(body.category);
    if (!isSlot(slot)) throw refuse(400, 'INVALID_SLOT', 'This cannot be worn.');
    // An empty key becomes null, which tells `equip` to take the item off.
    equip(world, user, slot, text(body.assetKey) || null);
    return {};
  }),

  get('/store/custom-id/check', ({ world, user, query }) => checkId(world, user, text(query.customId))),

  post('/store/custom-id/purchase', ({ world, user, body }) => {
    const id = requiredText(body.customId, 'The ID', 6);
    const days = daysIn(body);
    // The id is checked before the charge, so an id that is refused costs nothing. It is assigned
    // only once the payment has gone through.
    requireFreeId(world, user, id);
    charge(world, user, body, chargeFor(user, id, days), `ID ${id}`);
    setCustomId(world, user, id, 'store', days);
    return { customId: id };
  }),

  post('/store/custom-id/vip-claim', ({ world, user, body }) => {
    const id = requiredText(body.customId, 'The ID', 6);
    requireFreeId(world, user, id);
    // The perk is the smallest length that the rank gives for free: at 3, "730" is accepted and
    // "73" refused. A rank without the perk is refused whatever the length.
    const shortest = perksOf(user).customIdFreeChars;
    if (!shortest || id.length < shortest)
      throw refuse(403, 'TIER_REQUIRED', 'Your rank does not bring an ID as short as this.');
    claimId(world, user, id);
    return { customId: id };
  }),
];
