export { EventScreen as default } from '@/features/campaigns/event-screen';
