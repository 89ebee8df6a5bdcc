import { fireEvent, render, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { Pressable } from './pressable';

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

test('a toggle ignores the second tap of a double tap', async () => {
  const follow = jest.fn();
  await render(<Pressable isToggle onPress={follow} />);
  await fireEvent.press(screen.getByRole('button'));
  await fireEvent.press(screen.getByRole('button'));
  expect(follow).toHaveBeenCalledTimes(1);
});
