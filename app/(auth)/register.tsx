export { RegisterComingScreen as default } from '@/features/auth/coming-screen';
