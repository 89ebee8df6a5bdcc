// Gifts: the catalogue, sending them in rooms and chats, and the walls of received ones.
import type { BackpackGift, GiftSendResult } from '@/shared/wire/gift';
import { type Body, number, text, texts } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { sendMessage } from '../world/chat-delivery';
import { type Chat, directChat, groupFor } from '../world/chats';
import { gallery, summaryOf, topGifterOf } from '../world/gift-wall';
import { cardOf, celebrate, freeGiftPause, type Giving, give } from '../world/gifts';
import { holdingsOf, isRunning, spend } from '../world/inventory';
import { giftOf, giftsOf } from '../world/made-gifts';
import { once } from '../world/once';
import type { Person } from '../world/records';
import { personById } from '../world/room-roles';
import { roomById } from '../world/rooms';
import type { World } from '../world/world';

/**
 * Requests to send a gift are turned into a Giving, which names the sender, the receivers, the
 * gift and the quantity, and give carries it out. What follows depends on the place: a room
 * celebrates the gift, a chat gets a message with a card. The checks here run before give, so a
 * refusal costs nothing. The other routes read the catalogue, the backpack and the gift walls,
 * where anonymous owners are hidden from others.
 */
const MAX_IN_GROUP = 10;

/**
 * Looks the gift up in the world's catalogue and resolves the receivers. An unknown gift throws
 * before any person is looked up.
 */
function givingOf(world: World, sender: Person, body: Body, ids: string[]): Giving {
  const gift = giftsOf(world).find(({ _id }) => _id === text(body.giftId));
  if (!gift) throw refuse(404, 'GIFT_NOT_FOUND', 'This gift is no longer offered.');
  // Empty and repeated ids are dropped, so ['a', '', 'a'] gives one receiver. Without this,
  // someone named twice would count twice in the price of a gift from the backpack.
  const receivers = [...new Set(ids.filter(Boolean))].map((id) => personById(world, id));
  // Only a missing quantity becomes 1. A zero or negative one is passed on as it is.
  return { sender, receivers, gift, quantity: number(body.quantity) ?? 1 };
}

/** The room in which a gift is sent. The sender must be in it. */
function placeOf(world: World, user: Person, body: Body) {
  // A gift without a room is allowed, and then nothing is celebrated.
  if (!text(body.roomId)) return null;
  const room = roomById(world, text(body.roomId));
  if (!room.occupants.has(user.id)) throw refuse(403, 'NOT_IN_ROOM', 'Join the room to send gifts.');
  return room;
}

/**
 * All the work happens inside once, so that a client can repeat a request with the same key
 * without paying again.
 */
function sendInRoom(world: World, user: Person, body: Body, ids: string[]): GiftSendResult {
  return once(world, user, text(body.idempotencyKey), () => {
    const room = placeOf(world, user, body);
    const giving = givingOf(world, user, body, ids);
    const luckyResult = give(world, giving);
    // Comes after give, so that a room doesn't celebrate a gift that was refused.
    if (room) celebrate(world, room, giving, luckyResult);
    return luckyResult ? { luckyResult } : {};
  });
}

/**
 * Sends from the backpack. It differs from sendInRoom in the callback for give, which takes the
 * units from the sender's holdings, and in that it uses no idempotency key.
 */
function sendOwned(world: World, user: Person, body: Body, ids: string[]): GiftSendResult {
  const room = placeOf(world, user, body);
  const giving = givingOf(world, user, body, ids);
  const luckyResult = give(world, giving, () => {
    const owned = holdingsOf(world, user.id, 'gift').find(({ key }) => key === giving.gift._id);
    // Each receiver gets the full quantity: 3 units for 4 people use up 12.
    spend(world, user.id, owned?.id ?? '', giving.quantity * giving.receivers.length);
  });
  if (room) celebrate(world, room, giving, luckyResult);
  return luckyResult ? { luckyResult } : {};
}

/**
 * Shared by direct and group chats, whose routes choose the chat, check the receivers' ids and
 * guard against repeated requests.
 */
function sendInChat(world: World, user: Person, body: Body, chat: Chat, ids: string[]): GiftSendResult {
  const giving = { ...givingOf(world, user, body, ids), isByName: true };
  // A group's members include the sender, so this check is needed although the route for direct
  // messages has its own.
  if (giving.receivers.includes(user)) throw refuse(400, 'SELF_GIFT', "You can't gift yourself.");
  if (giving.receivers.some(({ banned }) => banned))
    throw refuse(403, 'ACCOUNT_BANNED', "This account can't receive gifts right now.");
  const luckyResult = give(world, giving);
  const giftCard = cardOf(giving, luckyResult);
  // The message is sent last, because its card contains the lucky result and a refused gift must
  // leave no message.
  const { _id, createdAt } = sendMessage(world, chat, user, {
    type: 'gift',
    content: `🎁 ${giving.gift.name}${giving.quantity > 1 ? ` × ${giving.quantity}` : ''}`,
    giftPayload: { ...giftCard },
  });
  return { messageId: _id, giftCard, createdAt, ...(luckyResult && { luckyResult }) };
}

/** The owner of a gift wall; null if they are anonymous to the viewer. */
function ownerOf(world: World, viewer: Person, id: string): Person | null {
  // Callers answer null with an empty wall, not an error. Owners still see their own wall while
  // they are anonymous.
  const person = personById(world, id);
  return person.isAnonymous && person !== viewer ? null : person;
}

export const routes = [
  get('/gifts', ({ world, query }) =>
    giftsOf(world).filter(
      ({ category, currency }) =>
        (!query.category || category === query.category) && (!query.currency || currency === query.currency),
    ),
  ),

  get('/gifts/backpack', ({ world, user }) =>
    holdingsOf(world, user.id, 'gift').flatMap((holding): BackpackGift[] => {
      // A holding is left out if its gift is not found or if it is not running.
      const gift = giftOf(world, holding.key);
      return gift && isRunning(world, holding) ? [{ ...gift, quantity: holding.count }] : [];
    }),
  ),

  get('/gifts/free-cooldown', ({ world, user }) => ({ remainingSeconds: freeGiftPause(world, user.id) })),

  post('/gifts/send', ({ world, user, body }) => sendInRoom(world, user, body, [text(body.receiverId)])),

  post('/gifts/send-batch', ({ world, user, body }) =>
    sendInRoom(world, user, body, texts(body.receiverIds)),
  ),

  post('/gifts/send-backpack', ({ world, user, body }) =>
    sendOwned(world, user, body, [text(body.receiverId)]),
  ),

  post('/gifts/send-backpack-batch', ({ world, user, body }) =>
    sendOwned(world, user, body, texts(body.receiverIds)),
  ),

  post('/messages/gifts', ({ world, user, body }) =>
    once(world, user, text(body.idempotencyKey), () => {
      const receiverId = text(body.receiverId);
      // Checked before directChat is called, which would otherwise get the same person twice.
      if (receiverId === user.id) throw refuse(400, 'SELF_GIFT', "You can't gift yourself.");
      const receiver = personById(world, receiverId);
      return sendInChat(world, user, body, directChat(world, user.id, receiver.id), [receiver.id]);
    }),
  ),

  post('/groups/:id/gifts', ({ world, user, params, body }) =>
    once(world, user, text(body.idempotencyKey), () => {
      const chat = groupFor(world, user, params.id);
      const ids = texts(body.receiverIds);
      // Counts the ids as they were sent, before repeated ones are dropped: eleven ids are too
      // many even if two are the same.
      if (ids.length > MAX_IN_GROUP)
        throw refuse(400, 'TOO_MANY_RECIPIENTS', 'You can gift up to 10 people at once.');
      // One outsider refuses the whole gift, so nobody is paid in part.
      if (ids.some((id) => !chat.members.has(id)))
        throw refuse(409, 'RECIPIENT_NOT_MEMBER', 'One of these people is no longer in the group.');
      return sendInChat(world, user, body, chat, ids);
    }),
  ),

  get('/users/:id/gift-wall', ({ world, user, params, query }) => {
    const owner = ownerOf(world, user, params.id);
    const entries = owner ? gallery(world, owner) : [];
    const limit = number(query.limit);
    // The cursor is a position in the list: cursor 20 and limit 10 give the entries 20 to 29.
    // Without a limit the cursor is ignored and the whole wall is returned.
    return limit ? entries.slice(number(query.cursor) ?? 0).slice(0, limit) : entries;
  }),

  get('/users/:id/gift-wall/summary', ({ world, user, params }) => {
    const owner = ownerOf(world, user, params.id);
    return owner
      ? summaryOf(world, owner)
      : { collected: 0, catalogTotal: giftsOf(world).length, totalValue: 0 };
  }),

  get('/users/:id/gift-wall/:giftId/top', ({ world, user, params }) => {
    const owner = ownerOf(world, user, params.id);
    return owner ? topGifterOf(world, owner, params.giftId, user) : { topGifter: null };
  }),
];
