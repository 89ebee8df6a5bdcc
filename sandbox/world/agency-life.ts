// Founding, joining and leaving agencies.
import { randomUUID } from 'node:crypto';
import type { AgencyDashboard, Agency as AgencyRecord, AgencyRequest } from '@/shared/wire/agency';
import { refuse } from '../http/refusal';
import { type Agency, type Application, agencies, agencyOf } from './agencies';
import { monthOf, progressOf } from './agency-targets';
import { dayStart, monthKey } from './calendar';
import { giveCosmetic } from './cosmetics';
import { notify } from './notifications';
import { part, STAYS, whenParting } from './partings';
import { standingOf } from './rankings';
import { answerFor, answerForStaff, expectVisitors } from './real-people';
import type { Person } from './records';
import { exchange, tellBalance, walletOf } from './wallets';
import { type World, worldState } from './world';

/**
 * One week in milliseconds: 7 × 86,400,000 = 604,800,000.
 */
const INVITATION_MS = 7 * 86_400_000;

export function agencyById(world: World, id: string): Agency {
  const agency = agencies(world).get(id);
  if (!agency) throw refuse(404, 'AGENCY_NOT_FOUND', 'This agency no longer exists.');
  return agency;
}

/**
 * The ID must match exactly, while the code is compared after trimming and upper-casing, so "
 * ag-84920 " finds the agency with the code "AG-84920". The ID is tried first and wins if both
 * could match.
 */
export function agencyByIdOrCode(world: World, name: string): Agency {
  const code = name.trim().toUpperCase();
  const agency = agencies(world).get(name) ?? [...agencies(world).values()].find((one) => one.code === code);
  if (!agency) throw refuse(404, 'AGENCY_NOT_FOUND', 'No agency has this ID or code.');
  return agency;
}

/**
 * Answered applications are skipped, so a person who was rejected can apply again. The result is
 * the very object in the list, which lets callers compare it by identity.
 */
export const pendingOf = ({ applications }: Agency, userId: string): Application | undefined =>
  applications.find((one) => one.userId === userId && one.status === 'pending');

/**
 * An open application to any agency makes a person not free, but a mere invitation does not.
 */
const isFree = (world: World, userId: string): boolean =>
  !agencyOf(world, userId) && ![...agencies(world).values()].some((agency) => pendingOf(agency, userId));

/** Compares the real country, even if the person hides it from others. */
function requireSameCountry(agency: Agency, person: Person): void {
  if (person.country !== agency.country)
    throw refuse(403, 'CROSS_REGION', 'You cannot apply to or join an agency based in a different country.');
}

/**
 * Clears the person's invitations and open applications in every agency, including the one being
 * joined. Approved and rejected applications stay in the lists as a record.
 */
function withdrawAll(world: World, userId: string): void {
  for (const agency of agencies(world).values()) {
    agency.invited.delete(userId);
    agency.applications = agency.applications.filter(
      (one) => one.userId !== userId || one.status !== 'pending',
    );
  }
}

/**
 * The one way into an agency, for founders as well as for hosts. It checks nothing itself: callers
 * must first make sure that the person is in no agency and comes from its country, because
 * agencyOf expects at most one membership per person.
 */
function admit(world: World, agency: Agency, person: Person): void {
  // Gifts received before joining don't count for the agency.
  const workedTo = dayStart(world.now());
  // The settlement is listed although it is undefined, because Object.assign copies such a key too
  // and thereby clears an earlier value. Without the key, the old settlement would remain.
  const nothing = { sc: 0, todaySc: 0, validDays: 0, hours: 0, settlement: undefined };
  Object.assign(monthOf(world, person.id), { ...nothing, workedTo });
  agency.members.add(person.id);
  giveCosmetic(world, person.id, 'agency_host_frame', 'reward');
  withdrawAll(world, person.id);
  // Super diamonds that were not withdrawn before joining become super coins.
  const { superDiamonds } = walletOf(world, person.id);
  // The conversion is one to one: 250 super diamonds become 250 super coins in a single exchange.
  // An empty balance causes neither an exchange nor a message.
  if (superDiamonds > 0) {
    exchange(
      world,
      person.id,
      { superDiamonds: -superDiamonds, superCoins: superDiamonds },
      'super_diamond_conversion',
      `Joined ${agency.name}`,
    );
    tellBalance(world, person.id);
  }
}

/**
 * Only an open application to this same agency blocks a new one, so a person may wait for several
 * agencies at a time. The first to admit them withdraws the others through admit.
 */
export function apply(world: World, agency: Agency, person: Person): void {
  if (agencyOf(world, person.id)) throw refuse(409, 'ALREADY_IN_AGENCY', 'You are in an agency already.');
  requireSameCountry(agency, person);
  if (pendingOf(agency, person.id))
    throw refuse(409, 'ALREADY_APPLIED', 'You have applied to this agency already.');
  const application: Application = {
    id: randomUUID(),
    userId: person.id,
    status: 'pending',
    createdAt: world.now(),
  };
  // The newest application comes first.
  agency.applications.unshift(application);
  const notice = {
    category: 'agency_request',
    title: 'Agency application',
    body: `${person.displayName} wants to join ${agency.name}.`,
    deepLink: `tavrio://agency/${agency.id}`,
  };
  notify(world, agency.leaderId, notice, person);
  answerFor(world, [agency.leaderId], () => {
    // Much may have happened before this callback runs: the agency disbanded, or the application
    // answered or withdrawn. Comparing by identity also keeps it from approving a later
    // application by the same person, which would be pending too but a different object.
    const isOpen = agencies(world).has(agency.id) && pendingOf(agency, person.id) === application;
    if (isOpen) answer(world, agency, application, true);
  });
}

/** Lets an invited person join at once. Anybody else sends the leader an application. */
export function join(world: World, agency: Agency, person: Person): void {
  // An invited person who is in an agency already falls through to apply, which refuses with
  // ALREADY_IN_AGENCY. An invitation waives the leader's approval but not the rule about the
  // country.
  if (agency.invited.has(person.id) && !agencyOf(world, person.id)) {
    requireSameCountry(agency, person);
    admit(world, agency, person);
    notify(world, agency.leaderId, {
      category: 'agency_request',
      title: agency.name,
      body: `${person.displayName} has accepted your invitation.`,
      deepLink: `tavrio://agency/${agency.id}`,
    });
  } else apply(world, agency, person);
}

/**
 * All checks come before the first change, so a refused approval leaves the application pending
 * and the leader can still reject it. A rejection needs neither the check of membership nor that
 * of the country.
 */
export function answer(world: World, agency: Agency, application: Application, isApproved: boolean): void {
  const person = world.people.get(application.userId);
  if (application.status !== 'pending' || !person)
    throw refuse(409, 'ALREADY_REVIEWED', 'This application has been answered already.');
  if (isApproved) {
    if (agencyOf(world, person.id))
      throw refuse(409, 'ALREADY_IN_AGENCY', 'This user has joined another agency meanwhile.');
    requireSameCountry(agency, person);
  }
  // The status must change before admit runs. Admit withdraws whatever is still pending, and would
  // otherwise drop this application from the agency's list instead of keeping it as approved.
  application.status = isApproved ? 'approved' : 'rejected';
  if (isApproved) admit(world, agency, person);
  notify(world, person.id, {
    category: 'agency_request',
    title: isApproved ? `Welcome to ${agency.name}!` : 'Agency application',
    body: isApproved
      ? 'The leader has approved you. Your targets begin today.'
      : `${agency.name} has declined your application.`,
    deepLink: isApproved ? `tavrio://agency/${agency.id}` : undefined,
  });
}

/**
 * Only notes the invitation. The person becomes a member when they call join, which checks
 * membership and country again.
 */
export function invite(world: World, agency: Agency, person: Person): void {
  if (agencyOf(world, person.id))
    throw refuse(409, 'ALREADY_IN_AGENCY', `${person.displayName} is in an agency already.`);
  if (person.country !== agency.country)
    throw refuse(403, 'CROSS_REGION', 'You can only invite people from the country of your agency.');
  if (agency.invited.has(person.id))
    throw refuse(409, 'ALREADY_INVITED', `${person.displayName} has an invitation already.`);
  agency.invited.add(person.id);
  // The invitation lapses, so that it can be sent again.
  world.clock.after(INVITATION_MS, () => agency.invited.delete(person.id));
  notify(world, person.id, {
    category: 'agency_invite',
    title: 'Agency invite',
    body: `${agency.name} would like to have you as a host.`,
    payload: { agencyName: agency.name },
    deepLink: `tavrio://agency/${agency.id}`,
  });
}

const FREE_AGAIN =
  'You can join another one now. What you have earned can be withdrawn for another week; joining turns it into Super Coins.';

/** Ends the agency. Its hosts can join another one. */
export function disbandAgency(world: World, agency: Agency): void {
  // The parting is announced while the agency is still in the map and its members are still in the
  // set. Deleting it from the map is what frees the hosts, since agencyOf searches only that map;
  // the set itself stays filled for the notices below.
  part('ended', world, { agency });
  agencies(world).delete(agency.id);
  for (const userId of agency.members)
    notify(world, userId, {
      category: 'agency_request',
      title: `${agency.name} was disbanded`,
      body: FREE_AGAIN,
      deepLink: 'tavrio://agency',
    });
}

/** Removes a host on the leader's wish. */
export function dismiss(world: World, agency: Agency, userId: string): void {
  if (!agency.members.has(userId)) throw refuse(404, 'NOT_MEMBER', 'This user is no longer a member.');
  // As in disbandAgency, the parting is announced before the membership ends. Here it names the
  // one user who goes.
  part('ended', world, { agency, userId });
  agency.members.delete(userId);
  notify(world, userId, {
    category: 'agency_request',
    title: agency.name,
    body: `You are no longer a host of this agency. ${FREE_AGAIN}`,
  });
}

whenParting('an agency', {
  blocked: STAYS,
  putOut: STAYS,
  // The hosts of a banned leader go on earning. An administrator can disband the agency.
  banned: STAYS,
  /** An agency ends when its leader's account is deleted. */
  deleted(world, { id }) {
    withdrawAll(world, id);
    // Looked up before disbanding, because agencyOf finds nothing afterwards. For a plain host
    // only the last step below applies, and the agency goes on without them.
    const agency = agencyOf(world, id);
    if (agency?.leaderId === id) disbandAgency(world, agency);
    agency?.members.delete(id);
  },
  ended: STAYS,
});

/** Agencies by the total that their members ever gave, the highest first. */
export const ranking = (world: World, country?: string): AgencyRecord[] =>
  [...agencies(world).values()]
    .filter((agency) => !country || agency.country === country)
    .map((agency) => recordOf(world, agency))
    .sort((a, b) => (b.totalContribution ?? 0) - (a.totalContribution ?? 0));

/**
 * Ids without a person in the world are left out, since flatMap drops the empty array. The order
 * of joining is kept.
 */
const membersOf = (world: World, agency: Agency) =>
  [...agency.members].flatMap((id) => world.people.get(id) ?? []);

/**
 * The total is summed afresh from the present members and includes what they gave before joining.
 * If members gave 300 and 200, it is 500, and falls to 300 when the second one leaves.
 */
const recordOf = (world: World, agency: Agency): AgencyRecord => ({
  _id: agency.id,
  name: agency.name,
  description: agency.description,
  avatarUrl: agency.avatarUrl,
  avatarFrame: null,
  userId: null,
  leaderId: agency.leaderId,
  country: agency.country,
  totalContribution: membersOf(world, agency).reduce(
    (sum, person) => sum + standingOf(world, person).given.lifetime,
    0,
  ),
  memberCount: agency.members.size,
});

/** In the fields, "Sd" stands for super diamonds. Their total since the founding is estimated from this month. */
export function dashboardOf(world: World, agency: Agency): AgencyDashboard {
  const record = recordOf(world, agency);
  const people = membersOf(world, agency);
  const memberProgress = people.map(({ id, displayName, username }) => ({
    userId: id,
    displayName,
    username,
    sdThisMonth: progressOf(world, id).baseSdPaid,
  }));
  const monthlyTotalSd = memberProgress.reduce((sum, { sdThisMonth }) => sum + sdThisMonth, 0);
  // The rank counts only agencies of the same country. An agency that is no longer in the map
  // isn't found, which gives -1 + 1 = 0.
  const board = ranking(world, agency.country);
  // Begun months of 30 days count as whole ones. After 45 days this is ceil(1.5) = 2, so 1,000
  // super diamonds this month give an estimate of 2,000.
  const months = Math.ceil((world.now() - agency.createdAt) / (30 * 86_400_000));
  return {
    agency: record,
    members: people.map((person) => ({
      _id: person.id,
      displayName: person.displayName,
      username: person.username,
      avatarUrl: person.avatarUrl,
      avatarFrame: person.avatarFrame,
      blueLevel: person.blueLevel,
      pinkLevel: person.pinkLevel,
      totalGiftedValue: standingOf(world, person).given.lifetime,
    })),
    memberCount: people.length,
    totalContribution: record.totalContribution ?? 0,
    sdContribution: monthlyTotalSd * months,
    rank: board.findIndex(({ _id }) => _id === agency.id) + 1,
    totalAgencies: board.length,
    monthlyPerformance: { monthKey: monthKey(world.now()), monthlyTotalSd, memberProgress },
  };
}

interface FoundingRequest extends AgencyRequest {
  id: string;
  userId: string;
  status: 'pending' | 'approved' | 'rejected';
  description: string;
  contact: string;
  avatarUrl: string | null;
  createdAt: number;
}

/** Newest first. */
export const foundingRequests = worldState((): FoundingRequest[] => []);

export function requestAgency(
  world: World,
  person: Person,
  wish: Pick<FoundingRequest, 'name' | 'description' | 'contact' | 'avatarUrl'>,
): void {
  const all = foundingRequests(world);
  if (agencyOf(world, person.id)) throw refuse(409, 'ALREADY_IN_AGENCY', 'You are in an agency already.');
  // One open request per person. Answered ones don't stand in the way of another try.
  if (all.some(({ userId, status }) => userId === person.id && status === 'pending'))
    throw refuse(409, 'ALREADY_APPLIED', 'Your request is being reviewed already.');
  // The wish is spread first, so that nothing in it can replace the id, the user, the status or
  // the time set here.
  const request: FoundingRequest = {
    ...wish,
    id: randomUUID(),
    userId: person.id,
    status: 'pending',
    createdAt: world.now(),
  };
  all.unshift(request);
  // The request may have been answered or the account deleted by then, and answerFounding would
  // throw in both cases. The verdict is worked out at that moment too: a person who has joined an
  // agency or been banned meanwhile is rejected.
  answerForStaff(world, () => {
    if (request.status === 'pending' && world.people.has(person.id))
      answerFounding(world, request, !agencyOf(world, person.id) && !person.banned);
  });
}

/** The staff's answer to a request to found an agency. */
export function answerFounding(
  world: World,
  request: FoundingRequest,
  isApproved: boolean,
  reviewNote?: string,
): void {
  const founder = world.people.get(request.userId);
  if (request.status !== 'pending' || !founder)
    throw refuse(409, 'ALREADY_REVIEWED', 'This request has been answered already.');
  if (isApproved && agencyOf(world, founder.id))
    throw refuse(409, 'ALREADY_IN_AGENCY', 'This user has joined an agency meanwhile.');
  if (isApproved && founder.banned)
    throw refuse(409, 'FOUNDER_BANNED', 'This user is banned, and could not lead an agency.');
  request.status = isApproved ? 'approved' : 'rejected';
  request.reviewNote = reviewNote;
  if (isApproved) {
    // The agency takes over the id of its request, so the notice below can link to it by the
    // request's id. Its country is the founder's at the time of approval.
    const agency: Agency = {
      id: request.id,
      code: newCode(world),
      name: request.name,
      description: request.description,
      avatarUrl: request.avatarUrl,
      country: founder.country,
      leaderId: founder.id,
      members: new Set(),
      invited: new Set(),
      applications: [],
      createdAt: world.now(),
    };
    agencies(world).set(agency.id, agency);
    // The member set starts empty and the founder enters through admit like any host, with a fresh
    // month and converted super diamonds. Without this, agencyOf would not find the leader's own
    // agency.
    admit(world, agency, founder);
    // The condition repeats what apply demands, and is stricter: a visitor must have no open
    // application anywhere. Once the agency is disbanded, nobody meets it.
    expectVisitors(
      world,
      agency.id,
      ({ id, country }) => agencies(world).has(agency.id) && country === agency.country && isFree(world, id),
      (person) => apply(world, agency, person),
    );
  }
  notify(world, founder.id, {
    category: 'agency_request',
    title: isApproved ? `${request.name} is founded!` : 'Your agency was not approved',
    body: isApproved ? 'Invite your first hosts.' : reviewNote,
    deepLink: isApproved ? `tavrio://agency/${request.id}` : undefined,
  });
}

/** A new code such as "AG-84920". */
function newCode(world: World): string {
  // Only codes of existing agencies are taken, so that of a disbanded one can return. The first
  // three codes in an empty world are AG-84920, AG-84957 and AG-84994. If the first agency then
  // disbands, two remain, the start is 84,994 again, and the loop moves on to AG-84995.
  const taken = new Set([...agencies(world).values()].map(({ code }) => code));
  let number = 84_920 + taken.size * 37;
  while (taken.has(`AG-${number}`)) number += 1;
  return `AG-${number}`;
}
