export { GENIE_BOUNTY_TIERS } from '@/shared/genie-bounty-tiers';
export { DEFAULT_ROOM_NOTICE } from '@/shared/room-notice';

/** The durations that a team battle may have, in minutes. */
export const TEAM_PK_DURATIONS_MIN = [3, 5, 10, 15, 30];
