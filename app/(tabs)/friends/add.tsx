export { AddFriendScreen as default } from '@/features/friends/add-friend-screen';
