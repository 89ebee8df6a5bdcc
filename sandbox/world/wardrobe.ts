// What people wear. All changes go through here: everybody who sees the person is told, and
// ended things are taken off.

import { equipSlotForCategory, WORN_FIELDS } from '@/shared/equip-slots';
import { wornAt } from '@/shared/rank-perks';
import type { EquipSlot, InventoryItem } from '@/shared/wire/store';
import { refuse } from '../http/refusal';
import { cosmeticOf, giveCosmetic, looksOf } from './cosmetics';
import { type Holding, holdingsOf, isRunning } from './inventory';
import { isSvipFrame } from './perks';
import type { Person } from './records';
import { refreshOccupant } from './rooms';
import type { World } from './world';

export const isSlot = (slot: string): slot is EquipSlot => Object.hasOwn(WORN_FIELDS, slot);

/** Changes how somebody looks, and updates their room and open profiles. */
export function changeLooks(world: World, person: Person, changes: Partial<Person>): void {
  Object.assign(person, changes);
  refreshOccupant(world, person);
  const event = { type: 'USER_PROFILE_UPDATED', payload: { userId: person.id } };
  // Only tell an anonymous user's own phones. If others saw the change now, they would know who it is.
  const recipientIds = person.isAnonymous
    ? [person.id]
    : [...world.connections.all].map(({ userId }) => userId);
  for (const userId of new Set(recipientIds)) world.pushToUser(userId, event);
}

/** Makes clients load these people again after their badges, tags or bonds have changed. */
export function showAnew(world: World, userIds: Iterable<string>): void {
  for (const id of userIds) {
    const person = world.people.get(id);
    if (person) changeLooks(world, person, {});
  }
}

/** Things that come with the person's rank. Those of the next VIP rank are included as a locked preview. */
function lentByRank({ vipTier, svipTier }: Person): InventoryItem[] {
  const things = (track: 'vip' | 'svip', tier: number, isNext: boolean) => {
    const name = `${track.toUpperCase()} ${tier}`;
    const { bubble, frame, ride } = wornAt(track, tier);
    const rows: [category: string, key: string, what: string][] = [
      ['chat_bubble_skin', bubble, 'Bubble'],
      ['frame', frame, 'Frame'],
      ['entrance_animation', ride, 'Ride'],
    ];
    return rows.map(
      ([category, key, what]): InventoryItem => ({
        ...looksOf(key),
        id: key,
        name: `${name} ${what}`,
        assetKey: key,
        category,
        bubbleStyleId: category === 'chat_bubble_skin' ? key : null,
        isEquipped: false,
        isPermanentlyOwned: false,
        trialEndsOn: null,
        expiresAt: null,
        source: track,
        locked: isNext,
        ...(isNext && { lockedReason: `Reach ${name} to wear this.` }),
      }),
    );
  };
  return [
    ...(vipTier ? things('vip', vipTier, false) : []),
    ...(vipTier && vipTier < 6 ? things('vip', vipTier + 1, true) : []),
    ...(svipTier ? things('svip', Math.min(10, svipTier), false) : []),
  ];
}

/** The frame on which the person has engraved a name. */
function engravedFrameOf({ customFrame }: Person): InventoryItem[] {
  if (!customFrame) return [];
  const { frameId } = customFrame;
  const key = `custom:${frameId}`;
  return [
    {
      ...looksOf(`frame_${frameId}`),
      id: key,
      name: 'Frame with a name',
      assetKey: key,
      category: 'frame',
      isEquipped: false,
      isPermanentlyOwned: false,
      trialEndsOn: null,
      expiresAt: null,
      source: isSvipFrame(frameId) ? 'svip' : 'vip',
      locked: false,
    },
  ];
}

function itemOf(world: World, holding: Holding): InventoryItem {
  const { id, key, category, until, source } = holding;
  const endsOn = until === null ? null : new Date(until).toISOString();
  const hasEnded = !isRunning(world, holding);
  return {
    ...looksOf(key),
    id,
    name: cosmeticOf(key)?.name ?? key,
    assetKey: key,
    category,
    isEquipped: false,
    isPermanentlyOwned: until === null,
    trialEndsOn: endsOn,
    expiresAt: endsOn,
    source,
    locked: hasEnded,
    ...(hasEnded && { lockedReason: 'This has ended. Rent it again in the store.' }),
  };
}

/** Everything for one slot, including things that are still locked. */
export function wardrobeOf(world: World, person: Person, slot: EquipSlot): InventoryItem[] {
  const owned = holdingsOf(world, person.id).map((holding) => itemOf(world, holding));
  return [...owned, ...lentByRank(person), ...engravedFrameOf(person)]
    .filter(({ category }) => equipSlotForCategory(category) === slot)
    .map((item) => ({ ...item, isEquipped: person[WORN_FIELDS[slot]] === item.assetKey }));
}

const isLentByRank = (key: string) => /^s?vip_?\d|^custom:/.test(key);

/**
 * Takes off what has ended, and runs again when the next thing ends. Scenarios also dress people in things that they
 * don't own: those stay on.
 */
export function takeOffEnded(world: World, person: Person): void {
  for (const slot of Object.keys(WORN_FIELDS).filter(isSlot)) {
    const key = person[WORN_FIELDS[slot]];
    if (!key) continue;
    const item = wardrobeOf(world, person, slot).find(({ assetKey }) => assetKey === key);
    if (item ? item.locked : isLentByRank(key)) changeLooks(world, person, { [WORN_FIELDS[slot]]: null });
    else if (item?.trialEndsOn)
      world.clock.after(Date.parse(item.trialEndsOn) - world.now(), () => takeOffEnded(world, person));
  }
}

/** Puts something on. Null takes off what is worn in that slot. */
export function equip(world: World, person: Person, slot: EquipSlot, key: string | null): void {
  const item = wardrobeOf(world, person, slot).find(({ assetKey }) => assetKey === key);
  if (key && !item) throw refuse(403, 'NOT_OWNED', 'You do not own this.');
  if (item?.locked) throw refuse(403, 'LOCKED', item.lockedReason ?? 'You cannot wear this at present.');
  changeLooks(world, person, { [WORN_FIELDS[slot]]: key });
  takeOffEnded(world, person);
}

/** For scenarios: gives something for good and puts it on, without telling anybody. */
export function dressIn(world: World, person: Person, slot: EquipSlot, key: string, source = 'store'): void {
  giveCosmetic(world, person.id, key, source);
  person[WORN_FIELDS[slot]] = key;
}
