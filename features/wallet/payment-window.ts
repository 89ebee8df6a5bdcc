/** `isAwaited`: the coin shop is open, and checks the payment itself as soon as the browser window has closed. */
export const paymentWindow = { isAwaited: false };
