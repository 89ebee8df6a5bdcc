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
