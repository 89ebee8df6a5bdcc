/** The end of an id, shown for users and rooms that have no number. */
export const shortId = (id: string | null | undefined): string =>
  String(id ?? '')
    .slice(-6)
    .toUpperCase();
