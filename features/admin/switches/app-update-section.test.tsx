/*
 * Checks the merging of typed fields directly, and the rest through the rendered section against a
 * fake backend. The recorded POST calls show whether a policy was saved, and the dialog store
 * shows what the administrator was asked. The section runs on the app's own query client, which is
 * why the cache has to be emptied between tests.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { AppUpdateSection, policyWith } from './app-update-section';

const PATH = '/system-config/app-version';
/**
 * The minimums typed further down are chosen around these builds: 210 is below the minimum, 225
 * lies between the two, and 2300 is above the latest.
 */
const current = { latestBuild: 230, minSupportedBuild: 220, message: 'Faster rooms' };
const typed = (latest: string, min: string, message = '') => ({ latest, min, message });

// Queries that a closed section leaves in the cache would affect the next test.
afterEach(() => queryClient.clear());

const show = () =>
  render(
    <QueryClientProvider client={queryClient}>
      <AppUpdateSection />
    </QueryClientProvider>,
  );
/**
 * The async `act` lets promises and state updates started by the press run before the test goes
 * on.
 */
const save = () => act(async () => void fireEvent.press(screen.getByText('Save update policy')));

// The second row shows that 0 is ignored as the latest build but is a real value as the minimum.
// The third shows that the message is trimmed.
test.each([
  [typed('', ''), [230, 220, 'Faster rooms']],
  [typed('0', '0'), [230, 0, 'Faster rooms']],
  [typed('240', '', ' New '), [240, 220, 'New']],
])('merges %j into the current policy', (fields, [latestBuild, minSupportedBuild, message]) => {
  expect(policyWith(current, fields)).toMatchObject({ latestBuild, minSupportedBuild, message });
});

// A message is typed so that there is something to save. Only the failed load stands in the way.
test('does not overwrite a policy that could not be loaded', async () => {
  const backend = fakeBackend({ [`GET ${PATH}`]: () => ({ status: 403, body: { message: 'Not now' } }) });
  await show();
  await waitFor(() => expect(screen.getByText('Could not load: Not now')).toBeVisible());
  await fireEvent.changeText(screen.getByLabelText('Message shown to users'), 'Hello');
  await save();
  expect(backend.callsOf(`POST ${PATH}`)).toEqual([]);
});

test('asks before an update becomes mandatory, and refuses invalid builds', async () => {
  const backend = fakeBackend({
    [`GET ${PATH}`]: () => ({ body: current }),
    [`POST ${PATH}`]: () => ({ status: 204 }),
  });
  await show();
  // The policy must be there before anything is typed, because the button is disabled until then.
  await waitFor(() => expect(screen.getByText(/^Now: latest build 230/)).toBeVisible());
  const typeMinimum = (text: string) =>
    fireEvent.changeText(screen.getByLabelText(/^Minimum required build/), text);
  const dialog = () => useDialogStore.getState().currentDialog;
  // 2300 is above the latest build 230 and is refused. 225 would raise the minimum from 220, so it
  // asks; nobody confirms, so nothing is sent.
  for (const [text, title] of [
    ['2300', 'Error'],
    ['225', 'Make this update mandatory?'],
  ] as const) {
    await typeMinimum(text);
    await save();
    expect(dialog()?.title).toBe(title);
  }
  // Without this, the question about 225 would still be open and the checks for null below would
  // fail.
  useDialogStore.getState().dismissDialog();
  // The first one ends with the letter O instead of a zero. The second one is a version.
  for (const text of ['22O', '2.3']) {
    await typeMinimum(text);
    await save();
    expect(dialog()).toBeNull();
  }
  expect(backend.callsOf(`POST ${PATH}`)).toEqual([]);
  // Lowering the minimum from 220 to 210 shuts nobody out, so it is saved without a question.
  await typeMinimum('210');
  await save();
  expect(backend.callsOf(`POST ${PATH}`)).toHaveLength(1);
});
