/**
 * The room that is open, and whether the user is heard there. A browser keeps this text when the page reloads.
 * Phones can't reload a page, so they keep nothing.
 */
export const pageMark = {
  read: (): string | null => null,
  set: (_mark: string | null): void => {},
};
