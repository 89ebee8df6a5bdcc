/** In browsers, a note that survives a reload of the page. Phones can't reload, so nothing is kept. */
export const pageMark = {
  take: (): string | null => null,
  set: (_mark: string | null): void => {},
};
