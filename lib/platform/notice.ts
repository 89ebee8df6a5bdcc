import { isGenericHostClient } from './push';

export interface NoticeChannel {
  id: string;
  name: string;
  description: string;
}

/** A quiet notice that the user cannot swipe away. */
export interface OngoingNotice {
  /** A later notice with the same id takes the place of this one. */
  id: string;
  channelId: string;
  title: string;
  body: string;
  color: string;
  data: Record<string, unknown>;
}

export interface NoticeService {
  saveQuietChannel: (channel: NoticeChannel) => Promise<void>;
  /** Asks the user when that was not done before. */
  askPermission: () => Promise<void>;
  show: (notice: OngoingNotice) => Promise<void>;
  remove: (id: string) => Promise<void>;
}

/** Notices of the application itself, in the phone's list. Null where there are none; fails where they do not load. */
export async function loadNoticeService(): Promise<NoticeService | null> {
  if (isGenericHostClient()) return null;
  const notices = await import('expo-notifications');
  return {
    async saveQuietChannel({ id, ...channel }) {
      await notices.setNotificationChannelAsync(id, {
        ...channel,
        importance: notices.AndroidImportance.LOW,
        lockscreenVisibility: notices.AndroidNotificationVisibility.PUBLIC,
        sound: null,
        enableVibrate: false,
        showBadge: false,
      });
    },
    async askPermission() {
      const { status } = await notices.getPermissionsAsync();
      if (status !== 'granted') await notices.requestPermissionsAsync();
    },
    async show({ id, channelId, ...content }) {
      const priority = notices.AndroidNotificationPriority.LOW;
      await notices.scheduleNotificationAsync({
        identifier: id,
        content: { ...content, priority, sticky: true, autoDismiss: false },
        // At once. Without a channel of its own it would ring.
        trigger: { channelId },
      });
    },
    async remove(id) {
      await Promise.allSettled([
        notices.dismissNotificationAsync(id),
        notices.cancelScheduledNotificationAsync(id),
      ]);
    },
  };
}
