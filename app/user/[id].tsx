export { UserPublicProfileScreen as default } from '@/features/profile/user-screen';
