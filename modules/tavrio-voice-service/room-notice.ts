// The foreground service that keeps a room's sound alive in the background. It needs a notification, and a
// task: without one Android stops the application's timers.
// biome-ignore lint/correctness/useReactNativePlatformComponents: the browser has a file of its own beside this one
import { AppState, PermissionsAndroid, TurboModuleRegistry } from 'react-native';
import type { Event } from 'react-native-notify-kit';

const NOTICE_ID = 'tavrio-voice-room';
const CHANNEL = {
  id: 'voice-room-audio',
  name: 'Voice Room Live Audio',
  description: 'Keeps voice room audio streams active in the background',
};
const GOLD = '#FFD700';
/** Android crashes an application that starts its service again while it is still stopping. */
const STOPPING_MS = 500;

interface Texts {
  title: string;
  text: string;
}

/** The latest texts while a room is open, else null. */
let wanted: Texts | null = null;
let isRunning = false;
/** Functions that end the service's tasks. While a task runs, timers wake the phone at every frame. */
let endings: (() => void)[] = [];
let isRefused = false;
let lastChange: Promise<void> = Promise.resolve();
const tapListeners = new Set<() => void>();

function load() {
  return require('react-native-notify-kit') as typeof import('react-native-notify-kit');
}

async function show(texts: Texts): Promise<void> {
  const { default: notices, AndroidForegroundServiceType, AndroidImportance, AndroidVisibility } = load();
  const hasMicrophone = await PermissionsAndroid.check(PermissionsAndroid.PERMISSIONS.RECORD_AUDIO);
  await notices.createChannel({
    ...CHANNEL,
    importance: AndroidImportance.LOW,
    visibility: AndroidVisibility.PUBLIC,
    vibration: false,
    badge: false,
  });
  // Android crashes an application that starts the service in the background, or for the microphone without
  // permission. A running service gets the new texts, and the microphone once it is allowed.
  const isInFront = AppState.currentState === 'active';
  if (texts !== wanted || !(isRunning || isInFront)) return;
  const { FOREGROUND_SERVICE_TYPE_MEDIA_PLAYBACK: sound, FOREGROUND_SERVICE_TYPE_MICROPHONE: microphone } =
    AndroidForegroundServiceType;
  await notices.displayNotification({
    id: NOTICE_ID,
    title: texts.title,
    body: texts.text,
    android: {
      channelId: CHANNEL.id,
      smallIcon: 'notification_icon',
      color: GOLD,
      ongoing: true,
      autoCancel: false,
      onlyAlertOnce: true,
      pressAction: { id: 'default', launchActivity: 'default' },
      ...(isInFront && {
        asForegroundService: true,
        foregroundServiceTypes: hasMicrophone ? [microphone, sound] : [sound],
      }),
    },
  });
  isRunning = true;
}

function showWanted(): void {
  const texts = wanted;
  if (!texts) return;
  lastChange = lastChange
    .then(() => (texts === wanted ? show(texts) : undefined))
    .catch((error) => {
      // A running service continues even without permission for notifications.
      if (isRunning) return;
      console.warn('[VoiceService] Android refused the voice service:', error);
      isRefused = true;
    });
}

async function hide(): Promise<void> {
  if (wanted || !isRunning) return;
  isRunning = false;
  for (const end of endings) end();
  endings = [];
  const { default: notices } = load();
  await notices.stopForegroundService();
  await notices.cancelNotification(NOTICE_ID);
  await new Promise((resolve) => setTimeout(resolve, STOPPING_MS));
}

function watch(): void {
  const { default: notices, EventType } = load();
  notices.registerForegroundService(
    () =>
      new Promise((resolve) => {
        // The room may have been left before its task began.
        if (wanted) endings.push(resolve);
        else resolve();
      }),
  );
  const hear = ({ type, detail }: Event) => {
    if (type !== EventType.PRESS || detail.notification?.id !== NOTICE_ID) return;
    for (const listener of tapListeners) listener();
  };
  notices.onForegroundEvent(hear);
  notices.onBackgroundEvent(async (event) => hear(event));
  // The user may have allowed the microphone meanwhile.
  AppState.addEventListener('change', (state) => {
    if (state === 'active') showWanted();
  });
}

const notice = {
  /** False once Android has refused the service for this room. */
  start(title: string, text: string): boolean {
    if (isRefused) return false;
    wanted = { title, text };
    showWanted();
    return true;
  },
  stop(): boolean {
    wanted = null;
    isRefused = false;
    lastChange = lastChange.then(hide).catch(() => {});
    return true;
  },
  onTap(listener: () => void): () => void {
    tapListeners.add(listener);
    return () => tapListeners.delete(listener);
  },
};

const isThere = TurboModuleRegistry.get('NotifeeApiModule') !== null;
if (isThere) watch();

/** Null in builds without the library. */
export const roomNotice = isThere ? notice : null;
