// What the back button does, in the application and in a room. A room is never left without asking.

interface BackLayer {
  id: string;
  mustNotDismiss?: boolean;
  /** False means the same as `mustNotDismiss`. */
  dismissible?: boolean;
}

export interface BackInput {
  isChatExpanded?: boolean;
  keyboardHeight?: number;
  /** From bottom to top. */
  openLayers?: BackLayer[];
  isInGame?: boolean;
  isInRoom?: boolean;
  route?: string;
  isOnboarding?: boolean;
  isFirstStepOnboarding?: boolean;
  timeSinceLastBackMs?: number;
  currentTab?: string;
  canGoBack?: boolean;
}

export type BackResult =
  | { type: 'close-layer'; layerId: string }
  | {
      type:
        | 'consume'
        | 'game-leave-dialog'
        | 'room-dialog'
        | 'pop'
        | 'go-home-tab'
        | 'show-exit-toast'
        | 'exit-app';
    };

/** A second press within this time closes the application. */
const EXIT_WINDOW_MS = 2000;

const isTyping = ({ isChatExpanded, keyboardHeight }: BackInput) =>
  Boolean(isChatExpanded) || (keyboardHeight ?? 0) > 0;

const isAtTabRoot = ({ currentTab, route }: BackInput) =>
  Boolean(currentTab) && (!route || route === '/(tabs)' || route === `/(tabs)/${currentTab}`);

/** The rules for the whole application. Not used yet: each layer handles the back button by itself. */
export function decideBack(input: BackInput): BackResult {
  const { openLayers = [], route, timeSinceLastBackMs } = input;
  const top = openLayers.at(-1);
  const isSecondPress = timeSinceLastBackMs !== undefined && timeSinceLastBackMs <= EXIT_WINDOW_MS;
  const exitOrToast: BackResult = { type: isSecondPress ? 'exit-app' : 'show-exit-toast' };

  if (isTyping(input)) return { type: 'close-layer', layerId: 'keyboard' };
  if (top)
    return top.mustNotDismiss || top.dismissible === false
      ? { type: 'consume' }
      : { type: 'close-layer', layerId: top.id };
  if (input.isInGame) return { type: 'game-leave-dialog' };
  if (input.isInRoom || route === '/room' || route?.startsWith('/room/')) return { type: 'room-dialog' };
  if (input.isOnboarding) return input.isFirstStepOnboarding ? exitOrToast : { type: 'pop' };
  if (input.canGoBack && !isAtTabRoot(input)) return { type: 'pop' };
  if (input.currentTab && input.currentTab !== 'index') return { type: 'go-home-tab' };
  return exitOrToast;
}

export type RoomBackResult =
  { type: 'DISMISS_KEYBOARD' | 'SHOW_MINIMIZE_EXIT_DIALOG' } | { type: 'CLOSE_SHEET'; sheet: string };

export function decideRoomBackAction(input: {
  isChatExpanded: boolean;
  keyboardHeight: number;
  activeSheet?: string | null;
}): RoomBackResult {
  if (isTyping(input)) return { type: 'DISMISS_KEYBOARD' };
  if (input.activeSheet) return { type: 'CLOSE_SHEET', sheet: input.activeSheet };
  return { type: 'SHOW_MINIMIZE_EXIT_DIALOG' };
}
