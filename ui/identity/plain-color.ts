/** Lets only plain colours into a style, because other users choose the colours of their names and titles. */
export const plainColor = (value?: string | null): string | undefined =>
  value && /^(?:#[\da-f]{3,8}|[a-z]+|(?:rgb|hsl)a?\([\d\s.,%]+\))$/i.test(value) ? value : undefined;

/** The style for a name in its owner's colour. */
export function nameInColor(value?: string | null): { color: string } | undefined {
  const color = plainColor(value);
  return color ? { color } : undefined;
}
