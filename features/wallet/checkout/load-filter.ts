// Where the addresses lead that a payment page wants to open.

const UPI_APPS = [
  'upi://',
  'tez://',
  'phonepe://',
  'paytmmp://',
  'gpay://',
  'credpay://',
  'bhim://',
  'intent://',
];
const WEB = /^(?:https?:\/\/|about:)/i;
const RETURNS = ['tavrio://payment-status', '/payments/cashfree/return'];

/** "load" in the page; "verify" when the page is through; else the addresses to try on the phone, in order. */
export function judgeAddress(address: string): 'load' | 'verify' | string[] {
  if (address.startsWith('tavrio://')) return 'verify';
  const lower = address.toLowerCase();
  const isUpi = UPI_APPS.some((prefix) => lower.startsWith(prefix));
  if (WEB.test(address) && !isUpi) return 'load';
  if (!address.startsWith('intent://')) return [address];
  const scheme = /scheme=([\w-]+)/.exec(address)?.[1] ?? 'upi';
  const plain = address.replace('intent://', `${scheme}://`).replace(/#Intent.*$/s, '');
  return [plain, address];
}

/** Whether a page that was reached says that the payment has ended. */
export const isReturn = (address: string): boolean => RETURNS.some((end) => address.includes(end));

type PageMessage =
  { type: 'PAYMENT_DONE' } | { type: 'OPEN_BROWSER' } | { type: 'CF_ERROR'; message: string };

const GATEWAY_ERROR = 'Payment process encountered an error.';

/** What a payment page has posted; null for what means nothing to us. */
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
