/** An entry of a user's list of notifications; "NOTIFICATION_CREATED" brings the same record. */
export interface NotificationRecord {
  _id: string;
  /** "follow", "friend_request", "gift", "room_invite", "cp_proposal", "reward" and others. */
  category: string;
  /** If missing, the text is made from `payload`. */
  title?: string;
  body?: string;
  payload?: {
    followerId?: string;
    followerName?: string;
    followerAvatar?: string | null;
    fromUsername?: string;
    fromName?: string;
    accepted?: boolean;
    senderId?: string;
    senderName?: string;
    quantity?: number;
    giftName?: string;
    title?: string;
    body?: string;
    message?: string;
    text?: string;
    status?: string;
    agencyName?: string;
    roomId?: string;
    roomName?: string;
  };
  /** A `tavrio://` address. */
  deepLink?: string;
  readAt: string | null;
  createdAt: string;
}
