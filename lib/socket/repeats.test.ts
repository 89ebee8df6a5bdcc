/*
 * Checks that the repeat filter remembers events per user: the same event passes again once
 * `session.userId` returns another id.
 */
import { session } from '@/lib/session';
import { createRepeatFilter } from './repeats';

test('the next user of the phone gets events that the last one has had', () => {
  const userId = jest.spyOn(session, 'userId').mockReturnValue('asha');
  const isRepeated = createRepeatFilter();
  const event = { type: 'GROUP_MESSAGE', id: 'event-1', ts: 1 };
  expect([isRepeated(event), isRepeated(event)]).toEqual([false, true]);
  userId.mockReturnValue('ravi');
  expect(isRepeated(event)).toBe(false);
});
