export { ModerationScreen as default } from '@/features/moderation/moderation-screen';
