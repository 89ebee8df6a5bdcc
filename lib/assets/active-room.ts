/** What the asset pipeline must know of the room that the user is in. The room's store connects itself here. */
export const activeRoom = {
  isActive: () => false,
  isSpeakerMuted: () => false,
};

export function connectActiveRoom(room: typeof activeRoom): void {
  Object.assign(activeRoom, room);
}
