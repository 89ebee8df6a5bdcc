import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import type { GroupDetails } from '@/shared/wire/chat';
import { GroupCard, type GroupDraft } from './group-card';

const crew = { _id: 'g1', name: 'Crew', description: '', members: [], adminIds: [] as string[] } as unknown;

function Card({ group }: { group: GroupDetails }) {
  const [draft, setDraft] = useState<GroupDraft | null>(null);
  return <GroupCard title="" group={group} canEdit draft={draft} onDraft={setDraft} />;
}

test('"Cancel" keeps what was typed until the group changes', async () => {
  const typed = () => screen.getByLabelText('Group Name').props.value;
  const reopen = async () => {
    await fireEvent.press(screen.getByText('Cancel'));
    await fireEvent.press(screen.getByLabelText('Edit group name'));
    return typed();
  };
  const group = crew as GroupDetails;
  await render(<Card group={group} />);
  await fireEvent.press(screen.getByLabelText('Edit group name'));
  expect(typed()).toBe('Crew');
  await fireEvent.changeText(screen.getByLabelText('Group Name'), 'Night Owls');
  expect(await reopen()).toBe('Night Owls');
  await screen.rerender(<Card group={{ ...group, name: 'Early Birds' }} />);
  expect(typed()).toBe('Night Owls');
  expect(await reopen()).toBe('Early Birds');
  // Saving a text that the user hasn't changed would undo another admin's change.
  await screen.rerender(<Card group={{ ...group, name: 'Night Shift' }} />);
  expect(typed()).toBe('Night Shift');
});
