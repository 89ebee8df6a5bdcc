/** A browser opens an empty page for it and calls that a success. */
export const openWhatsApp = (_address: string): Promise<void> =>
  Promise.reject(new Error('Not in a browser.'));
