export { RoomDetailScreenWrapper as default } from '@/features/rooms/room-screen';
