/** What a page remembers while it reloads. Phones have no reload, so nothing is kept. */
export const pageMark = {
  take: (): string | null => null,
  set: (_mark: string | null): void => {},
};
