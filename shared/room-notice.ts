/** Shown in the chat of rooms whose owner has not written a notice. */
export const DEFAULT_ROOM_NOTICE = "Welcome to our room! Let's chat, sing, play games and have fun together.";
