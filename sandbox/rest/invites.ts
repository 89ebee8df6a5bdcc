// Invite codes: the user's own, what it has earned, and entering a friend's.
import { number, requiredText, text } from '../http/input';
import { get, post } from '../http/route';
import { bindCode, claimRecruits, summaryOf, tryCode } from '../world/invites';

/** An install link only counts for accounts younger than this. */
const NEW_ACCOUNT_MS = 86_400_000;

export const routes = [
  get('/economy/invites', ({ world, user }) => summaryOf(world, user)),

  post('/economy/invites/bind', ({ world, user, body, deviceId }) => {
    bindCode(world, user, requiredText(body.code, 'A code', 32), deviceId);
    return {};
  }),

  post('/economy/invites/claim-milestone', ({ world, user, body }) =>
    claimRecruits(world, user, number(body.milestoneCount) ?? number(body.count) ?? 0),
  ),

  // The code from an install link. Errors are part of the answer, because they must not stop
  // the application's start.
  post('/economy/invites/attribute', ({ world, user, body, deviceId }) => {
    if (user.invitedBy) return { attributed: false, alreadyBound: true };
    if (world.now() - user.createdAt > NEW_ACCOUNT_MS)
      return { attributed: false, reason: 'ACCOUNT_NOT_NEW' };
    const refusal = tryCode(world, user, text(body.code), deviceId);
    if (refusal) return { attributed: false, reason: refusal.code };
    return { attributed: true, success: true };
  }),
];
