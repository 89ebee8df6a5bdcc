// Group chats: members, admins, messages.
import type { GroupChatSummary, GroupDetails, GroupMember } from '@/shared/wire/chat';
import { answerInFamily } from '../guests/family-chat';
import { flag, ownPicture, page, requiredText, text, texts } from '../http/input';
import { refuse } from '../http/refusal';
import { del, get, patch, post } from '../http/route';
import { leaveGroup, markRead, pushToChat, sendMessage, tellOfGroup } from '../world/chat-delivery';
import { addGroup, chats, type Group, type GroupChat, groupFor, isGroup, unreadFor } from '../world/chats';
import { notify } from '../world/notifications';
import { areApart } from '../world/people';
import { stableId } from '../world/random';
import type { Person } from '../world/records';
import type { World } from '../world/world';
import { historyOf, mediaIn, textIn, unsendAs } from './messages';

/**
 * Group chats are created, changed and left here, and their messages pass through the helpers that
 * other chats use. Most routes first get the chat through groupFor or managedBy, which refuse the
 * wrong users, then change the group, and then tell the members. Chats of families take their
 * members and name from the family, so the routes that would change these refuse them. People who
 * left by themselves are remembered outside the group, and that limits who can bring them back.
 */
const MAX_MEMBERS = 50;

/**
 * The owner need not be among the admins, so both must be checked.
 */
const isManager = ({ group }: GroupChat, userId: string) =>
  group.ownerId === userId || group.admins.has(userId);

/** The group; throws if the user is neither its owner nor an admin. */
function managedBy(world: World, user: Person, groupId: string): GroupChat {
  // Fetches the group as any member would, and only then asks for the higher role.
  const chat = groupFor(world, user, groupId);
  if (!isManager(chat, user.id)) throw refuse(403, 'FORBIDDEN', 'Only the owner and admins can do this.');
  return chat;
}

/** Throws for family chats, because their members are those of the family. */
function refuseForFamilies({ group }: GroupChat): void {
  if (group.clanId)
    throw refuse(403, 'FAMILY_CHAT', 'This chat follows your family. Visit the Family Hub to change it.');
}

/**
 * The group as one user sees it, since the unread count is theirs. A group without messages counts
 * as updated when it was created.
 */
function summaryOf(chat: GroupChat, user: Person): GroupChatSummary {
  const { id, name, avatarUrl, description, ownerId, admins, members, createdAt } = chat.group;
  return {
    _id: id,
    name,
    avatarUrl,
    description,
    ownerId,
    adminIds: [...admins],
    members: [...members],
    memberCount: members.size,
    unreadCount: unreadFor(chat, user),
    createdAt: new Date(createdAt).toISOString(),
    updatedAt: new Date(chat.messages.at(-1)?.at ?? createdAt).toISOString(),
  };
}

function detailsOf(world: World, chat: GroupChat, user: Person): GroupDetails {
  // Takes out the unread count, and the plain ids of the members, which are replaced by their
  // profiles below.
  const { unreadCount: _, members, ...summary } = summaryOf(chat, user);
  return {
    ...summary,
    clanId: chat.group.clanId,
    members: members.flatMap((userId): GroupMember[] => {
      // Ids without a person are left out here, though memberCount still includes them.
      const person = world.people.get(userId);
      if (!person) return [];
      const { displayName, username, avatarUrl, avatarFrame } = person;
      // A custom id takes the place of the ordinary one.
      const displayId = person.customId ?? person.displayId;
      return [{ userId, displayName, username, displayId, avatarUrl, avatarFrame }];
    }),
  };
}

/** People who left by themselves. Only friends can add them again. */
const leavers = new WeakMap<Group, Set<string>>();

/** The new members among these ids. Throws if there are too many, or if one can't be added by this user. */
function newcomers(world: World, group: Group, user: Person, ids: string[]): string[] {
  // Repeated ids, unknown ones and those of present members are dropped silently, so they can't
  // fill the group or cause a refusal.
  const added = [...new Set(ids)].filter((id) => world.people.has(id) && !group.members.has(id));
  const apart = added.flatMap((id) => world.people.get(id) ?? []).find((person) => areApart(user, person));
  if (apart) throw refuse(403, 'CANNOT_ADD', `${apart.displayName} can’t be added to a group by you.`);
  // The friendship that counts is with the user who adds, not with the owner or another member.
  const gone = added.find((id) => leavers.get(group)?.has(id) && !user.friends.has(id));
  if (gone) throw refuse(403, 'CANNOT_ADD', `${world.people.get(gone)?.displayName} has left this group.`);
  // Counts the newcomers too: 48 members and 2 more are allowed, 48 and 3 are not.
  if (group.members.size + added.length > MAX_MEMBERS) {
    throw refuse(400, 'GROUP_FULL', `Group chat limit is ${MAX_MEMBERS} members.`);
  }
  return added;
}

/**
 * Notifies a member of a change that an owner or admin made. The title does not contain the group's name, because
 * a stranger may have chosen it.
 */
function tellMember(world: World, { group }: GroupChat, user: Person, id: string, deed: string): void {
  // Only members get a link to the group. Someone who was just taken out could not open it.
  const deepLink = group.members.has(id) ? `tavrio://groups/${group.id}` : undefined;
  const body = `${user.displayName} ${deed} “${group.name}”.`;
  notify(world, id, { category: 'group', title: 'Group', body, deepLink }, user);
}

const ADDED = 'added you to the group';

export const routes = [
  get('/groups', ({ world, user, query }) => {
    // ISO dates in UTC sort as text in the order of time, so comparing b with a puts the latest
    // group first.
    const own = [...chats(world).values()]
      .filter(isGroup)
      .filter((chat) => chat.members.has(user.id))
      .map((chat) => summaryOf(chat, user))
      .sort((a, b) => b.updatedAt.localeCompare(a.updatedAt));
    // The answer has two shapes: the plain list, or a page as soon as the request has a limit or a
    // cursor.
    return query.limit === undefined && query.cursor === undefined ? own : page(own, query);
  }),

  post('/groups', ({ world, user, body }) => {
    // The group is built apart from the world, with the creator as its first member. Until
    // addGroup runs, an error in any of the checks leaves nothing behind.
    const group: Group = {
      id: stableId(`${world.name}:group:${chats(world).size}:${world.now()}`),
      name: requiredText(body.name, 'The group’s name', 50),
      description: text(body.description).slice(0, 200),
      avatarUrl: ownPicture(body.avatarUrl),
      ownerId: user.id,
      admins: new Set(),
      members: new Set([user.id]),
      createdAt: world.now(),
      clanId: null,
    };
    for (const id of newcomers(world, group, user, texts(body.memberIds))) group.members.add(id);
    // Must follow the loop above, because ids that were dropped as unknown or repeated don't
    // count. A creator who names only themselves ends with one member and is refused.
    if (group.members.size < 2) throw refuse(400, 'INVALID_INPUT', 'Choose at least one member.');
    const chat = addGroup(world, group);
    tellOfGroup(world, chat);
    // The creator is a member too, but needs no notification of their own deed.
    for (const id of group.members) if (id !== user.id) tellMember(world, chat, user, id, ADDED);
    return detailsOf(world, chat, user);
  }),

  get('/groups/:id', ({ world, user, params }) => detailsOf(world, groupFor(world, user, params.id), user)),

  patch('/groups/:id', ({ world, user, params, body }) => {
    const chat = managedBy(world, user, params.id);
    // A field that is absent keeps its value, while a name that is present must pass the check for
    // required text.
    const name = 'name' in body ? requiredText(body.name, 'The group’s name', 50) : chat.group.name;
    // Compares with the old name, so this must come before the assignment. A family chat can
    // therefore be sent its present name along with a new description.
    if (name !== chat.group.name) refuseForFamilies(chat);
    chat.group.name = name;
    // An empty description that is sent clears the old one. Anything beyond 200 characters is cut
    // off, not refused.
    if ('description' in body) chat.group.description = text(body.description).slice(0, 200);
    tellOfGroup(world, chat);
  }),

  patch('/groups/:id/avatar', ({ world, user, params, body }) => {
    const chat = managedBy(world, user, params.id);
    chat.group.avatarUrl = ownPicture(body.avatarUrl, chat.group.avatarUrl);
    tellOfGroup(world, chat);
  }),

  post('/groups/:id/members', ({ world, user, params, body }) => {
    const chat = managedBy(world, user, params.id);
    refuseForFamilies(chat);
    // newcomers checks the whole list before the loop begins, so either all of them are added or
    // none.
    for (const id of newcomers(world, chat.group, user, texts(body.targetIds))) {
      chat.members.add(id);
      // Being added again ends the mark of having left, so a later return doesn't need a friend.
      leavers.get(chat.group)?.delete(id);
      // New members have no unread messages from before.
      chat.read.set(id, chat.messages.length);
      tellMember(world, chat, user, id, ADDED);
    }
    // Told once after the loop, when the list of members is complete.
    tellOfGroup(world, chat);
  }),

  del('/groups/:id/members/:userId', ({ world, user, params }) => {
    const chat = managedBy(world, user, params.id);
    refuseForFamilies(chat);
    const isOwner = chat.group.ownerId === user.id;
    // Admins can remove ordinary members only; the owner can remove admins as well. Nobody can
    // remove themselves here, because leaving has its own route.
    if (params.userId === user.id || (isManager(chat, params.userId) && !isOwner)) {
      throw refuse(403, 'FORBIDDEN', 'You cannot remove this member.');
    }
    // Removing someone who is not there succeeds without a notification, so a repeated request
    // does no harm.
    if (!chat.members.has(params.userId)) return;
    // Runs before the notification, whose link depends on whether the person is still a member.
    leaveGroup(world, chat, params.userId);
    tellMember(world, chat, user, params.userId, 'took you out of the group');
  }),

  post('/groups/:id/admins', ({ world, user, params, body }) => {
    const chat = groupFor(world, user, params.id);
    const targetId = text(body.targetId);
    // managedBy would be too weak here, as it would let admins appoint other admins.
    if (chat.group.ownerId !== user.id) throw refuse(403, 'FORBIDDEN', 'Only the owner can do this.');
    if (!chat.members.has(targetId)) throw refuse(404, 'USER_NOT_FOUND', 'This user is not in the group.');
    const isAdmin = flag(body.isAdmin);
    // Compares with the role before it is changed below. Asking for the role that someone already
    // has sends no notification.
    if (isAdmin !== chat.group.admins.has(targetId))
      tellMember(world, chat, user, targetId, isAdmin ? 'made you an admin of' : 'ended your admin role in');
    if (isAdmin) chat.group.admins.add(targetId);
    else chat.group.admins.delete(targetId);
    tellOfGroup(world, chat);
  }),

  post('/groups/:id/leave', ({ world, user, params }) => {
    const chat = groupFor(world, user, params.id);
    refuseForFamilies(chat);
    leaveGroup(world, chat, user.id);
    // Only leaving sets this mark. People whom a manager took out can be added again by any
    // manager, friend or not.
    leavers.set(chat.group, (leavers.get(chat.group) ?? new Set()).add(user.id));
  }),

  get('/groups/:id/messages', ({ world, user, params, query }) =>
    historyOf(world, groupFor(world, user, params.id), user, query),
  ),

  post('/groups/:id/messages', (call) => {
    const { world, user, params, body } = call;
    const chat = groupFor(world, user, params.id);
    // The user's message is stored before the family gets to answer it, so that an answer comes
    // after it in the chat.
    const message = sendMessage(world, chat, user, textIn(call, chat));
    answerInFamily(world, chat, user, text(body.content));
    return message;
  }),

  post('/groups/:id/messages/media', (call) => {
    const { world, user, params } = call;
    const chat = groupFor(world, user, params.id);
    // The last field overrides whatever mediaIn returned, so media in groups can't be limited to
    // one view.
    return sendMessage(world, chat, user, { ...mediaIn(call, chat), viewOnce: undefined });
  }),

  post('/groups/:id/typing', ({ world, user, params, body }) => {
    const chat = groupFor(world, user, params.id);
    const { id: senderId, displayName: senderName } = user;
    const payload = { groupId: chat.group.id, isTyping: flag(body.isTyping), senderId, senderName };
    pushToChat(world, chat, 'GROUP_TYPING_INDICATOR', payload, user.id);
  }),

  post('/groups/:id/read', ({ world, user, params }) =>
    markRead(world, groupFor(world, user, params.id), user),
  ),

  post('/groups/:id/messages/:messageId/unsend', ({ world, user, params }) =>
    unsendAs(world, user, params.messageId),
  ),
];
