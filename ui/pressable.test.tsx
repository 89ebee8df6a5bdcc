import { fireEvent, render, screen } from '@testing-library/react-native';
import { TextInput, View } from 'react-native';
import { Pressable } from './pressable';
import { PrimaryButton } from './primitives/primary-button';

const small = { width: 34, height: 34 };

test.each([
  [
    'dims a disabled button',
    <Pressable key="a" disabled onPress={() => {}} style={small} />,
    { opacity: 0.5 },
  ],
  [
    'dims it as far as the caller says',
    <Pressable key="c" disabled disabledOpacity={0.35} onPress={() => {}} style={small} />,
    { opacity: 0.35 },
  ],
  ['leaves a row without an action as it is', <Pressable key="b" disabled style={small} />, {}],
])('%s', async (_title, button, dimming) => {
  await render(<View>{button}</View>);
  expect(screen.root?.children[0]).toHaveStyle({ ...small, ...dimming });
});

test('is no button if screen readers skip it: browsers would still focus a button', async () => {
  const press = () => {};
  await render(<Pressable accessible={false} onPress={press} />);
  expect(screen.root).not.toHaveProp('accessibilityRole', 'button');
  await screen.rerender(<Pressable onPress={press} />);
  expect(screen.root).toHaveProp('accessibilityRole', 'button');
});

test('tells Android when a disabled button works again, even if `disabled` is left out', async () => {
  const press = () => {};
  await render(<Pressable disabled onPress={press} />);
  await screen.rerender(<Pressable onPress={press} />);
  expect(screen.root?.props.accessibilityState.disabled).toBe(false);
});

test('has an empty value without a label: Android would go on reading the last label or "busy"', async () => {
  const valueText = () => screen.root?.props.accessibilityValue.text;
  await render(<Pressable accessibilityLabel="Free seat" onPress={() => {}} />);
  expect(valueText()).toBeUndefined();
  await screen.rerender(<Pressable accessibilityState={{ busy: false }} onPress={() => {}} />);
  expect(valueText()).toBe('');
});

describe('the second tap of a double tap', () => {
  const clock = jest.spyOn(performance, 'now');
  beforeEach(() => clock.mockReturnValue(0));
  afterAll(() => clock.mockRestore());
  /** Taps the only button. The phone handles the touch `late` ms later. */
  const tap = async (touchedAt: number, { late = 0, x = 50 } = {}) => {
    clock.mockReturnValue(touchedAt + late);
    const nativeEvent = { changedTouches: [{ pageX: x, pageY: 50, timestamp: touchedAt }] };
    await fireEvent.press(screen.getByRole('button'), { nativeEvent });
  };

  test('does nothing to a toggle, even if a busy phone handles it late', async () => {
    const follow = jest.fn();
    await render(<Pressable isToggle onPress={follow} />);
    await tap(1000);
    await tap(1150, { late: 350 });
    expect(follow).toHaveBeenCalledTimes(1);
    await tap(2000, { late: 500 });
    await tap(2450, { late: 500 });
    expect(follow).toHaveBeenCalledTimes(2);
  });

  test('does nothing to a button that has taken the place of the pressed one, at once or after loading', async () => {
    const pay = jest.fn();
    const showPay = () => screen.rerender(<Pressable key={performance.now()} onPress={pay} />);
    await render(<PrimaryButton label="Next" onPress={showPay} />);
    await tap(5000);
    await tap(5200);
    expect(pay).not.toHaveBeenCalled();
    await tap(5250, { x: 200 });
    await tap(5500);
    expect(pay).toHaveBeenCalledTimes(2);
    clock.mockReturnValue(7000);
    await showPay();
    await tap(7100);
    expect(pay).toHaveBeenCalledTimes(2);
  });

  test('is not suspected in a press of "Send", which appears with the first letter', async () => {
    const send = jest.fn();
    jest.spyOn(TextInput.State, 'currentlyFocusedInput').mockReturnValueOnce({} as never);
    await render(<Pressable onPress={send} />);
    await tap(9000);
    clock.mockReturnValue(9800);
    await screen.rerender(<Pressable key="shown again" onPress={send} />);
    await tap(9900);
    expect(send).toHaveBeenCalledTimes(2);
  });
});
