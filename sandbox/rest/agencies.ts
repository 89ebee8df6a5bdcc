// Agencies: their statistics, joining and leading them, and the targets of their hosts.
import type { AgencyApplication } from '@/shared/wire/agency';
import { requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { del, get, patch, post } from '../http/route';
import type { Agency } from '../world/agencies';
import {
  agencyById,
  agencyByIdOrCode,
  answer,
  apply,
  dashboardOf,
  dismiss,
  foundingRequests,
  invite,
  join,
  pendingOf,
  ranking,
  requestAgency,
} from '../world/agency-life';
import { targetSheetOf, targetStatusOf } from '../world/agency-targets';
import type { Person } from '../world/records';
import { personById } from '../world/room-roles';
import { keepUpload } from '../world/uploads';
import type { World } from '../world/world';

/**
 * Turns requests about agencies into calls on the world's agency functions, and decides who may
 * make them. Routes reserved for the leader go through ledBy, which finds the agency and refuses
 * anybody else before the handler goes on. A user applies or joins by code, the leader reads the
 * applications and answers them, and members can then see the dashboard. Refusals are thrown, so
 * nothing after a failed check runs.
 */
function ledBy(world: World, user: Person, id: string): Agency {
  const agency = agencyById(world, id);
  if (agency.leaderId !== user.id)
    throw refuse(403, 'NOT_LEADER', 'Only the leader of the agency may do this.');
  return agency;
}

/**
 * Joins each application with its applicant. An application whose user no longer exists is
 * dropped, since flatMap adds nothing for an empty array. The fields are picked one by one, so the
 * rest of the person's record stays out of the answer.
 */
function applicationsOf(world: World, agency: Agency): AgencyApplication[] {
  return agency.applications.flatMap(({ id, userId, status, createdAt }) => {
    const person = world.people.get(userId);
    if (!person) return [];
    const { displayName, username, country, avatarUrl, avatarFrame, customId, displayId } = person;
    const { blueLevel, pinkLevel } = person;
    return {
      _id: id,
      status,
      createdAt: new Date(createdAt).toISOString(),
      applicant: {
        id: userId,
        displayName,
        username,
        country,
        avatarUrl,
        avatarFrame,
        customId,
        displayId,
        blueLevel,
        pinkLevel,
      },
    };
  });
}

export const routes = [
  get('/agencies/ranking', ({ world, query }) => ranking(world, text(query.country))),
  get('/agencies/target/status', ({ world, user }) => targetStatusOf(world, user)),

  get('/agencies/requests/mine', ({ world, user }) => {
    const own = foundingRequests(world).find(({ userId }) => userId === user.id);
    // The request is null for a user who has never asked, which clients can tell from a pending or
    // answered one.
    return { request: own ? { name: own.name, status: own.status, reviewNote: own.reviewNote } : null };
  }),
  post('/agencies', ({ world, user, body }) => {
    const name = requiredText(body.name, 'The name', 40);
    // The length is checked after requiredText has trimmed the name, so ' x ' counts as one
    // character and is refused.
    if (name.length < 2) throw refuse(400, 'INVALID_INPUT', 'The name needs at least 2 characters.');
    // Long descriptions and contacts are cut to 300 and 100 characters, not refused. Without an
    // image the agency starts with a null avatar.
    requestAgency(world, user, {
      name,
      description: text(body.description).slice(0, 300),
      contact: text(body.contact).slice(0, 100),
      avatarUrl: body.image ? keepUpload(world, body.image, ['image']) : null,
    });
    return {};
  }),

  get('/agencies/:id', ({ world, user, params }) => {
    const agency = agencyById(world, params.id);
    // Clients accept either name for this.
    const hasApplied = pendingOf(agency, user.id) !== undefined;
    return { hasApplied, hasPendingApplication: hasApplied, isMember: agency.members.has(user.id) };
  }),
  get('/agencies/:id/dashboard', ({ world, user, params }) => {
    const agency = agencyById(world, params.id);
    // Membership is checked on each request, so a dismissed host loses access at once.
    if (!agency.members.has(user.id)) throw refuse(403, 'NOT_MEMBER', 'Only members see these figures.');
    return dashboardOf(world, agency);
  }),

  post('/agencies/:id/join', ({ world, user, params }) => {
    // This route takes an id or a code, while the apply route below takes only an id. The id goes
    // back in the answer because the caller may know just the code.
    const agency = agencyByIdOrCode(world, params.id);
    join(world, agency, user);
    return { agencyId: agency.id };
  }),
  post('/agencies/:id/apply', ({ world, user, params }) => {
    apply(world, agencyById(world, params.id), user);
    return {};
  }),

  get('/agencies/:id/applications', ({ world, user, params }) =>
    applicationsOf(world, ledBy(world, user, params.id)),
  ),
  post('/agencies/:id/applications/:applicationId/review', ({ world, user, params, body }) => {
    const agency = ledBy(world, user, params.id);
    // The search covers only the agency that the user leads, so the id of another agency's
    // application leads to a 404.
    const application = agency.applications.find(({ id }) => id === params.applicationId);
    if (!application) throw refuse(404, 'NOT_FOUND', 'This application was withdrawn.');
    // Only a real boolean is accepted. The text 'false' is truthy and would otherwise count as an
    // approval.
    if (typeof body.approve !== 'boolean') throw refuse(400, 'INVALID_INPUT', 'Approve or reject.');
    answer(world, agency, application, body.approve);
    return {};
  }),

  post('/agencies/:id/recruit', ({ world, user, params, body }) => {
    const agency = ledBy(world, user, params.id);
    invite(world, agency, personById(world, text(body.targetUserId)));
    return {};
  }),
  del('/agencies/:id/members/:userId', ({ world, user, params }) => {
    const agency = ledBy(world, user, params.id);
    // This must come before dismiss, or the agency could lose the member that its leaderId names.
    if (params.userId === agency.leaderId)
      throw refuse(409, 'LEADER_STAYS', 'The leader cannot leave the agency.');
    dismiss(world, agency, params.userId);
    return {};
  }),
  patch('/agencies/:id/avatar', ({ world, user, params, body }) => {
    // The left side is evaluated first, so a user who isn't the leader is refused before the
    // upload is kept.
    ledBy(world, user, params.id).avatarUrl = keepUpload(world, body.image, ['image']);
    return {};
  }),

  get('/agencies/:id/target-sheet', ({ world, user, params }) =>
    targetSheetOf(world, ledBy(world, user, params.id)),
  ),
];
