export { NewDirectMessageScreen as default } from '@/features/inbox/new-direct-message-screen';
