export { default } from '@/features/games-hub/games-screen';
