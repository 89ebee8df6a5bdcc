// Decides how to open the links of a payment page.

const WEB = /^(?:https?:\/\/|about:)/i;
const RETURNS = ['tavrio://payment-status', '/payments/cashfree/return'];

/** "load" it in the page, "verify" the payment, or a list of addresses to try on the phone. */
export function judgeAddress(address: string): 'load' | 'verify' | string[] {
  if (address.startsWith('tavrio://')) return 'verify';
  if (WEB.test(address)) return 'load';
  if (!address.startsWith('intent://')) return [address];
  // An Android intent names the payment application in `scheme`. Try a link to that application first.
  const scheme = /scheme=([\w-]+)/.exec(address)?.[1] ?? 'upi';
  const plain = address.replace('intent://', `${scheme}://`).replace(/#Intent.*$/s, '');
  return [plain, address];
}

/** Whether this address means that the payment has ended. */
export const isReturn = (address: string): boolean => RETURNS.some((end) => address.includes(end));

type PageMessage =
  { type: 'PAYMENT_DONE' } | { type: 'OPEN_BROWSER' } | { type: 'CF_ERROR'; message: string };

const GATEWAY_ERROR = 'Payment process encountered an error.';

/** Parses a message of the payment page. Null if it is not relevant. */
export function readPageMessage(text: string): PageMessage | null {
  let message: { type?: string; error?: unknown } | null;
  try {
    message = JSON.parse(text);
  } catch {
    return null;
  }
  const type = message?.type;
  if (type === 'PAYMENT_DONE' || type === 'OPEN_BROWSER') return { type };
  if (type !== 'CF_ERROR') return null;
  const { error } = message ?? {};
  const words = typeof error === 'string' ? error : (error as { message?: string } | undefined)?.message;
  return { type, message: words || GATEWAY_ERROR };
}
