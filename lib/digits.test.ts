import { digitsOnly, idOrName } from './digits';

test.each([
  ['12-34-56 7', '123456'],
  ['०१२३९', '01239'],
  ['٠١٢٣٩', '01239'],
  ['۰۱۲۳۹', '01239'],
  ['০১২৩৯', '01239'],
  ['௦௧௨௩௯', '01239'],
  ['PIN: １２', '12'],
])('the digits of %s are %s', (typed, kept) => expect(digitsOnly(typed)).toBe(kept));

test.each([
  ['१०४९०८३२', '10490832'],
  ['𝟏𝟎𝟒𝟗𝟎𝟖𝟑𝟐', '10490832'],
  ['+৮৮০ ১৭১২', '+880 1712'],
  ['রাহুল ১২', 'রাহুল ১২'],
  ['ravi_12', 'ravi_12'],
])('%s is looked up as %s', (typed, sent) => expect(idOrName(typed)).toBe(sent));
