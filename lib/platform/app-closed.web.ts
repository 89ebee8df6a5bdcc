/** Browsers end the whole page. */
export const onAppClosed = (_listener: () => void): void => {};
