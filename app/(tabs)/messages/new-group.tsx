export { NewGroupScreen as default } from '@/features/inbox/new-group-screen';
