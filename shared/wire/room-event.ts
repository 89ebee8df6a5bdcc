/** A happening that a user hosts in their own room: a party, a competition, a quiz. */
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
  /** Without one, the picture of its type stands for it. */
  imageUrl?: string | null;
  /** "live", "ended" or "cancelled"; anything else has not begun. */
  status: string;
  startsAt: string;
  endsAt: string;
  /** Whether the asking user wants to be reminded. */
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
