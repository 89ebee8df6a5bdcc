// Campaigns ("events" in addresses), their quests, and the promotion of shared posts.
import { requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { campaigns, detailOf, shownCampaign } from '../world/campaigns';
import { claimQuest, questsOf } from '../world/quests';
import { shareBoard, submissionsOf, submitPost } from '../world/share-promo';
import type { World } from '../world/world';

const sharePhase = (world: World) => {
  const event = campaigns(world).find(({ slug }) => slug === 'share-win');
  return event ? shownCampaign(world, event).phase : 'ended';
};

export const routes = [
  get('/events/active', ({ world }) => ({
    events: campaigns(world)
      .map((campaign) => shownCampaign(world, campaign))
      .filter(({ phase }) => phase === 'active'),
    serverNow: new Date(world.now()).toISOString(),
  })),

  get('/events/quests', ({ world, user }) => ({ quests: questsOf(world, user) })),

  post('/events/claim-quest', ({ world, user, body }) => {
    claimQuest(world, user, requiredText(body.questId, 'A quest'));
    return {};
  }),

  get('/events/:id', ({ world, user, params }) => {
    const campaign = campaigns(world).find(({ id }) => id === params.id);
    if (!campaign || (campaign.isDraft && !user.isAdmin))
      throw refuse(404, 'NOT_FOUND', 'This event does not exist.');
    return detailOf(world, campaign, user);
  }),

  get('/share-promo/status', ({ world }) => ({ phase: sharePhase(world) })),
  get('/share-promo/leaderboard', ({ world, user }) => shareBoard(world, user)),
  get('/share-promo/my-submissions', ({ world, user }) => submissionsOf(world, user.id)),
  post('/share-promo/submit', ({ world, user, body }) => {
    if (sharePhase(world) !== 'active')
      throw refuse(409, 'EVENT_ENDED', 'This promotion takes no more posts.');
    submitPost(world, user, text(body.platform), requiredText(body.url, 'A link'));
    return {};
  }),
];
