interface Limits {
  count: number;
  /** What all entries may take together, in the unit of `sizeOf`. */
  size: number;
}

/** Caches what `make` gave last, for views that appear again. Whatever is still in use stays in memory without it. */
export function keepLast<T>(
  make: (src: string) => Promise<T>,
  sizeOf: (made: T) => number,
  most: Limits,
): (src: string) => Promise<T> {
  /** The last ones used are at the end. The size is 0 until it is known. */
  const kept = new Map<string, { made: Promise<T>; size: number }>();

  const forgetOldest = () => {
    let size = 0;
    for (const one of kept.values()) size += one.size;
    for (const [src, one] of kept) {
      if (kept.size <= most.count && size <= most.size) return;
      kept.delete(src);
      size -= one.size;
    }
  };

  return (src) => {
    const one = kept.get(src) ?? { made: make(src), size: 0 };
    const isNew = !kept.delete(src);
    kept.set(src, one);
    if (isNew)
      one.made.then(
        (made) => {
          one.size = sizeOf(made);
          // It must not push out all others.
          if (one.size > most.size) kept.delete(src);
          forgetOldest();
        },
        // The next view tries again.
        () => kept.delete(src),
      );
    return one.made;
  };
}
