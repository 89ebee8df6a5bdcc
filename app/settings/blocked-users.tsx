export { BlockedUsersScreen as default } from '@/features/settings/blocked-users-screen';
