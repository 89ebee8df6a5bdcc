import { minIdLengthOf, voucherLabel } from './vouchers';

test.each([
  ['custom_id_x', '4:30d', 'Custom ID (30 Days)', '4 Digits · 30 Days Trial', 4],
  ['custom_id_x', '4-6:15d', 'Custom ID (15 Days)', '4-6 Digits · 15 Days Trial', 4],
  ['custom_id_x', undefined, 'Custom ID (7 Days)', '3–6 Digits · 7 Days Trial', 3],
  ['custom_id_lease', undefined, 'Custom ID (Lease)', 'Leased Vanity ID (3–6 Digits)', 3],
  ['frame_trial', 'Lion Crest', 'FRAME TRIAL CARD', 'Lion Crest', 3],
  ['industrial_gift', undefined, 'INDUSTRIAL GIFT', 'Exclusive Privilege', 3],
])('describes the voucher %s with the parameter %s', (kind, param, title, detail, shortest) => {
  const voucher = { id: 'v', kind, param };
  expect(voucherLabel(voucher)).toMatchObject({ title, detail });
  expect(minIdLengthOf(voucher)).toBe(shortest);
});
