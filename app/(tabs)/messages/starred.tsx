export { StarredMessagesScreen as default } from '@/features/inbox/starred-messages-screen';
