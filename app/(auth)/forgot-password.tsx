export { ForgotPasswordComingScreen as default } from '@/features/auth/coming-screen';
