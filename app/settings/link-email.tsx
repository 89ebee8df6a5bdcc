export { LinkEmailScreen as default } from '@/features/settings/link-email-screen';
