/** What the code for assets needs to know about the active room. The room's store connects itself here. */
export const activeRoom = {
  isActive: () => false,
  isSpeakerMuted: () => false,
};

export function connectActiveRoom(room: typeof activeRoom): void {
  Object.assign(activeRoom, room);
}
