import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollableTabs, Tabs } from './tabs';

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

test.each([
  ['that share the width', Tabs, '99+'],
  ['that scroll', ScrollableTabs, '120'],
])('120 unread items on tabs %s read "%s"', async (_name, Row, count) => {
  await render(<Row tabs={[{ key: 'all', label: 'All', badge: 120 }]} activeKey="all" onSelect={() => {}} />);
  screen.getByText(count);
});
