/** The end of an id: what people read and tell each other where somebody, or a room, has no number. */
export const shortId = (id: string | null | undefined): string =>
  String(id ?? '')
    .slice(-6)
    .toUpperCase();
