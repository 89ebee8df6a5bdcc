import { act, renderHook } from '@testing-library/react-native';
import { useRecordForm } from './use-record-form';

interface Club {
  name: string;
  motto: string;
}

/** A form for a record that others may change. */
async function open(record: Club, id = 'owls') {
  const { result, rerender } = await renderHook(
    (props: { id: string; record: Club }) => useRecordForm(props.id, props.record),
    { initialProps: { id, record } },
  );
  return {
    shows: () => result.current.values,
    changes: () => result.current.changes,
    type: (field: keyof Club, value: string) => act(async () => result.current.set(field, value)),
    /** Returns the function to call once the form's current values are saved. */
    startSaving: () => result.current.markSaved,
    arrives: (next: Club, nextId = id) => rerender({ id: nextId, record: next }),
  };
}

test('an edited field keeps its text, the others follow the record', async () => {
  const form = await open({ name: 'Owls', motto: 'Hoo' });
  await form.type('name', 'Night Owls');
  await form.arrives({ name: 'Barn Owls', motto: 'Hoo hoo' });
  expect(form.shows()).toEqual({ name: 'Night Owls', motto: 'Hoo hoo' });
  expect(form.changes()).toEqual({ name: 'Night Owls' });
});

test('a saved field keeps its text until the record has changed, and then follows it', async () => {
  const form = await open({ name: 'Owls', motto: 'Hoo' });
  await form.type('name', ' Night Owls ');
  const markSaved = form.startSaving();
  await act(async () => markSaved(form.changes()));
  expect([form.shows().name, form.changes()]).toEqual([' Night Owls ', {}]);
  for (const name of ['Night Owls', 'Barn Owls', 'Owls']) {
    await form.arrives({ name, motto: 'Hoo' });
    expect(form.shows().name).toBe(name);
  }
});

test('text that the user types while the form is being saved stays unsaved', async () => {
  const form = await open({ name: 'Owls', motto: 'Hoo' });
  await form.type('name', 'Night');
  const [sent, markSaved] = [form.changes(), form.startSaving()];
  await form.type('name', 'Night Owls');
  await act(async () => markSaved(sent));
  await form.arrives({ name: 'Night', motto: 'Hoo' });
  expect([form.shows().name, form.changes()]).toEqual(['Night Owls', { name: 'Night Owls' }]);
});

test('discards the edits for another record, and ignores a late response for the first one', async () => {
  const form = await open({ name: 'Owls', motto: 'Hoo' });
  await form.type('name', 'Night Owls');
  const markSaved = form.startSaving();
  await form.arrives({ name: 'Foxes', motto: 'Yip' }, 'foxes');
  expect([form.shows().name, form.changes()]).toEqual(['Foxes', {}]);
  await form.type('name', 'Night Owls');
  await act(async () => markSaved({ name: 'Night Owls' }));
  expect(form.changes()).toEqual({ name: 'Night Owls' });
});
