/** No page can keep its browser from taking pictures of it. */
export const blockScreenCapture =
  (_key: string): (() => void) =>
  () => {};
