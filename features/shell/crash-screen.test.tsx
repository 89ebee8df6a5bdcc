/*
 * Drives the crash screen inside its boundary with a child that throws for as long as `isBroken`
 * is set, and so simulates reloads that fail.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { CrashReportBoundary } from './crash-report-boundary';
import { ErrorBoundary } from './crash-screen';

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);

let isBroken = true;

function Application() {
  if (isBroken) throw new Error('No such seat');
  return null;
}

const Root = () => (
  <CrashReportBoundary fallback={(error, reset) => <ErrorBoundary error={error} retry={reset} />}>
    <Application />
  </CrashReportBoundary>
);

test('offers a fresh start after three failed reloads', async () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  await render(<Root />);
  // Each press raises the count by one and the child throws again, so the fourth crash screen
  // starts with a count of 3 and offers the other button.
  for (let i = 0; i < 3; i += 1) await fireEvent.press(screen.getByText('Reload Application'));
  // Must come before the press, which renders the child again.
  isBroken = false;
  await fireEvent.press(screen.getByText('Fresh Reload (Preserve Session)'));
  expect(screen.queryByText('Repeated Crashes Detected')).toBeNull();
});
