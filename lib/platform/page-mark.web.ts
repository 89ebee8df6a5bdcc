const KEY = 'tavrio.speaking';

/** Lives as long as the tab, and in no other. */
export const pageMark = {
  take(): string | null {
    const mark = sessionStorage.getItem(KEY);
    sessionStorage.removeItem(KEY);
    // It begins with the room: whoever loads another address does not come back there.
    return mark && location.pathname.includes(mark.split(' ')[0]!) ? mark : null;
  },
  set(mark: string | null): void {
    try {
      if (mark === null) sessionStorage.removeItem(KEY);
      else sessionStorage.setItem(KEY, mark);
    } catch {
      // A full browser forgets with the page that somebody spoke here.
    }
  },
};
