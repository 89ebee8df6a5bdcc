import Constants from 'expo-constants';

export type PushData = Record<string, unknown>;

export interface PushMessage {
  title: string;
  body: string;
  data: PushData;
}

export interface PushChannel {
  id: string;
  name: string;
  vibrationPattern: number[];
  lightColor: string;
}

/** What the phone offers for messages that the backend pushes. */
export interface PushService {
  saveChannel: (channel: PushChannel) => Promise<void>;
  /** Asks the user, once in a run of the application. */
  isAllowed: () => Promise<boolean>;
  getToken: (projectId: string) => Promise<string>;
  /** Asked for each message that comes while the application is in the foreground: is it listed, without a sound? */
  onForegroundMessage: (isListed: (message: PushMessage) => boolean) => void;
  /** Also tells of the tap that started the application. */
  onTap: (open: (data: PushData) => void) => void;
}

/** The build's account at the push service. */
export const pushProjectId = (): string | undefined =>
  Constants.expoConfig?.extra?.eas?.projectId ?? Constants.easConfig?.projectId;

/** Whether the application runs inside the toolkit's general host, which has no push of its own. */
export function isGenericHostClient(): boolean {
  try {
    return Constants.executionEnvironment === 'storeClient' || Constants.appOwnership === 'expo';
  } catch {
    return false;
  }
}

/** Android asks twice, then never again: several callers share one question. */
let question: Promise<boolean> | undefined;

/** Loaded at need; fails where the phone lacks it. */
export async function loadPushService(): Promise<PushService | null> {
  const push = await import('expo-notifications');
  return {
    saveChannel: async ({ id, ...channel }) => {
      await push.setNotificationChannelAsync(id, { ...channel, importance: push.AndroidImportance.MAX });
    },
    isAllowed: async () => {
      if ((await push.getPermissionsAsync()).status === 'granted') return true;
      question ??= push.requestPermissionsAsync().then(({ status }) => status === 'granted');
      return question;
    },
    getToken: async (projectId) => (await push.getExpoPushTokenAsync({ projectId })).data,
    onForegroundMessage: (isListed) =>
      push.setNotificationHandler({
        handleNotification: async ({ request: { content } }) => {
          const { title, body, data } = content;
          const isShown = isListed({ title: title ?? '', body: body ?? '', data: data ?? {} });
          return {
            shouldShowBanner: false,
            shouldPlaySound: false,
            shouldShowList: isShown,
            shouldSetBadge: isShown,
          };
        },
      }),
    onTap: (open) => {
      const opened = new Set<string>();
      const handle = ({ notification: { request } }: NonNullable<typeof first>) => {
        push.clearLastNotificationResponse();
        // The first tap may be told of twice: as the last one, and as a new one.
        if (opened.has(request.identifier)) return;
        opened.add(request.identifier);
        open(request.content.data ?? {});
      };
      const first = push.getLastNotificationResponse();
      push.addNotificationResponseReceivedListener(handle);
      if (first) handle(first);
    },
  };
}
