import Constants from 'expo-constants';
import { askInTurn } from './ask-in-turn';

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

/** The phone's push notifications. */
export interface PushService {
  saveChannel: (channel: PushChannel) => Promise<void>;
  /** Asks the user, at most once per run of the application. */
  isAllowed: () => Promise<boolean>;
  getToken: (projectId: string) => Promise<string>;
  /** Removes all messages from the phone's list. */
  clearList: () => Promise<void>;
  /** `isListed` decides whether a message in the foreground appears in the phone's list, silently. */
  onForegroundMessage: (isListed: (message: PushMessage) => boolean) => void;
  /** Also called for the tap that started the application. Returns a function that unsubscribes. */
  onTap: (open: (data: PushData) => void) => () => void;
}

/** The build's project id at the push service. */
export const pushProjectId = (): string | undefined =>
  Constants.expoConfig?.extra?.eas?.projectId ?? Constants.easConfig?.projectId;

/** Whether the application runs inside Expo Go, which can't receive our push messages. */
export function isGenericHostClient(): boolean {
  try {
    return Constants.executionEnvironment === 'storeClient' || Constants.appOwnership === 'expo';
  } catch {
    return false;
  }
}

/** Android asks at most twice, so all callers share one question. */
let question: Promise<boolean> | undefined;

/** Loads the library for push messages only when it is needed. Rejects if the phone doesn't have it. */
export async function loadPushService(): Promise<PushService | null> {
  const push = await import('expo-notifications');
  return {
    saveChannel: async ({ id, ...channel }) => {
      await push.setNotificationChannelAsync(id, { ...channel, importance: push.AndroidImportance.MAX });
    },
    isAllowed: async () => {
      if ((await push.getPermissionsAsync()).status === 'granted') return true;
      question ??= askInTurn(push.requestPermissionsAsync).then(({ status }) => status === 'granted');
      return question;
    },
    getToken: async (projectId) => (await push.getExpoPushTokenAsync({ projectId })).data,
    clearList: push.dismissAllNotificationsAsync,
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
        // The first tap may be reported twice: as the last response and as a new one.
        if (opened.has(request.identifier)) return;
        opened.add(request.identifier);
        open(request.content.data ?? {});
      };
      const first = push.getLastNotificationResponse();
      const subscription = push.addNotificationResponseReceivedListener(handle);
      if (first) handle(first);
      return () => subscription.remove();
    },
  };
}
