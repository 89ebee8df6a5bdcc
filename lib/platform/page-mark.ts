/** What a page remembers while it is loaded again. A phone's application that was closed begins anew. */
export const pageMark = {
  take: (): string | null => null,
  set: (_mark: string | null): void => {},
};
