const ID = '[A-Za-z0-9_-]{11}';
const BARE = new RegExp(`^${ID}$`);
const LINK = new RegExp(
  `(?:youtu\\.be/|youtube\\.com/(?:embed/|v/|watch\\?v=|watch\\?.*&v=|shorts/|live/))(${ID})`,
);

/** The id in a pasted video link. A plain id works as well. */
export function directVideoId(query: string): string | null {
  const text = query.trim();
  return BARE.test(text) ? text : (LINK.exec(text)?.[1] ?? null);
}
