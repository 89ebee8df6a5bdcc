// The tab is called "Social". It shows moments; the list of friends is a sheet over them.
export { SocialFeedScreen as default } from '@/features/moments/social-feed-screen';
