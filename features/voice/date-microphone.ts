/** The microphone of the current blind date. Rooms keep theirs in the room store. */
export const dateMicrophone = { state: 'none' as 'none' | 'muted' | 'live' };
