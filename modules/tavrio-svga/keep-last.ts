const MOVIES_KEPT = 12;

/** Caches the last movies, because the same avatar frame is shown on every seat and in every list. */
export function keepLast<T>(make: (src: string) => Promise<T>): (src: string) => Promise<T> {
  const movies = new Map<string, Promise<T>>();
  return (src) => {
    const movie = movies.get(src) ?? make(src);
    movies.delete(src);
    movies.set(src, movie);
    movie.catch(() => movies.delete(src));
    const [oldest] = movies.keys();
    if (movies.size > MOVIES_KEPT && oldest !== undefined) movies.delete(oldest);
    return movie;
  };
}
