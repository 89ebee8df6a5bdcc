/*
 * Runs askToJoinAgency against a fake backend and judges it by the dialog left in the shared
 * dialog store.
 */
import { waitFor } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { fakeBackend } from '@/scripts/jest/backend';
import { askToJoinAgency } from './ask-to-join';

test("reports a sent application even if the agency's card cannot be loaded afterwards", async () => {
  // The first card request must succeed for the question to appear; the one after joining gets
  // 403.
  const backend = fakeBackend({
    'GET /agencies/a1': () => ({ status: backend.calls.length > 1 ? 403 : 200, body: { isMember: false } }),
    'POST /agencies/a1/join': () => ({ body: {} }),
  });
  const isHere = () => true;
  await askToJoinAgency('a1', 'Talkies', isHere, () => {});
  // Button 0 is "Not now", button 1 is "Join".
  const joinButton = useDialogStore.getState().currentDialog?.buttons[1];
  joinButton?.onPress?.();
  // The button doesn't return the join's promise, so the test has to wait for the title.
  await waitFor(() => expect(useDialogStore.getState().currentDialog?.title).toMatch(/^Application Sent/));
});

test.each([
  ['is still offered after a server error', 503, true, 'Join Talkies?'],
  ['shows an error if the agency was deleted', 404, true, 'Could not join'],
  ['shows nothing if its screen was closed meanwhile', 200, false, undefined],
])('an invitation %s', async (_, status, isHere, title) => {
  // The store outlives each test, and a leftover dialog would break the row expecting undefined.
  useDialogStore.getState().dismissDialog();
  fakeBackend({ 'GET /agencies/a1': () => ({ status, body: { isMember: false } }) });
  await askToJoinAgency(
    'a1',
    'Talkies',
    () => isHere,
    () => {},
  );
  expect(useDialogStore.getState().currentDialog?.title).toBe(title);
});
