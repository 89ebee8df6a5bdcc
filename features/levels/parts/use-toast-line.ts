import { useCallback, useEffect, useState } from 'react';

const SHOWN_MS = 3_500;

/** A message that disappears by itself. A new one replaces it, and is shown for the full time. */
export function useToastLine() {
  const [toast, setToast] = useState<{ text: string } | null>(null);
  useEffect(() => {
    if (!toast) return;
    const timer = setTimeout(() => setToast(null), SHOWN_MS);
    return () => clearTimeout(timer);
  }, [toast]);
  return [toast?.text ?? null, useCallback((text: string) => setToast({ text }), [])] as const;
}
