import { isGenericHostClient, loadPushService } from './push';

export interface NoticeChannel {
  id: string;
  name: string;
  description: string;
}

/** A silent notification that the user can't swipe away. */
export interface OngoingNotice {
  /** A later notification with the same id replaces this one. */
  id: string;
  channelId: string;
  title: string;
  body: string;
  color: string;
  data: Record<string, unknown>;
}

export interface NoticeService {
  saveQuietChannel: (channel: NoticeChannel) => Promise<void>;
  /** Asks the user, at most once per run of the application. */
  askPermission: () => Promise<void>;
  show: (notice: OngoingNotice) => Promise<void>;
  remove: (id: string) => Promise<void>;
}

/** Local notifications. Null if the application can't have any; rejects if their code can't be loaded. */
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
      await (await loadPushService())?.isAllowed();
    },
    async show({ id, channelId, ...content }) {
      const priority = notices.AndroidNotificationPriority.LOW;
      await notices.scheduleNotificationAsync({
        identifier: id,
        content: { ...content, priority, sticky: true, autoDismiss: false },
        // Without a time, it is shown at once. In the default channel, it would make a sound.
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
