// Blind dates: finding a partner, talking with masks on, and taking them off when both agree.
import { answerOnDate, expectPartner } from '../guests/partners';
import { page, requiredText, text } from '../http/input';
import { get, post } from '../http/route';
import { issueTicket } from '../media/tickets';
import {
  acceptDate,
  agreeToReveal,
  dateFor,
  dateStateOf,
  endDate,
  partnerOf,
  partnerSeenBy,
  pastDatesOf,
  reportDate,
  runningDate,
  sayOnDate,
  searchDate,
} from '../world/blind-dates';
import { report } from '../world/reports';
import { cancelSearch, keepSearching } from '../world/searches';
import { requireFeature } from '../world/switches';

const LONGEST_LINE = 200;
const LONGEST_REASON = 500;

export const routes = [
  get('/blind-date/state', ({ world, user }) => dateStateOf(world, user.id)),
  get('/blind-date/history', ({ world, user, query }) => page(pastDatesOf(world, user.id), query)),
  post('/blind-date/queue/join', ({ world, user }) => {
    requireFeature(world, 'blind_date');
    searchDate(world, user);
    expectPartner(world, user.id);
  }),
  post('/blind-date/queue/leave', ({ world, user }) => {
    cancelSearch(world, user.id, 'user_cancelled', 'blind_date');
  }),
  post('/blind-date/queue/heartbeat', ({ world, user }) => ({
    inQueue: keepSearching(world, user.id, 'blind_date'),
  })),

  post('/blind-date/:id/accept', ({ world, user, params }) => ({
    started: acceptDate(world, dateFor(world, params.id, user), user),
  })),
  post('/blind-date/:id/token', ({ world, user, params, origin }) => {
    const date = runningDate(world, params.id, user);
    const ticket = {
      room: `date:${date.id}`,
      userId: user.id,
      shownId: () => 'partner',
      mayPublish: () => true,
      removal: () => (date.state === 'running' ? null : ('ROOM_DELETED' as const)),
    };
    return {
      ...issueTicket(world, ticket, origin),
      endsAt: date.endsAt,
      ...(date.isRevealed && { partner: partnerSeenBy(date, user.id) }),
    };
  }),
  post('/blind-date/:id/pass', ({ world, user, params }) => {
    const date = runningDate(world, params.id, user);
    const revealed = agreeToReveal(world, date, user);
    return { revealed, ...(revealed && { partner: partnerSeenBy(date, user.id) }) };
  }),
  post('/blind-date/:id/chat', ({ world, user, params, body }) => {
    const date = runningDate(world, params.id, user);
    sayOnDate(world, date, user, requiredText(body.text, 'text', LONGEST_LINE));
    answerOnDate(world, date, user);
  }),
  post('/blind-date/:id/report', ({ world, user, params, body }) => {
    const date = dateFor(world, params.id, user, true);
    // A reason that is too long is cut, so that the report still arrives.
    const reason = requiredText(text(body.reason).slice(0, LONGEST_REASON), 'reason');
    report(world, user, { targetType: 'user', targetId: partnerOf(date, user.id).id, reason });
    reportDate(world, date);
  }),
  ...['decline', 'skip', 'leave'].map((way) =>
    post(`/blind-date/:id/${way}` as '/blind-date/:id/leave', ({ world, user, params }) =>
      endDate(world, dateFor(world, params.id, user)),
    ),
  ),
];
