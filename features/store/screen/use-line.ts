import { useEffect, useState } from 'react';

export interface Line {
  type: 'success' | 'error';
  text: string;
  /** So long it stands. */
  ms: number;
  /** What was just bought. */
  itemId?: string;
}

/** One line about how it went, which goes by itself. */
export function useLine() {
  const [line, setLine] = useState<Line | null>(null);
  useEffect(() => {
    if (!line) return;
    const timer = setTimeout(() => setLine(null), line.ms);
    return () => clearTimeout(timer);
  }, [line]);
  return [line, setLine] as const;
}
