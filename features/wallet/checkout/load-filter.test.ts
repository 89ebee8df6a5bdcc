/*
 * Checks with tables of examples how a link in the payment page is judged and how the page's
 * messages are read.
 */
import { judgeAddress, readPageMessage } from './load-filter';

test.each<[string, ReturnType<typeof judgeAddress>]>([
  ['https://pay.example/card', 'load'],
  ['ABOUT:blank', 'load'],
  ['tavrio://payment-status?order_id=1', 'verify'],
  ['upi://pay?pa=a@b', ['upi://pay?pa=a@b']],
  ['mailto:help@example.com', ['mailto:help@example.com']],
  [
    'intent://pay?pa=a@b#Intent;scheme=tez;end',
    ['tez://pay?pa=a@b', 'intent://pay?pa=a@b#Intent;scheme=tez;end'],
  ],
  ['intent://pay?pa=a@b', ['upi://pay?pa=a@b', 'intent://pay?pa=a@b']],
  ['INTENT://pay', ['INTENT://pay']],
])('judges the link %s as %j', (address, verdict) => {
  expect(judgeAddress(address)).toEqual(verdict);
});

test.each([
  ['{"type":"PAYMENT_DONE"}', { type: 'PAYMENT_DONE' }],
  ['{"type":"CF_ERROR","error":"Declined"}', { type: 'CF_ERROR', message: 'Declined' }],
  ['{"type":"CF_ERROR","error":{"message":"Busy"}}', { type: 'CF_ERROR', message: 'Busy' }],
  ['{"type":"CF_ERROR","error":{}}', { type: 'CF_ERROR', message: 'Payment process encountered an error.' }],
  ['{"type":"RESIZE"}', null],
  ['null', null],
  ['hello', null],
])('reads the message %s', (text, message) => {
  expect(readPageMessage(text)).toEqual(message);
});
