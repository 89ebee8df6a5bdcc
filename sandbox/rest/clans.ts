// Families, called clans in paths and fields.
import type { FamilyDetails, FamilyRecord, FamilyRoom, IncomingApplication } from '@/shared/wire/family';
import { flag, inRange, legible, number, text } from '../http/input';
import { refuse } from '../http/refusal';
import { del, get, open, patch, post } from '../http/route';
import { iso } from '../world/calendar';
import { type Family, families, familyOf } from '../world/families';
import { currentLeague, hallOfChampions } from '../world/family-league';
import {
  applications,
  apply,
  decide,
  disband,
  edit,
  familyById,
  familyChat,
  foundFamily,
  handOver,
  join,
  kick,
  leave,
  ownFamily,
  setRole,
  withdraw,
} from '../world/family-life';
import { claimQuest, questsOf } from '../world/family-quests';
import { claimStage, treeBoards, treeRecordOf, water } from '../world/family-tree';
import { seenIn } from '../world/ghosts';
import { areApart, mayFind } from '../world/people';
import type { Person } from '../world/records';
import { requireFeature } from '../world/switches';
import type { World } from '../world/world';

const recordOf = (family: Family): FamilyRecord => ({
  _id: family.id,
  name: family.name,
  tag: family.tag,
  description: family.description,
  avatarUrl: family.avatarUrl,
  clanLevel: family.level,
  clanXP: family.xp,
  memberCount: family.members.size,
  leaderId: family.leaderId,
  clanWarEnabled: family.fights,
});

const faceOf = ({ displayName, username, avatarUrl, avatarFrame, blueLevel, pinkLevel }: Person) => ({
  displayName,
  username,
  avatarUrl,
  avatarFrame,
  blueLevel,
  pinkLevel,
});

/** The members with the highest contribution come first. */
const detailsOf = (world: World, family: Family): FamilyDetails => ({
  clan: recordOf(family),
  members: [...family.members]
    .sort(([, a], [, b]) => b.contributionCoins - a.contributionCoins)
    .flatMap(([userId, { role, contributionCoins }]) => {
      const person = world.people.get(userId);
      return person ? [{ userId, ...faceOf(person), clanRole: role, contributionCoins }] : [];
    }),
});

/**
 * Lists a room if the viewer may know that a member is in it, or if it belongs to a member and is not empty.
 */
function roomsOf(world: World, family: Family, viewer: Person): FamilyRoom[] {
  return [...world.rooms.values()].flatMap((room) => {
    const present = seenIn(world, room.occupants);
    const inside = present.flatMap((id) => {
      const person = family.members.has(id) && id !== room.ownerId ? world.people.get(id) : undefined;
      return person && mayFind(world, person, viewer) ? [person] : [];
    });
    const owner = world.people.get(room.ownerId);
    const isOwnerClanMember = family.members.has(room.ownerId) && !!owner && !areApart(owner, viewer);
    if (room.isClosed || !owner || (inside.length === 0 && !(isOwnerClanMember && present.length > 0)))
      return [];
    const seated = new Set(room.seats.map(({ userId }) => userId));
    return [
      {
        _id: room.id,
        roomName: room.name,
        description: room.description,
        ownerId: room.ownerId,
        photoUrl: room.photoUrl,
        maxSeats: room.maxSeats,
        totalOccupants: present.length,
        hasPassword: room.pin !== null,
        tags: room.tags,
        isOwnerClanMember,
        ownerName: owner.displayName,
        ownerAvatarUrl: owner.avatarUrl,
        clanMembers: inside.slice(0, 5).map(({ id, displayName, username, avatarUrl }) => ({
          displayName,
          username,
          avatarUrl,
          isSeated: seated.has(id),
        })),
        clanMembersCount: inside.length,
      },
    ];
  });
}

/** The family in the path; throws if the user doesn't belong to it. */
function requireMember(world: World, user: Person, id: string): Family {
  const family = ownFamily(world, user);
  if (family.id !== id) throw refuse(403, 'NOT_IN_CLAN', 'You do not belong to this family.');
  return family;
}

export const routes = [
  open.get('/clans/leaderboard', ({ world }) =>
    [...families(world).values()].sort((a, b) => b.xp - a.xp).map(recordOf),
  ),

  get('/clans/my', ({ world, user }): FamilyDetails => {
    const family = familyOf(world, user.id);
    if (!family) return { clan: null };
    return { ...detailsOf(world, family), clanRole: family.members.get(user.id)?.role };
  }),

  get('/clans/quests', ({ world, user }) => questsOf(world, user)),
  post('/clans/quests/:id/claim', ({ world, user, params }) => ({
    coinsCredited: claimQuest(world, user, params.id),
  })),

  get('/clans/league/current', ({ world, user }) => currentLeague(world, user)),
  get('/clans/league/hall-of-champions', ({ world, query }) =>
    hallOfChampions(world, inRange(number(query.limit) ?? 12, 1, 50), text(query.beforeWeekKey)),
  ),

  get('/clans/applications/mine', ({ world, user }) =>
    [...applications(world).values()]
      .filter(({ userId }) => userId === user.id)
      .map(({ clanId, status, decidedAt }) => ({ clanId, status, decidedAt: decidedAt && iso(decidedAt) })),
  ),
  post('/clans/applications/:id/approve', ({ world, user, params }) => decide(world, user, params.id, true)),
  post('/clans/applications/:id/reject', ({ world, user, params }) => decide(world, user, params.id, false)),

  post('/clans', ({ world, user, body }) => {
    const currency = body.currency === 'superCoins' ? 'superCoins' : 'goldCoins';
    const looks = { name: legible(body.name), tag: text(body.tag).toUpperCase() };
    foundFamily(
      world,
      user,
      { ...looks, description: text(body.description), image: text(body.image) },
      currency,
    );
  }),
  post('/clans/roles', ({ world, user, body }) => setRole(world, user, text(body.targetUserId), body.role)),
  post('/clans/transfer', ({ world, user, body }) =>
    handOver(world, user, text(body.targetUserId), flag(body.leave)),
  ),
  post('/clans/leave', ({ world, user }) => leave(world, user)),
  post('/clans/disband', ({ world, user }) => disband(world, ownFamily(world, user, 'leader'), user)),
  post('/clans/members/:userId/kick', ({ world, user, params }) => kick(world, user, params.userId)),

  patch('/clans/:id', ({ world, user, params, body }) => {
    requireMember(world, user, params.id);
    edit(world, ownFamily(world, user, 'leader'), {
      ...('name' in body && { name: legible(body.name) }),
      ...('tag' in body && { tag: text(body.tag).toUpperCase() }),
      ...('description' in body && { description: text(body.description) }),
      image: text(body.image),
      ...('clanWarEnabled' in body && { fights: flag(body.clanWarEnabled) }),
    });
  }),
  get('/clans/:id/details', ({ world, params }) => detailsOf(world, familyById(world, params.id))),
  post('/clans/:id/join', ({ world, user, params }) => ({
    status: join(world, user, familyById(world, params.id)),
  })),
  post('/clans/:id/apply', ({ world, user, params }) => apply(world, user, familyById(world, params.id))),
  del('/clans/:id/apply', ({ world, user, params }) => withdraw(world, user, params.id)),

  get('/clans/:id/applications', ({ world, user, params }): IncomingApplication[] => {
    requireMember(world, user, params.id);
    const { id: clanId } = ownFamily(world, user, 'leader', 'officer');
    const newestFirst = [...applications(world).values()].sort((a, b) => b.createdAt - a.createdAt);
    return newestFirst.flatMap((one) => {
      const applicant = world.people.get(one.userId);
      if (one.clanId !== clanId || one.status !== 'pending' || !applicant) return [];
      const { id, userId, createdAt } = one;
      return [{ id, userId, createdAt: iso(createdAt), applicant: faceOf(applicant) }];
    });
  }),
  get('/clans/:id/rooms', ({ world, user, params }) =>
    roomsOf(world, requireMember(world, user, params.id), user),
  ),
  get('/clans/:id/chat', ({ world, user, params }) => ({
    groupId: familyChat(world, requireMember(world, user, params.id)).group.id,
  })),

  get('/clans/:id/tree', ({ world, user, params }) =>
    treeRecordOf(world, requireMember(world, user, params.id), user),
  ),
  post('/clans/:id/tree/water', ({ world, user, params, deviceId }) => {
    requireFeature(world, 'wishing_tree');
    return water(world, requireMember(world, user, params.id), user, deviceId);
  }),
  post('/clans/:id/tree/claim', ({ world, user, params, body }) =>
    claimStage(world, requireMember(world, user, params.id), user, number(body.stage) ?? 0),
  ),
  get('/clans/:id/tree/leaderboards', ({ world, user, params }) =>
    treeBoards(world, requireMember(world, user, params.id)),
  ),
];
