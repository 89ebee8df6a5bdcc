export { PowerConsoleScreenWrapper as default } from '@/features/power-console/power-console-screen';
