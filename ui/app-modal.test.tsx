import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { NavigationContext } from 'expo-router/react-navigation';
import type { ContextType } from 'react';
import { BackHandler, Text } from 'react-native';
import { AppModal } from './app-modal';
import { backLayerRegistry } from './back-layers';
import { OverEverything } from './modal-window';

// Presses the phone's back button. Returns true if a modal has handled it.
const pressBack = () => backLayerRegistry.handleBack();

const passTime = (ms: number) => {
  for (const clock of [Date, performance]) jest.spyOn(clock, 'now').mockReturnValue(clock.now() + ms);
};

const NEWS = 'New message';
const Notice = () => <Text>{NEWS}</Text>;

afterEach(() => {
  backLayerRegistry.clear();
  jest.restoreAllMocks();
});

test('ignores the second tap of the double tap that opened the modal', async () => {
  const close = jest.fn();
  await render(<AppModal visible onClose={close} />);
  await fireEvent.press(screen.getByLabelText('Close modal'));
  expect(close).not.toHaveBeenCalled();
  passTime(400);
  await fireEvent.press(screen.getByLabelText('Close modal'));
  expect(close).toHaveBeenCalledTimes(1);
});

test('lets that tap reach nothing inside, such as the button that confirms a payment', async () => {
  await render(
    <AppModal visible>
      <Text>Pay</Text>
    </AppModal>,
  );
  let body = screen.getByText('Pay');
  while (!body.props.onStartShouldSetResponderCapture && body.parent) body = body.parent;
  expect(body.props.onStartShouldSetResponderCapture()).toBe(true);
  passTime(400);
  expect(body.props.onStartShouldSetResponderCapture()).toBe(false);
});

test('closes only the topmost modal on a back press, which reaches the router once no modal is open', async () => {
  const closeA = jest.fn();
  const closeB = jest.fn();
  const page = (showsB: boolean) => (
    <>
      <AppModal visible onClose={closeA} />
      <AppModal visible={showsB} onClose={closeB} />
    </>
  );
  await render(page(true));
  expect(pressBack()).toBe(true);
  expect([closeA, closeB].map((close) => close.mock.calls.length)).toEqual([0, 1]);

  await screen.rerender(page(false));
  expect(pressBack()).toBe(true);
  expect([closeA, closeB].map((close) => close.mock.calls.length)).toEqual([1, 1]);

  await screen.unmount();
  expect(pressBack()).toBe(false);
});

test('closes the inner of two modals on a back press, even if both opened at once', async () => {
  const [closeOuter, closeInner] = [jest.fn(), jest.fn()];
  await render(
    <AppModal visible onClose={closeOuter}>
      <AppModal visible onClose={closeInner} />
    </AppModal>,
  );
  pressBack();
  expect([closeOuter, closeInner].map((close) => close.mock.calls.length)).toEqual([0, 1]);
});

test('opens the outer of two modals first, or it would cover the inner one on a phone', async () => {
  const opened: string[] = [];
  await render(
    <AppModal visible onShow={() => opened.push('outer')}>
      <AppModal visible onShow={() => opened.push('inner')} />
    </AppModal>,
  );
  expect(opened).toEqual(['outer', 'inner']);
});

test('while another screen covers the modal, back presses and notices belong to that screen', async () => {
  const close = jest.fn();
  const listeners = new Set<() => void>();
  let isFocused = true;
  const setFocused = (focused: boolean) =>
    act(() => {
      isFocused = focused;
      for (const listener of listeners) listener();
    });
  const navigation = {
    isFocused: () => isFocused,
    addListener: (_event: string, listener: () => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  } as unknown as ContextType<typeof NavigationContext>;
  await render(
    <>
      <OverEverything notice={Notice} />
      <NavigationContext value={navigation}>
        <AppModal visible onClose={close} testID="window" />
      </NavigationContext>
    </>,
  );
  const notices = () =>
    [screen, within(screen.getByTestId('window'))].map((at) => at.queryAllByText(NEWS).length);
  expect(notices()).toEqual([1, 1]);

  await setFocused(false);
  expect(notices()).toEqual([1, 0]);
  expect(pressBack()).toBe(false);

  await setFocused(true);
  expect(notices()).toEqual([1, 1]);
  expect(pressBack()).toBe(true);
  expect(close).toHaveBeenCalledTimes(1);
});

test('keeps the place of a modal in the stack when its close action changes', async () => {
  const [oldClose, newClose, closeTop] = [jest.fn(), jest.fn(), jest.fn()];
  const page = (close: () => void, showsTop: boolean) => (
    <>
      <AppModal visible onClose={close} />
      <AppModal visible={showsTop} onClose={closeTop} />
    </>
  );
  await render(page(oldClose, true));
  await screen.rerender(page(newClose, true));
  pressBack();
  expect(closeTop).toHaveBeenCalledTimes(1);
  await screen.rerender(page(newClose, false));
  pressBack();
  expect(newClose).toHaveBeenCalledTimes(1);
  expect(oldClose).not.toHaveBeenCalled();
});

test.each([
  [{}, true],
  [{ dismissible: false, dismissOnBackdropPress: true }, false],
  [{ dismissible: true, dismissOnBackdropPress: false }, true],
  [{ dismissOnBackdropPress: false }, false],
  [{ dismissible: true, mustNotDismissType: 'forced_update' }, false],
  [{ dismissible: true, mustNotDismissType: 'promotion' }, true],
  [{ mustNotDismissType: 'ban_notice', safeBottom: true }, false],
])('with %j, the user can close the modal: %s', async (props, canClose) => {
  const close = jest.fn();
  const below = jest.fn();
  await render(
    <>
      <AppModal visible onClose={below} />
      <AppModal visible onClose={close} accessibilityLabel="Close this" testID="window" {...props}>
        <Text>Content</Text>
      </AppModal>
    </>,
  );
  expect(pressBack()).toBe(true);
  passTime(1000);
  const backdrop = screen.queryByLabelText('Close this');
  if (backdrop) await fireEvent.press(backdrop);
  await fireEvent(screen.getByTestId('window'), 'requestClose');
  // The back button, the backdrop and the system have asked to close it.
  expect(close).toHaveBeenCalledTimes(canClose ? 3 : 0);
  expect(below).not.toHaveBeenCalled();
});

test('listens to the back button only while a modal is open', async () => {
  const remove = jest.fn();
  const listen = jest.spyOn(BackHandler, 'addEventListener').mockReturnValue({ remove });
  const page = (visible: boolean) => <AppModal visible={visible} />;
  await render(page(false));
  expect(listen).not.toHaveBeenCalled();
  await screen.rerender(page(true));
  expect(listen).toHaveBeenCalledTimes(1);
  await screen.rerender(page(false));
  expect(remove).toHaveBeenCalledTimes(1);
});

test('renders a notice in the topmost modal, even if that opened together with the one around it', async () => {
  const page = (hasModals: boolean) => (
    <>
      <OverEverything notice={Notice} />
      {hasModals && (
        <AppModal visible>
          <AppModal visible>
            <Text>Offer</Text>
          </AppModal>
          <Text>Shop</Text>
        </AppModal>
      )}
    </>
  );
  await render(page(true));
  const texts = () => screen.getAllByText(/./).map(({ props }) => props.children);
  expect(texts()).toEqual(['Offer', NEWS, 'Shop']);
  await screen.rerender(page(false));
  expect(texts()).toEqual([NEWS]);
});
