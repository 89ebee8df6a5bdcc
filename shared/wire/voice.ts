/** POST /media/rooms/{id}/token: lets its bearer join a voice room. */
export interface MediaToken {
  token: string;
  /** Address of the voice server. */
  wsUrl: string;
  /** In seconds. */
  expiresIn: number;
  canPublish: boolean;
}
