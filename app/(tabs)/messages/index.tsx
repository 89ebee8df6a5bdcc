export { MessagesNewInbox as default } from '@/features/inbox/messages-new-inbox';
