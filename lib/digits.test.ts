import { digitsOnly } from './digits';

test.each([
  ['12-34-56 7', '123456'],
  ['०१२३९', '01239'],
  ['٠١٢٣٩', '01239'],
  ['۰۱۲۳۹', '01239'],
  ['০১২৩৯', '01239'],
  ['௦௧௨௩௯', '01239'],
  ['PIN: １２', '12'],
])('the digits of %s are %s', (typed, kept) => expect(digitsOnly(typed)).toBe(kept));
