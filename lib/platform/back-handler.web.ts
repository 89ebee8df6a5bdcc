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

const pageBack: (() => void)[] = [];
let isReturning = false;

// Windows ask their listeners in the order in which they came: the entry of the application loads this before the router.
window.addEventListener('popstate', (event) => {
  const take = pageBack.at(-1);
  if (!isReturning && !take) return;
  event.stopImmediatePropagation();
  isReturning = !isReturning;
  if (!isReturning) return;
  window.history.forward();
  take?.();
});

/**
 * Takes the browser's own Back from the router, for forms that nothing but their owner may leave. The page has gone back
 * already when the browser tells, so it is sent forth again. Not for where the application itself goes back meanwhile.
 */
export function onPageBack(listener: () => void): () => void {
  pageBack.push(listener);
  return () => void pageBack.splice(pageBack.indexOf(listener), 1);
}
