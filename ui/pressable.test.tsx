import { fireEvent, render, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { Pressable } from './pressable';
import { Tabs } from './primitives/tabs';

const small = { width: 34, height: 34 };

test.each([
  [
    'dims a disabled button',
    <Pressable key="a" disabled onPress={() => {}} style={small} />,
    { opacity: 0.5 },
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

test('a tab tells screen readers its name, its counter and whether it is selected', async () => {
  const onSelect = jest.fn();
  const tabs = [
    { key: 'room', label: 'In room' },
    { key: 'friends', label: 'Friends', badge: 3 },
  ];
  await render(<Tabs tabs={tabs} activeKey="room" onSelect={onSelect} />);
  expect(screen.getByRole('tab', { name: 'In room', selected: true })).toBeOnTheScreen();
  await fireEvent.press(screen.getByRole('tab', { name: 'Friends, 3', selected: false }));
  expect(onSelect).toHaveBeenCalledWith('friends');
});
