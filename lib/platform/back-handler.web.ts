// In the browser Escape is the back button.
const listeners: (() => boolean)[] = [];

function onKeyUp(event: KeyboardEvent): void {
  if (event.key !== 'Escape') return;
  // The modals of react-native-web listen on the document. Without this, the key press that closes the
  // topmost window would also close the one below it.
  if ([...listeners].reverse().some((listener) => listener())) event.stopPropagation();
}

export function onHardwareBack(listener: () => boolean): () => void {
  if (listeners.length === 0) window.addEventListener('keyup', onKeyUp, { capture: true });
  listeners.push(listener);
  return () => {
    const index = listeners.indexOf(listener);
    if (index < 0) return;
    listeners.splice(index, 1);
    if (listeners.length === 0) window.removeEventListener('keyup', onKeyUp, { capture: true });
  };
}

/** For presses that nobody has handled, not even the modals of react-native-web, which listen on the document. */
export function onUnhandledBack(listener: () => void): () => void {
  const goBack = ({ key }: KeyboardEvent) => key === 'Escape' && listener();
  window.addEventListener('keyup', goBack);
  return () => window.removeEventListener('keyup', goBack);
}

/** A page's position in the browser's history. It is stored there, so that it survives a reload. */
interface Place {
  at: number;
  /** A copy of the first page: without a page below it, Back would leave the site before we could react. */
  isSpare?: boolean;
}

const { history } = window;
const go = history.go.bind(history);
const push = history.pushState.bind(history);
const replace = history.replaceState.bind(history);
const placeOf = (state: { place?: Place } | null): Place => state?.place ?? { at: 0 };

let here = placeOf(history.state);
/** The position to which the router is going. The event for it comes later, and must not count as a press of Back. */
let ownTarget: number | undefined;
/** The user has pressed Back while something covers the page, and the browser is going forward again. */
let isReturning = false;
let returnTimer: ReturnType<typeof setTimeout> | undefined;

function enter(place: Place, state: object | null, url?: string | URL | null): void {
  here = place;
  ownTarget = undefined;
  isReturning = false;
  push({ ...state, place }, '', url);
}

history.go = (steps = 0) => {
  ownTarget = here.at + steps;
  go(steps);
};
history.pushState = (state, _title, url) => enter({ at: placeOf(history.state).at + 1 }, state, url);
history.replaceState = (state, title, url) => replace({ ...state, place: here }, title, url);

const pageBackListeners: (() => void)[] = [];

// Listeners are called in the order in which they were added, so load this module before the router.
window.addEventListener('popstate', (event) => {
  const place = placeOf(event.state);
  const steps = place.at - here.at;
  const isOwn = place.at === ownTarget;
  ownTarget = undefined;
  if (isReturning) {
    event.stopImmediatePropagation();
    clearTimeout(returnTimer);
    // The user has pressed Back again meanwhile. Let the events that are still coming arrive first.
    if (steps !== 0) returnTimer = setTimeout(() => isReturning && go(-steps), 50);
    else {
      isReturning = false;
      // Called last: the listener may navigate, and has to start from the right page.
      pageBackListeners.at(-1)?.();
    }
  } else if (steps < 0 && !isOwn && pageBackListeners.length > 0) {
    event.stopImmediatePropagation();
    isReturning = true;
    go(-steps);
  } else {
    const isLeaving = steps === -1 && here.isSpare;
    here = place;
    if (!isLeaving) return;
    // Below the copy is the same page, so a single press of Back has to leave both.
    event.stopImmediatePropagation();
    go(-1);
  }
});

/**
 * Handles the browser's Back instead of the router while something covers the page. The event comes only
 * after the browser has gone back, so this goes forward again and then calls the newest listener.
 */
export function onPageBack(listener: () => void): () => void {
  if (here.at === 0) enter({ at: 1, isSpare: true }, history.state);
  pageBackListeners.push(listener);
  return () => void pageBackListeners.splice(pageBackListeners.indexOf(listener), 1);
}

/** Browsers show modals above all screens. */
export const areModalsCovered = false;
