/** Pages can't prevent screenshots. */
export function blockScreenCapture(_key: string, onBlocked?: () => void): () => void {
  onBlocked?.();
  return () => {};
}
