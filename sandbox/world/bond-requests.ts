// Requests to become a couple, close friends or kin, and to end a couple. They appear as a card in the direct chat and
// are answered there.
import type { ChatRequestStatus } from '@/shared/wire/chat';
import type { KinshipRole } from '@/shared/wire/social';
import { refuse } from '../http/refusal';
import { refuseBlocked, sendMessage } from './chat-delivery';
import { directChat, type StoredMessage } from './chats';
import { banOf } from './moderation';
import { STAYS, whenParting } from './partings';
import { stableId } from './random';
import type { Person } from './records';
import { type World, worldState } from './world';

export type BondKind =
  | { kind: 'couple' }
  /** To end the couple with the partner's consent. */
  | { kind: 'parting' }
  /** `price` is what the inviter's place for this friend cost when the request was sent. */
  | { kind: 'friends'; price: number }
  | { kind: 'kin'; role: KinshipRole };

export type BondRequest = BondKind & {
  id: string;
  from: string;
  to: string;
  message: StoredMessage;
};

/** A request lapses after this time. Then the same one can be sent again. */
const LAPSE_MS = 7 * 86_400_000;

const requests = worldState(() => ({ count: 0, open: new Map<string, BondRequest>() }));

/** True if the person could get and answer a request of this user. */
export function canAnswer(world: World, asked: Person, user: Person): boolean {
  const ban = banOf(world, asked);
  const isAway = ban !== null && (ban.until ?? Number.POSITIVE_INFINITY) > world.now() + LAPSE_MS;
  return !isAway && !asked.blocked.has(user.id);
}

export const openRequest = (world: World, from: string, to: string, kind: BondKind['kind']) =>
  [...requests(world).open.values()].find(
    (request) => request.kind === kind && request.from === from && request.to === to,
  );

export function ask(world: World, user: Person, targetId: string, bond: BondKind, content: string): void {
  const target = refuseBlocked(world, user, targetId);
  if (openRequest(world, user.id, target.id, bond.kind))
    throw refuse(409, 'ALREADY_REQUESTED', `${target.displayName} has not answered your last request yet.`);
  const state = requests(world);
  state.count += 1;
  const id = stableId(`bond-request:${world.name}:${state.count}`);
  const isParting = bond.kind === 'parting';
  const chat = directChat(world, user.id, target.id);
  sendMessage(world, chat, user, {
    type: isParting ? 'cp_break_request' : 'cp_request',
    content,
    bondId: isParting ? `break:${id}` : id,
    ...(bond.kind === 'kin' && { kinRole: bond.role }),
    requestStatus: 'pending',
  });
  const request = { ...bond, id, from: user.id, to: target.id, message: chat.messages.at(-1)! };
  state.open.set(id, request);
  world.clock.after(LAPSE_MS, () => {
    expireRequests(world, (one) => one === request, user.id);
  });
}

/** The open request with this id, if the user may answer it; else throws. */
export function requestTo(world: World, user: Person, id: string, ...kinds: BondKind['kind'][]): BondRequest {
  const request = requests(world).open.get(id);
  if (!request || request.to !== user.id || !kinds.includes(request.kind))
    throw refuse(404, 'ALREADY_ANSWERED', 'This request has been answered already.');
  return request;
}

export function settle(world: World, request: BondRequest, requestStatus: ChatRequestStatus): void {
  requests(world).open.delete(request.id);
  request.message.given = { ...request.message.given, requestStatus };
}

/** Expires the open requests from and to a user that `isMeant` picks. Both see it on the card. */
export function expireRequests(
  world: World,
  isMeant: (request: BondRequest) => boolean,
  userId: string,
): void {
  for (const request of [...requests(world).open.values()]) {
    const both = [request.from, request.to];
    if (!both.includes(userId) || !isMeant(request)) continue;
    settle(world, request, 'expired');
    const payload = { bondId: request.message.given.bondId };
    for (const id of both) world.pushToUser(id, { type: 'BOND_REQUEST_EXPIRED', payload });
  }
}

whenParting('a proposal', {
  // A request to part stays open after a block, because both want to part.
  blocked: (world, { id }, other) =>
    expireRequests(world, ({ kind, from, to }) => kind !== 'parting' && [from, to].includes(other.id), id),
  putOut: STAYS,
  banned(world, { id }, isForGood) {
    if (isForGood) expireRequests(world, () => true, id);
  },
  deleted: (world, { id }) => expireRequests(world, () => true, id),
  ended: STAYS,
});

/** After a couple has ended: marks their open requests to part as accepted, and returns them. */
export function settlePartings(world: World, ...couple: [string, string]): BondRequest[] {
  const asked = [...requests(world).open.values()].filter(
    ({ kind, from, to }) => kind === 'parting' && couple.includes(from) && couple.includes(to),
  );
  for (const request of asked) settle(world, request, 'accepted');
  return asked;
}
