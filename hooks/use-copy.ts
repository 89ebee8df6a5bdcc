import { setStringAsync } from 'expo-clipboard';
import { useEffect, useState } from 'react';

const SHOWN_MS = 2_000;

/** Copies a text. `isCopied` is true for two seconds afterwards. */
export function useCopy() {
  const [copies, setCopies] = useState(0);
  useEffect(() => {
    if (copies === 0) return;
    const timer = setTimeout(() => setCopies(0), SHOWN_MS);
    return () => clearTimeout(timer);
  }, [copies]);

  const copy = async (text: string): Promise<boolean> => {
    // A browser may refuse the clipboard.
    const isDone = await setStringAsync(text).catch(() => false);
    if (isDone) setCopies((count) => count + 1);
    return isDone;
  };
  return { isCopied: copies > 0, copy };
}
