/** Stands in the chat of a room whose owner has written no notice. */
export const DEFAULT_ROOM_NOTICE = "Welcome to our room! Let's chat, sing, play games and have fun together.";
