export { ProfileScreen as default } from '@/features/profile/me-screen';
