/*
 * Checks which level the rocket counts as being fuelled for and how the name of a campaign is
 * shortened for display.
 */
import { fuelledLevel, shortEventName } from './rocket-faces';

test('shows the level that is being fuelled, at most the fifth', () =>
  expect([0, 2, 4, 5, 9].map(fuelledLevel)).toEqual([1, 3, 5, 5, 5]));

// "Mango Days" has exactly ten characters and stays whole; "Monsoon Party" has 13, so nine of them
// and the ellipsis make ten.
test.each([
  [{ slug: 'share-win', title: 'Share and win big' }, 'Share&Win'],
  [{ slug: 'family-glory-week-3', title: '' }, 'Clan Glory'],
  [{ slug: 'mango', title: 'Mango Days' }, 'Mango Days'],
  [{ slug: 'monsoon', title: 'Monsoon Party' }, 'Monsoon P…'],
  [{}, 'Event'],
])('%o is called "%s"', (event, name) => expect(shortEventName(event)).toBe(name));
