const KEY = 'tavrio.speaking';

/** Lives as long as the tab, and in no other. */
export const pageMark = {
  take(): string | null {
    const mark = sessionStorage.getItem(KEY);
    sessionStorage.removeItem(KEY);
    return mark;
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
