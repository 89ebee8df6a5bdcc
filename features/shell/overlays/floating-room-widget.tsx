export const FloatingRoomWidget = (_: object) => null;
