// The administrators' console: rooms, agencies, families ("clans" in addresses), campaigns ("events"),
// custom gifts, shared posts and coin sellers ("merchants").
import { randomUUID } from 'node:crypto';
import type {
  AdminAgency,
  AdminClan,
  AdminEvent,
  AdminEventAssets,
  AdminRoom,
  AdminShareSubmission,
  AgencyFoundingRequest,
  AgencyTargetMonth,
  CustomizationGift,
  TransferReversal,
} from '@/shared/wire/admin-content';
import type { CampaignReward } from '@/shared/wire/campaign';
import { type Body, flag, number, numberedPage, requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { del, get, patch, post, put } from '../http/route';
import { agencies } from '../world/agencies';
import {
  agencyById,
  answerFounding,
  dashboardOf,
  disbandAgency,
  foundingRequests,
} from '../world/agency-life';
import { BASE_SHARE, hostMonths, settleMonths } from '../world/agency-targets';
import { iso, monthKey } from '../world/calendar';
import { type Campaign, campaigns, endCampaign, phaseOf, watchEnd } from '../world/campaigns';
import { creditStock, isStockShort, reverseTransfer, sellerControls } from '../world/coin-sellers';
import { cosmeticsOf, looksOf } from '../world/cosmetics';
import { families } from '../world/families';
import { disband } from '../world/family-life';
import { type MadeGift, madeGifts } from '../world/made-gifts';
import { keepRecord } from '../world/moderation';
import { notify } from '../world/notifications';
import type { Room } from '../world/records';
import { roomPins } from '../world/room-pins';
import { campaignThemes } from '../world/room-themes';
import { closeRoom, roomById } from '../world/rooms';
import { sharePosts } from '../world/share-promo';
import { forAdmins } from '../world/staff';
import { announceChange } from '../world/switches';
import { openTablesIn, requireNoOpponent } from '../world/table-matches';
import { keepUpload } from '../world/uploads';
import type { World } from '../world/world';
import { personNamed, shownPerson } from './admin-people';

/**
 * The highest rank, not a limit on how many rooms are pinned. The refusal for a wrong rank spells
 * the number out, so change both together. The same goes for MAX_THEMES and its "up to three".
 */
const MAX_PINS = 50;
const MAX_THEMES = 3;
const LONGEST_TITLE = 80;
/**
 * 2 MiB, or 2,097,152 bytes. Themes may have 5 MiB.
 */
const BANNER_BYTES = 2 * 1024 * 1024;
const THEME_BYTES = 5 * 1024 * 1024;

/**
 * A room that isn't pinned has an adminPinRank of undefined, which JSON leaves out.
 */
const roomRecord = (world: World, { id, name, maxSeats, isClosed }: Room): AdminRoom => ({
  _id: id,
  roomName: name,
  maxSeats,
  isClosed,
  adminPinRank: roomPins(world).get(id),
});

/**
 * A missing value counts as 0, so callers that need more than 0 have to check that themselves, as
 * the ranks, pins and gift prices do. Values such as -1, 2.5 or anything above 2^53 - 1 are
 * refused.
 */
const amount = (value: unknown, name: string): number => {
  const found = number(value ?? 0);
  if (found === null || !Number.isSafeInteger(found) || found < 0)
    throw refuse(400, 'INVALID_AMOUNT', `${name} must be a whole number, 0 or more.`);
  return found;
};

/** How many days a prize may be worn or used; null means for good. */
const days = (value: unknown) => (value === null || value === undefined ? null : amount(value, 'Days'));

/**
 * Checks one prize tier and builds it anew from the known fields, so nothing else from the body
 * gets into the stored event.
 */
function rewardIn(world: World, value: Partial<CampaignReward>): CampaignReward {
  const { frameKey = null, themeKeys = [] } = value;
  const [fromRank, toRank] = [amount(value.fromRank, 'A rank'), amount(value.toRank, 'A rank')];
  // Administrators can add themes while the server runs, so the list is looked up for each check
  // and not kept.
  const isKnown = (key: string) => campaignThemes(world).some((theme) => theme.key === key);
  // A missing rank has become 0 by now and is refused here. Ranks 1 to 1 are allowed and mean a
  // single winner.
  if (fromRank < 1 || toRank < fromRank) throw refuse(400, 'INVALID_INPUT', 'Ranks begin with 1 and go up.');
  if (frameKey && !cosmeticsOf('frame').some(({ key }) => key === frameKey))
    throw refuse(400, 'UNKNOWN_FRAME', 'One of the frames no longer exists.');
  // The order matters: only once the value is known to be an array can its length and its entries
  // be checked.
  if (!Array.isArray(themeKeys) || themeKeys.length > MAX_THEMES || !themeKeys.every(isKnown))
    throw refuse(400, 'UNKNOWN_THEME', 'Choose up to three themes from the list.');
  return {
    fromRank,
    toRank,
    goldCoins: amount(value.goldCoins, 'Gold'),
    frameKey,
    frameDays: days(value.frameDays),
    themeKeys,
    themeDays: days(value.themeDays),
  };
}

/**
 * Reads all fields of an event that an administrator may change. Creating and editing both use it,
 * so they follow the same rules. It throws before anything is stored.
 */
function eventIn(
  world: World,
  body: Body,
): Pick<Campaign, 'title' | 'startsAt' | 'endsAt' | 'bannerUrl' | 'rewards'> {
  const [startsAt, endsAt] = [Date.parse(text(body.startsAt)), Date.parse(text(body.endsAt))];
  // An unreadable date gives NaN, and comparisons with NaN are false. Without the two NaN checks
  // such a date would pass the last condition.
  if (Number.isNaN(startsAt) || Number.isNaN(endsAt) || endsAt <= startsAt)
    throw refuse(400, 'INVALID_DATES', 'The event must end after it starts.');
  const rewards = Object.entries((body.rewards ?? {}) as Record<string, Partial<CampaignReward>[]>);
  return {
    title: requiredText(body.title, 'A title', LONGEST_TITLE),
    startsAt,
    endsAt,
    bannerUrl: text(body.bannerUrl) || null,
    rewards: Object.fromEntries(
      rewards.map(([board, tiers]) => [board, tiers.map((tier) => rewardIn(world, tier))]),
    ),
  };
}

/**
 * Returns the stored event itself, not a copy. The routes below rely on this: what they assign to
 * it takes effect at once.
 */
function campaignById(world: World, id: string): Campaign {
  const campaign = campaigns(world).find((one) => one.id === id);
  if (!campaign) throw refuse(404, 'NOT_FOUND', 'This event no longer exists.');
  return campaign;
}

/**
 * Makes the readable part of an address from the title: "Holi Fest!" becomes "holi-fest". A title
 * without Latin letters or digits leaves nothing, so it becomes "event". If the name is taken, the
 * number of events is added: with four events, "holi-fest-4".
 */
function newSlug(world: World, title: string): string {
  const slug =
    title
      .toLowerCase()
      .replace(/[^a-z0-9]+/g, '-')
      .replace(/^-|-$/g, '') || 'event';
  const isTaken = campaigns(world).some((one) => one.slug === slug);
  return isTaken ? `${slug}-${campaigns(world).length}` : slug;
}

function eventRecord(world: World, campaign: Campaign): AdminEvent {
  // The prizes are locked as soon as the winners have been paid. Until then isPaid may be
  // undefined, which the comparison with true turns into false.
  const { id, title, slug, bannerUrl, rewards, isPaid, startsAt, endsAt } = campaign;
  // The warning is for drafts only. One whose end has passed can't be published until its dates
  // are changed.
  const phase = phaseOf(world, campaign);
  return {
    id,
    title,
    slug,
    phase,
    bannerUrl,
    rewards,
    locked: isPaid === true,
    startsAt: iso(startsAt),
    endsAt: iso(endsAt),
    warning: phase === 'draft' && endsAt < world.now() ? 'This draft ends in the past.' : null,
  };
}

/**
 * A made gift has a single name. The console's format wants it twice, as name and as displayName.
 */
const giftRecord = (gift: MadeGift): CustomizationGift => {
  const { id, name, profileId, userId, coinCost, iconUrl, animationAssetUrl, assetKey, isActive } = gift;
  const meta = { profileId, displayName: name, userId, iconUrl };
  return { _id: id, name, coinCost, iconUrl, isActive, animationAssetUrl, assetKey, meta };
};

/**
 * Like campaignById, this returns the stored gift, which the routes then change in place.
 */
function madeGiftById(world: World, id: string): MadeGift {
  const gift = madeGifts(world).find((one) => one.id === id);
  if (!gift) throw refuse(404, 'NOT_FOUND', 'This gift no longer exists.');
  return gift;
}

/** A URL, or the path of an own file. */
function fileIn(value: unknown, name: string): string | undefined {
  const address = text(value);
  if (address && !/^(https?:\/\/[^\s/]+|\/(cdn|m))\/\S+$/.test(address))
    throw refuse(400, 'INVALID_INPUT', `${name} needs an address that begins with https://`);
  return address || undefined;
}

/** If the body has no user, icon, video or asset key, a changed gift keeps its old one. */
function giftIn(world: World, body: Body, old?: MadeGift): Omit<MadeGift, 'id'> {
  const userId = text(body.userId) || old?.userId;
  const animationAssetUrl = fileIn(body.animationAssetUrl, 'The video') ?? old?.animationAssetUrl;
  const coinCost = amount(body.coinCost, 'The price');
  // The helper allows 0, but a gift can't be free. This also catches a body without a price, even
  // when an old gift is being changed.
  if (coinCost === 0) throw refuse(400, 'INVALID_AMOUNT', 'The price must be more than 0.');
  // The console may send any name that personNamed understands. Only the person's ID is stored, so
  // the gift stays with its owner after a change of name.
  const owner = personNamed(world, requiredText(userId, 'A user'));
  // The icon is the new one, else the old one, else the owner's avatar. The name and the profile
  // ID have no such fallback, so a change has to send them again.
  return {
    name: requiredText(body.displayName ?? body.name, 'A name', 60),
    profileId: requiredText(body.profileId, 'A profile ID', 20),
    userId: owner.id,
    coinCost,
    iconUrl: fileIn(body.iconUrl, 'The icon') ?? old?.iconUrl ?? owner.avatarUrl ?? undefined,
    animationAssetUrl: requiredText(animationAssetUrl, 'A video', 2_000),
    assetKey: text(body.assetKey) || old?.assetKey,
    isActive: flag(body.isActive),
  };
}

/**
 * Finds the seller for the routes below that act on a single one. Somebody who exists but sells no
 * coins gives 409.
 */
const sellerIn = (world: World, body: Body) => {
  const seller = personNamed(world, requiredText(body.sellerId, 'A seller'));
  if (!seller.isCoinSeller) throw refuse(409, 'NOT_A_MERCHANT', `${seller.displayName} is no merchant.`);
  return seller;
};

/**
 * The check for administrators wraps the whole list, so a route added inside it is covered without
 * further steps. A handler that returns nothing is answered with 204.
 */
export const routes = forAdmins([
  get('/admin/rooms', ({ world, query }) => {
    const wanted = text(query.q).toLowerCase();
    // Copies the rooms into a new array, so sorting doesn't touch the world. Open rooms come first
    // because false counts as 0 and true as 1. Within each group the most popular room leads.
    return [...world.rooms.values()]
      .filter(({ name }) => name.toLowerCase().includes(wanted))
      .sort((a, b) => Number(a.isClosed) - Number(b.isClosed) || b.popularity - a.popularity)
      .map((room) => roomRecord(world, room));
  }),

  get('/admin/room-pins', ({ world }) =>
    [...roomPins(world)]
      .sort(([, a], [, b]) => a - b)
      .flatMap(([id]) => {
        // A pin can outlast its room. Such pins are skipped here.
        const room = world.rooms.get(id);
        return room ? [roomRecord(world, room)] : [];
      }),
  ),

  put('/admin/rooms/:id/pin', ({ world, params, body }) => {
    // A missing rank becomes 0 and is refused. Pins are stored by room, so a second call for the
    // same room replaces its rank instead of adding another pin.
    const rank = amount(body.rank, 'The rank');
    if (rank < 1 || rank > MAX_PINS) throw refuse(400, 'INVALID_RANK', 'Ranks go from 1 to 50.');
    roomPins(world).set(roomById(world, params.id).id, rank);
  }),

  del('/admin/rooms/:id/pin', ({ world, params }) => void roomPins(world).delete(params.id)),

  post('/admin/rooms/:id/force-close', ({ world, user, params }) => {
    const room = roomById(world, params.id);
    // Closing a closed room again does nothing, so the owner gets no second notice and the log no
    // second entry.
    if (room.isClosed) return;
    // Administrators who play for gold in this room can't save their stakes by closing it.
    for (const { players } of openTablesIn(world, room.id))
      for (const { userId } of players) requireNoOpponent(world, user, userId);
    // By now all open tables have been checked. A refusal above therefore leaves the room open and
    // its games untouched.
    closeRoom(world, room, 'An administrator closed this room.');
    notify(world, room.ownerId, {
      category: 'warning',
      title: 'Your room was closed',
      body: `An administrator closed “${room.name}”.`,
    });
    keepRecord(world, user, world.people.get(room.ownerId), { kind: 'room_closed', reason: room.name });
    // The list of pins doesn't look at whether a room is closed, so the pin has to be removed here
    // or the room would stay in that list.
    roomPins(world).delete(params.id);
  }),

  get('/admin/agencies', ({ world }): AdminAgency[] =>
    [...agencies(world).values()].map((agency) => {
      // Uses the figures of the agency's own dashboard, so the console and the agency see the same
      // numbers.
      const { memberCount, sdContribution } = dashboardOf(world, agency);
      return { _id: agency.id, name: agency.name, memberCount, sdContribution };
    }),
  ),

  post('/admin/agencies/:id/disband', ({ world, user, params }) => {
    const agency = agencyById(world, params.id);
    disbandAgency(world, agency);
    // The record is written after the agency has ended, from the object found above. disbandAgency
    // must therefore leave its name and leaderId in place. Families work the same way below.
    keepRecord(world, user, world.people.get(agency.leaderId), { kind: 'agency_ended', reason: agency.name });
  }),

  get('/admin/agency-requests', ({ world, query }): AgencyFoundingRequest[] =>
    foundingRequests(world)
      .filter(({ status }) => !query.status || status === query.status)
      .map((request) => {
        // The person may be gone by now. The request is listed all the same, just without a name.
        const { displayName, username, avatarFrame } = world.people.get(request.userId) ?? {};
        return { ...request, displayName, username, avatarFrame, createdAt: iso(request.createdAt) };
      }),
  ),

  post('/admin/agency-requests/:id/review', ({ world, params, body }) => {
    const request = foundingRequests(world).find(({ id }) => id === params.id);
    if (!request) throw refuse(404, 'NOT_FOUND', 'There is no such request.');
    // An approval and a refusal go through the same function. An empty note is passed on as
    // undefined.
    answerFounding(world, request, flag(body.approve), text(body.note) || undefined);
  }),

  get('/admin/agency-targets/settlements', ({ world, query }): AgencyTargetMonth => {
    // Without a month in the query, the current one by the world's clock is shown. The base pay is
    // rounded down and worked out for each row, whether or not it has been paid: settledAt is null
    // until the month is settled.
    const month = query.month || monthKey(world.now());
    return {
      monthKey: month,
      rows: hostMonths(world, month).map(({ id, hostId, sc, settlement }) => ({
        id,
        hostId,
        host: shownPerson(world, hostId),
        giftValueSc: sc,
        baseSdPaid: Math.floor(sc * BASE_SHARE),
        settledAt: settlement ? iso(settlement.at) : null,
        settlement: settlement ? JSON.stringify(settlement) : null,
      })),
    };
  }),

  post('/admin/agency-targets/settle', ({ world }) => settleMonths(world)),

  get('/admin/clans', ({ world }): AdminClan[] =>
    [...families(world).values()].map(({ id, name, members, xp }) => ({
      _id: id,
      name,
      memberCount: members.size,
      clanXP: xp,
    })),
  ),

  post('/admin/clans/:id/disband', ({ world, user, params }) => {
    const family = families(world).get(params.id);
    if (!family) throw refuse(404, 'NOT_FOUND', 'This family no longer exists.');
    // Passes on the administrator who does this, unlike the route for agencies.
    disband(world, family, user);
    keepRecord(world, user, world.people.get(family.leaderId), { kind: 'family_ended', reason: family.name });
  }),

  get('/admin/events', ({ world }) => ({
    events: campaigns(world).map((campaign) => eventRecord(world, campaign)),
  })),

  get(
    '/admin/events/assets',
    ({ world }): AdminEventAssets => ({
      frames: cosmeticsOf('frame').map(({ key, name }) => ({
        key,
        name,
        previewUrl: looksOf(key).previewUrl,
      })),
      themes: campaignThemes(world),
    }),
  ),

  post('/admin/events', ({ world, body }) => {
    const event = eventIn(world, body);
    // New events go to the front, so the list begins with the latest. The slug is worked out
    // before the event is added, so it isn't compared with itself. Nothing is announced, because
    // users don't see drafts.
    campaigns(world).unshift({
      ...event,
      id: randomUUID(),
      slug: newSlug(world, event.title),
      isDraft: true,
    });
  }),

  put('/admin/events/:id', ({ world, params, body }) => {
    const campaign = campaignById(world, params.id);
    // After payment only the title and the banner change. Dates and prizes in the body are
    // ignored, not refused, so the console can send the whole form as usual.
    if (campaign.isPaid) {
      campaign.title = requiredText(body.title, 'A title', LONGEST_TITLE);
      campaign.bannerUrl = text(body.bannerUrl) || null;
    } else Object.assign(campaign, eventIn(world, body));
    // A draft has no end to wait for and nobody who sees it, so both steps below are left out.
    if (campaign.isDraft) return;
    // The end may have been moved, so it has to be watched anew. A paid event is over and needs no
    // watching.
    if (!campaign.isPaid) watchEnd(world, campaign);
    announceChange(world);
  }),

  post('/admin/events/:id/start', ({ world, params, body }) => {
    const campaign = campaignById(world, params.id);
    if (!campaign.isDraft) throw refuse(409, 'ALREADY_STARTED', 'This event has been published already.');
    // Checked before anything is changed. It also means that setting the start to now, below,
    // can't put it after the end.
    if (campaign.endsAt <= world.now()) throw refuse(409, 'EVENT_ENDED', 'The end of this event has passed.');
    // Planned for 15:00 to 16:00 and started at 14:30, the event runs from 14:30 to 16:00. Without
    // startNow it keeps its planned start.
    if (flag(body.startNow)) campaign.startsAt = world.now();
    campaign.isDraft = false;
    watchEnd(world, campaign);
    announceChange(world);
  }),

  post('/admin/events/:id/end', ({ world, params }) => {
    const campaign = campaignById(world, params.id);
    // The phase decides what ending means, and it is read afresh for each call. Once endCampaign
    // has run, a second call no longer finds the event active and gets 409, so the prizes are paid
    // once.
    const phase = phaseOf(world, campaign);
    // An event that hasn't begun becomes a draft again.
    if (phase === 'scheduled') campaign.isDraft = true;
    else if (phase === 'active') endCampaign(world, campaign);
    else throw refuse(409, 'NOT_RUNNING', 'This event does not run.');
    announceChange(world);
  }),

  del('/admin/events/:id', ({ world, params }) => {
    const campaign = campaignById(world, params.id);
    // An event that was published but hasn't begun can still be deleted: ending it first makes it
    // a draft again.
    if (!campaign.isDraft) throw refuse(409, 'NOT_A_DRAFT', 'Only drafts can be deleted.');
    campaigns(world).splice(campaigns(world).indexOf(campaign), 1);
  }),

  post('/admin/events/upload-banner', ({ world, body }) => ({
    url: keepUpload(world, body.image, ['image'], BANNER_BYTES),
  })),

  post('/admin/events/themes', ({ world, body }) => {
    // The name is checked before the picture is kept, so a refused theme leaves no file behind.
    const name = requiredText(body.name, 'A name', 40);
    const previewUrl = keepUpload(world, body.image, ['image'], THEME_BYTES);
    // From here on rewardIn accepts the new key, so the theme can be a prize right away.
    campaignThemes(world).push({ key: `theme_${randomUUID()}`, name, previewUrl, uploaded: true });
  }),

  get('/admin/customization-gifts', ({ world }) => madeGifts(world).map(giftRecord)),

  post('/admin/customization-gifts', ({ world, body }) => {
    // giftIn runs before the push, so a refused gift never gets into the list. New gifts go to the
    // end, since the order of this array is the order in which gifts are offered.
    madeGifts(world).push({ id: `gift_made_${randomUUID()}`, ...giftIn(world, body) });
    announceChange(world);
  }),

  patch('/admin/customization-gifts/reorder', ({ world, body }) => {
    // A body without a list counts as an empty one, which is then refused with LIST_CHANGED if
    // there are any gifts.
    const order = Array.isArray(body.order) ? (body.order as { giftId: string; sortOrder: number }[]) : [];
    // The map merges duplicates, which the comparison of sizes then finds. For the gifts A, B and
    // C, the order A, A, B gives only two places and is refused. So is a list that was loaded
    // before another gift was added.
    const places = new Map(order.map(({ giftId, sortOrder }) => [giftId, sortOrder]));
    const all = madeGifts(world);
    if (all.length !== places.size || !all.every(({ id }) => places.has(id)))
      throw refuse(409, 'LIST_CHANGED', 'The list has changed meanwhile. Load it again.');
    // Sorts the stored array itself. The numbers aren't kept, so only their relation counts: 10,
    // 20, 30 does the same as 1, 2, 3.
    all.sort((a, b) => places.get(a.id)! - places.get(b.id)!);
    announceChange(world);
  }),

  put('/admin/customization-gifts/:id', ({ world, params, body }) => {
    const gift = madeGiftById(world, params.id);
    // giftIn has checked everything before the first field is written, so a refused change leaves
    // the gift as it was. Its result has no ID, so the gift keeps its own.
    Object.assign(gift, giftIn(world, body, gift));
    announceChange(world);
  }),

  patch('/admin/customization-gifts/:id/toggle', ({ world, params, body }) => {
    const gift = madeGiftById(world, params.id);
    // With isActive in the body the call sets that state, and repeating it changes nothing.
    // Without it, each call switches to the opposite.
    gift.isActive = body.isActive === undefined ? !gift.isActive : flag(body.isActive);
    announceChange(world);
  }),

  get('/admin/share-promo/submissions', ({ world, query }) => {
    // A filter that isn't in the query lets everything through. The result is a new array, so
    // sorting it by newest first leaves the stored order alone.
    const found = sharePosts(world)
      .filter(
        ({ status, platform, userId }) =>
          (!query.status || status === query.status) &&
          (!query.platform || platform === query.platform) &&
          (!query.userId || userId === query.userId),
      )
      .sort((a, b) => b.at - a.at);
    // The total counts all matches, not just those on the page.
    return {
      total: found.length,
      submissions: numberedPage(found, query).items.map(({ at, ...one }): AdminShareSubmission => {
        // A post stays in the list when its author is gone. The name is then undefined and banned
        // is false.
        const { displayName, username, banned } = world.people.get(one.userId) ?? {};
        return { ...one, createdAt: iso(at), user: { displayName, username, banned: !!banned } };
      }),
    };
  }),

  post('/admin/share-promo/submissions/:id/review', ({ world, params, body }) => {
    const submission = sharePosts(world).find(({ id }) => id === params.id);
    if (!submission) throw refuse(404, 'NOT_FOUND', 'This post is no longer there.');
    // Posts can be decided again, since their present status isn't checked. An approval therefore
    // clears the reason of an earlier rejection. A rejection without a reason throws before
    // anything is assigned.
    const views = amount(body.views, 'Views');
    if (body.status === 'approved')
      Object.assign(submission, { status: 'approved', views, rejectReason: undefined });
    else if (body.status === 'rejected')
      Object.assign(submission, {
        status: 'rejected',
        views,
        rejectReason: requiredText(body.rejectReason, 'A reason'),
      });
    else throw refuse(400, 'INVALID_INPUT', 'Approve or reject.');
  }),

  post('/admin/merchant/kill-switch', ({ world, user, body }) => {
    // This switch applies to all sellers at once, so the record names no person.
    const controls = sellerControls(world);
    controls.areTransfersOn = flag(body.enabled);
    const reason = `All transfers: ${controls.areTransfersOn ? 'on' : 'off'}`;
    keepRecord(world, user, undefined, { kind: 'merchant', reason });
    return { merchantTransfersEnabled: controls.areTransfersOn };
  }),

  post('/admin/merchant/stock-credit', ({ world, user, body }) => {
    const stock = { gold: amount(body.goldCoins, 'Gold'), sc: amount(body.superCoins, 'Super Coins') };
    const seller = sellerIn(world, body);
    // Compares the records themselves, not their IDs. This works only as long as personNamed
    // returns the same stored object that the session uses.
    if (seller === user) throw refuse(403, 'SELF_TARGET', 'Another administrator has to do this for you.');
    creditStock(world, seller.id, stock, text(body.note) || undefined);
    // Indian grouping, so 250000 is logged as 2,50,000.
    const [gold, sc] = [stock.gold, stock.sc].map((one) => one.toLocaleString('en-IN'));
    const reason = [`Stock: ${gold} gold, ${sc} Super Coins`, text(body.note)].filter(Boolean).join(': ');
    keepRecord(world, user, seller, { kind: 'merchant', reason });
  }),

  post('/admin/merchant/freeze', ({ world, user, body }) => {
    const seller = sellerIn(world, body);
    const isFrozen = flag(body.frozen);
    // Freezing a frozen seller or releasing a free one changes nothing in the set, but the record
    // is still written.
    if (isFrozen) sellerControls(world).frozen.add(seller.id);
    else sellerControls(world).frozen.delete(seller.id);
    keepRecord(world, user, seller, { kind: 'merchant', reason: isFrozen ? 'Frozen' : 'Released' });
  }),

  post('/admin/merchant/daily-cap', ({ world, user, body }) => {
    const seller = sellerIn(world, body);
    // null has two sources here: the caller sent it to remove the cap, or the value wasn't a
    // number. The check below tells them apart by looking at the body again.
    const cap = body.dailyCapInr === null ? null : number(body.dailyCapInr);
    if (cap === null && body.dailyCapInr !== null)
      throw refuse(400, 'INVALID_AMOUNT', 'The cap must be a number.');
    if (cap !== null && cap < 0) throw refuse(400, 'INVALID_AMOUNT', 'The cap cannot be below 0.');
    // No cap means no entry. A cap of 0 is a real value and is stored, so it mustn't be treated
    // like null.
    if (cap === null) sellerControls(world).caps.delete(seller.id);
    else sellerControls(world).caps.set(seller.id, cap);
    const reason = `Daily cap: ${cap === null ? 'none' : `₹${cap.toLocaleString('en-IN')}`}`;
    keepRecord(world, user, seller, { kind: 'merchant', reason });
  }),

  post('/admin/merchant/reverse', ({ world, user, body }): TransferReversal => {
    const [id, why] = [requiredText(body.transferId, 'A transfer'), text(body.reason)];
    // Separates the seller's ID from the rest: the record needs it, but the answer goes out
    // without it. If the reversal is refused, it throws here and nothing is logged.
    const { sellerId, ...reversal } = reverseTransfer(world, id, why || undefined);
    const reason = [`Transfer ${id} reversed`, why].filter(Boolean).join(': ');
    keepRecord(world, user, world.people.get(sellerId), { kind: 'merchant', reason });
    return reversal;
  }),

  post('/admin/merchant/reconcile', ({ world, body }) => {
    // With a seller in the body only that one is checked, otherwise all of them. The answer gives
    // the number checked, so an empty list of mismatches can be told from a check of nobody.
    const sellers = text(body.sellerId)
      ? [sellerIn(world, body)]
      : [...world.people.values()].filter(({ isCoinSeller }) => isCoinSeller);
    const short = sellers.filter(({ id }) => isStockShort(world, id));
    return { sellersChecked: sellers.length, mismatches: short.map(({ id }) => ({ sellerId: id })) };
  }),
]);
