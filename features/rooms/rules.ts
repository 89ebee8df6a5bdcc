// How rooms seat, name and judge people, for features that work on rooms.
export { toggleFollow } from './handlers/follow-room';
export { isModerationRefusal } from './handlers/moderation-messages';
export { resolveRoomIdentity } from './identity/resolve-room-identity';
export { getSeatRowSizes, SUPER_SEAT_INDEX, useSeatLayouts } from './seats/seat-layouts';
