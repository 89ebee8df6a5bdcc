const KEY = 'tavrio.speaking';

/** Stored for this tab only, until it is closed. */
export const pageMark = {
  read(): string | null {
    const mark = sessionStorage.getItem(KEY);
    // The mark begins with the room's id. It only counts if the same room is loaded again.
    if (mark && location.pathname.includes(mark.split(' ')[0]!)) return mark;
    sessionStorage.removeItem(KEY);
    return null;
  },
  set(mark: string | null): void {
    try {
      if (mark === null) sessionStorage.removeItem(KEY);
      else sessionStorage.setItem(KEY, mark);
    } catch {
      // Without storage, the mark is lost when the page reloads.
    }
  },
};
