import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet, Text } from 'react-native';
import { backLayerRegistry } from '../back-layers';
import { SheetInsetProvider, setRootBottomInset } from '../safe-insets';
import { CenterModal } from './center-modal';
import { splitPadding } from './premium-card';
import { RoomSheet } from './room-sheet';
import { SheetOverlay } from './sheet-overlay';

const onClose = jest.fn();

beforeEach(() => onClose.mockClear());
afterEach(() => {
  jest.restoreAllMocks();
  backLayerRegistry.clear();
  setRootBottomInset(0);
});

test.each([
  [{}, 2],
  [{ dismissOnBackdropPress: false }, 0],
  [{ dismissOnBackdropPress: false, dismissible: true }, 2],
  [{ ignoresBackdropTaps: true }, 1],
  [{ dismissible: true, mustNotDismissType: 'forced_update' }, 0],
])('a dialog with %j can be closed in %d of two ways: backdrop and back button', async (props, closed) => {
  await render(<CenterModal visible onClose={onClose} {...props} />);
  // Just after it has appeared, the backdrop ignores presses.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000);
  const backdrop = screen.queryByLabelText('Close dialog');
  if (backdrop) await fireEvent.press(backdrop);
  expect(backLayerRegistry.handleBack()).toBe(true);
  expect(onClose).toHaveBeenCalledTimes(closed);
});

test('a back press answers the question over a sheet, and only the next one closes the sheet', async () => {
  const cancel = jest.fn();
  const sheet = (hasQuestion: boolean) => (
    <RoomSheet visible onClose={onClose} testID="sheet">
      {hasQuestion && (
        <SheetOverlay icon="💔" title="Unfollow" buttons={[{ text: 'Cancel', onPress: cancel }]} />
      )}
    </RoomSheet>
  );
  await render(sheet(true));
  // A browser tells the application, a phone the window.
  const pressBack = [
    () => backLayerRegistry.handleBack(),
    () => fireEvent(screen.getByTestId('sheet'), 'requestClose'),
  ];
  for (const press of pressBack) await press();
  expect([cancel, onClose].map((handler) => handler.mock.calls.length)).toEqual([2, 0]);
  await screen.rerender(sheet(false));
  for (const press of pressBack) await press();
  expect([cancel, onClose].map((handler) => handler.mock.calls.length)).toEqual([2, 2]);
});

test('closes a sheet with its close button, even if nothing else can close it', async () => {
  await render(<RoomSheet visible onClose={onClose} dismissOnBackdropPress={false} />);
  expect(backLayerRegistry.handleBack()).toBe(true);
  expect(screen.queryByLabelText('Close modal')).toBeNull();
  expect(onClose).not.toHaveBeenCalled();
  await fireEvent.press(screen.getByLabelText('Close'));
  expect(onClose).toHaveBeenCalledTimes(1);
});

test("leaves room for the phone's navigation bar only once, in the outermost component", async () => {
  setRootBottomInset(34);
  const sheet = (
    <RoomSheet visible onClose={onClose} testID="sheet">
      <Text>Audience</Text>
    </RoomSheet>
  );
  const space = () => StyleSheet.flatten(screen.getByTestId('sheet').props.style).paddingBottom;
  await render(sheet);
  expect(space()).toBe(42);
  await screen.rerender(<SheetInsetProvider value={{ appliedBottomInset: 34 }}>{sheet}</SheetInsetProvider>);
  expect(space()).toBe(8);
});

test('applies padding and the layout of children inside a card, and everything else to its frame', () => {
  expect(splitPadding([{ padding: 16, margin: 8, alignItems: 'center' }, null, [{ gap: 9 }, false]])).toEqual(
    {
      outerStyle: { margin: 8 },
      innerPadding: { padding: 16, alignItems: 'center', gap: 9 },
    },
  );
});
