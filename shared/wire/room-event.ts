/** An event that a user hosts in their own room: a party, a competition, a quiz. */
export interface RoomEvent {
  id: string;
  roomId: string;
  hostId: string;
  hostName: string;
  hostAvatarUrl?: string | null;
  /** One of `EVENT_TYPES`, or one that only newer servers know. */
  type: string;
  title: string;
  description?: string;
  /** If missing, the picture of its type is shown. */
  imageUrl?: string | null;
  /** "live", "ended" or "cancelled"; anything else has not begun. */
  status: string;
  startsAt: string;
  endsAt: string;
  /** Whether the signed-in user wants a reminder. */
  isSubscribed: boolean;
  subscriberCount: number;
}

export interface RoomEventList {
  items?: RoomEvent[];
}

export interface NewRoomEvent {
  roomId: string;
  type: string;
  title: string;
  description?: string;
  startNow: boolean;
  /** Only when it does not start at once. */
  startsAt?: string;
  durationMinutes: number;
}
