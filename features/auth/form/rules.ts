/** What the server asks of a password and of a code. */
export const SHORTEST_PASSWORD = 8;
export const CODE_LENGTH = 6;
