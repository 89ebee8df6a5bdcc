/** A browser would open an empty page and report success. */
export const openWhatsApp = (_address: string): Promise<void> =>
  Promise.reject(new Error('Not in a browser.'));
