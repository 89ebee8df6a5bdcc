export { SocialFeedScreen as default } from '@/features/moments/social-feed-screen';
