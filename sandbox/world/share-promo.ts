// Posts about Tavrio on other platforms. Staff record how often each was viewed, which decides the creators' ranks.
import type { ShareLeaderboard, SharePlatform, ShareSubmission } from '@/shared/wire/share-promo';
import { refuse } from '../http/refusal';
import { findAccount } from './people';
import { stableId } from './random';
import { answerForStaff } from './real-people';
import type { Person } from './records';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;

const HOSTS: Record<SharePlatform, RegExp> = {
  instagram: /(^|\.)instagram\.com$/,
  facebook: /(^|\.)(facebook\.com|fb\.watch)$/,
  youtube: /(^|\.)(youtube\.com|youtu\.be)$/,
};

const isPlatform = (name: string): name is SharePlatform => Object.hasOwn(HOSTS, name);

interface SharePost extends Omit<ShareSubmission, 'createdAt'> {
  userId: string;
  at: number;
}

type Row = [username: string, platform: SharePlatform, path: string, views: number, status?: string];

/** Posts that the demo world begins with. */
const EARLIER: Row[] = [
  ['kavya', 'instagram', 'reel/C9raagNights', 184_200],
  ['farhan', 'youtube', 'shorts/rapOnMicOne', 121_900],
  ['gurleen', 'instagram', 'reel/C9giddha', 98_400],
  ['aditya', 'youtube', 'watch?v=openMic42', 76_050],
  ['gurleen', 'facebook', 'reel/88120042', 21_300],
  ['fatima_z', 'facebook', 'reel/77120311', 54_700],
  ['harpreet', 'instagram', 'reel/C9bhangra', 41_260],
  ['shreya', 'instagram', 'reel/C9shower', 28_900],
  ['om_prakash', 'facebook', 'watch/5amBhajan', 19_480],
  ['asha', 'instagram', 'reel/C9ghazal', 12_640],
  ['tanvi', 'instagram', 'reel/C9lakes', 9_100],
  ['lukas', 'youtube', 'shorts/dance', 6_400],
  ['asha', 'youtube', 'shorts/chaiTalk', 0, 'pending'],
  ['asha', 'facebook', 'reel/66100012', 0, 'rejected'],
];

const addressOf = (platform: string, path: string) => `https://www.${platform}.com/${path}`;

/** Newest first. */
export const sharePosts = worldState((world) =>
  EARLIER.flatMap(([username, platform, path, views, status = 'approved'], index): SharePost[] => {
    const userId = findAccount(world, username)?.id;
    if (!userId) return [];
    return [
      {
        id: stableId(`share:${path}`),
        userId,
        platform,
        url: addressOf(platform, path),
        views,
        status,
        at: world.now() - (index * 0.6 + 0.3) * DAY_MS,
        ...(status === 'rejected' && { rejectReason: 'The video does not mention Tavrio.' }),
      },
    ];
  }),
);

export function submitPost(world: World, user: Person, platform: string, url: string): void {
  const address = URL.canParse(url) ? new URL(url) : null;
  if (!isPlatform(platform)) throw refuse(400, 'INVALID_INPUT', 'Choose Instagram, Facebook or YouTube.');
  if (!address || !/^https?:$/.test(address.protocol) || !HOSTS[platform].test(address.hostname))
    throw refuse(400, 'BAD_URL', 'This is no link to a post on the chosen platform.');
  if (sharePosts(world).some((post) => post.url === address.href))
    throw refuse(409, 'ALREADY_SUBMITTED', 'This post was submitted already.');
  const id = stableId(`share:${world.name}:${sharePosts(world).length}`);
  const post: SharePost = {
    id,
    userId: user.id,
    platform,
    url: address.href,
    views: 0,
    status: 'pending',
    at: world.now(),
  };
  sharePosts(world).unshift(post);
  answerForStaff(world, () => {
    if (post.status !== 'pending') return;
    post.status = 'approved';
    post.views = world.random(`views ${id}`).int(300, 9_000);
  });
}

export const submissionsOf = (world: World, userId: string): ShareSubmission[] =>
  sharePosts(world)
    .filter((post) => post.userId === userId)
    .sort((a, b) => b.at - a.at)
    .map(({ userId: _, at, ...post }) => ({ ...post, createdAt: new Date(at).toISOString() }));

/** Everybody with approved posts, those with most views first. */
export function rankedCreators(world: World) {
  const byCreator = new Map<string, SharePost[]>();
  const isRanked = ({ userId, status }: SharePost) =>
    status === 'approved' && world.people.get(userId)?.banned === null;
  for (const post of sharePosts(world).filter(isRanked))
    byCreator.set(post.userId, [...(byCreator.get(post.userId) ?? []), post]);
  return [...byCreator]
    .map(([userId, posts]) => ({ userId, posts, score: posts.reduce((sum, { views }) => sum + views, 0) }))
    .sort((a, b) => b.score - a.score);
}

export function shareBoard(world: World, user: Person): ShareLeaderboard {
  // The linked posts would reveal an anonymous creator.
  const ranked = rankedCreators(world).filter(
    ({ userId }) => userId === user.id || !world.people.get(userId)?.isAnonymous,
  );
  const own = ranked.findIndex(({ userId }) => userId === user.id);
  return {
    top10: ranked.slice(0, 10).map(({ userId, posts, score }, index) => {
      const { avatarUrl: avatar, displayName, username } = world.people.get(userId) ?? {};
      return {
        rank: index + 1,
        userId,
        user: { avatar, displayName, username },
        approvedCount: posts.length,
        posts: posts.map(({ id, platform, url, views }) => ({ id, platform, url, views })),
        score,
      };
    }),
    myRank: own < 0 ? null : own + 1,
    myScore: ranked[own]?.score ?? 0,
    myApprovedCount: ranked[own]?.posts.length ?? 0,
  };
}
