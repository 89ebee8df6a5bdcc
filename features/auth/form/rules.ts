/** What the server requires of passwords and codes. */
export const SHORTEST_PASSWORD = 8;
export const CODE_LENGTH = 6;
