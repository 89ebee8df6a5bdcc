/*
 * Renders the modal against a fake backend and follows a ban from the button through the question
 * to the request and the callbacks. A second test checks that protected users get an explanation
 * in place of the form. The question is read from the dialog store, and its button is pressed by
 * calling `onPress` directly.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { fakeBackend } from '@/scripts/jest/backend';
import { ModerationActionModal } from './moderation-action-modal';

const BAN = 'POST /moderation/temp-ban';
const user = { userId: 'u-a1b2c3', displayName: 'Imran' };
const dialog = () => useDialogStore.getState().currentDialog;

it('asks first, bans only once for several presses, and reports the result', async () => {
  const backend = fakeBackend({ [BAN]: () => ({ body: {} }) });
  const [onClose, onSuccess] = [jest.fn(), jest.fn()];
  await render(<ModerationActionModal visible user={user} onClose={onClose} onSuccess={onSuccess} />);
  await fireEvent.press(screen.getByText('Apply Ban Restrictions'));
  expect(dialog()?.message).toBe(
    'Are you sure you want to ban Imran for 1 Hour?\n\nReason: Violating Community Guidelines',
  );
  // Index 0 is the cancel button, so the order of buttons in the modal matters here.
  const confirm = dialog()?.buttons[1]?.onPress;
  // Both presses fall into one `act`, before a new render could disable anything.
  await act(async () => {
    confirm?.();
    confirm?.();
  });
  await waitFor(() => expect(onClose).toHaveBeenCalledTimes(1));
  expect(dialog()?.message).toBe('User Imran has been banned for 1 Hour.');
  expect(onSuccess).toHaveBeenCalledWith('User banned (1 Hour)');
  // One entry proves a single request. "1 Hour" is 60 of 1,440 minutes, hence 1/24 day.
  expect(backend.callsOf(BAN).map(({ body }) => body)).toEqual([
    { targetUserId: 'u-a1b2c3', durationDays: 1 / 24, reason: 'Violating Community Guidelines' },
  ]);
});

it.each([
  [{ isAdmin: true }, { isAdmin: true }, /platform immunity/],
  [{ isGlobalModerator: true }, { isAdmin: false }, /cannot moderate other Officials/],
])('protects a user with %j from an official with %j', async (roles, ownRole, text) => {
  const target = { ...user, ...roles };
  await render(<ModerationActionModal visible user={target} currentUserRole={ownRole} onClose={jest.fn()} />);
  expect(screen.getByText(text)).toBeVisible();
  expect(screen.queryByText('Apply Ban Restrictions')).toBeNull();
});
