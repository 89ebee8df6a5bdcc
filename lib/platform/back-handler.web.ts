// In the browser Escape is the back button.
const listeners: (() => boolean)[] = [];

function onKeyUp(event: KeyboardEvent): void {
  if (event.key !== 'Escape') return;
  // A modal window of the toolkit listens on the document. Left to go on, the key press that closed
  // the topmost window would also close the one below it, which is the topmost by then.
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

/** For a press that nobody takes, the toolkit's own windows included: they listen below the window. */
export function onUnhandledBack(listener: () => void): () => void {
  const goBack = ({ key }: KeyboardEvent) => key === 'Escape' && listener();
  window.addEventListener('keyup', goBack);
  return () => window.removeEventListener('keyup', goBack);
}

/** A page's place in the browser's history. It is kept there, so that it outlives a reload. */
interface Place {
  at: number;
  /** The first page once more: where nothing lies beneath, Back would leave before it could be asked. */
  isSpare?: boolean;
}

const { history } = window;
const go = history.go.bind(history);
const push = history.pushState.bind(history);
const replace = history.replaceState.bind(history);
const placeOf = (state: { place?: Place } | null): Place => state?.place ?? { at: 0 };

let here = placeOf(history.state);
/** Where the application itself is going to: the router steps back too, and tells the browser afterwards. */
let aim: number | undefined;
let isReturning = false;
let astray: ReturnType<typeof setTimeout> | undefined;

function enter(place: Place, state: object | null, url?: string | URL | null): void {
  here = place;
  aim = undefined;
  isReturning = false;
  push({ ...state, place }, '', url);
}

history.go = (steps = 0) => {
  aim = here.at + steps;
  go(steps);
};
history.pushState = (state, _title, url) => enter({ at: placeOf(history.state).at + 1 }, state, url);
history.replaceState = (state, title, url) => replace({ ...state, place: here }, title, url);

const pageBack: (() => void)[] = [];

// Windows ask their listeners in the order in which they came: the entry of the application loads this before the router.
window.addEventListener('popstate', (event) => {
  const place = placeOf(event.state);
  const steps = place.at - here.at;
  const isOwn = place.at === aim;
  aim = undefined;
  if (isReturning) {
    event.stopImmediatePropagation();
    clearTimeout(astray);
    // A second press came in between. What is still on its way arrives first.
    if (steps !== 0) astray = setTimeout(() => isReturning && go(-steps), 50);
    else {
      isReturning = false;
      // Only now: whoever is asked may go elsewhere, and must set out from the right page.
      pageBack.at(-1)?.();
    }
  } else if (steps < 0 && !isOwn && pageBack.length > 0) {
    event.stopImmediatePropagation();
    isReturning = true;
    go(-steps);
  } else {
    const isLeaving = steps === -1 && here.isSpare;
    here = place;
    if (!isLeaving) return;
    event.stopImmediatePropagation();
    go(-1);
  }
});

/**
 * Takes the browser's own Back from the router while something lies over the page. The browser tells when it has gone
 * back already, so it is sent forth again, and the newest listener is called.
 */
export function onPageBack(listener: () => void): () => void {
  if (here.at === 0) enter({ at: 1, isSpare: true }, history.state);
  pageBack.push(listener);
  return () => void pageBack.splice(pageBack.indexOf(listener), 1);
}
