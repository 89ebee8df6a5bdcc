/** Pages can't prevent screenshots. */
export const blockScreenCapture =
  (_key: string): (() => void) =>
  () => {};
