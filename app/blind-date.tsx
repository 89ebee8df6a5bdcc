export { BlindDateHub as default } from '@/features/blind-date/blind-date-hub';
