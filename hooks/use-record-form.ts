// A form for a record that others may change, too. Each field follows the record until the user edits it.
import { useState } from 'react';

interface Edit {
  value: unknown;
  /** The record's value when the user changed the field. */
  original: unknown;
  /** Saved, but the record doesn't have the new value yet. Until then the field keeps it. */
  isSaved: boolean;
}

interface Edits {
  id: string;
  fields: [field: string, edit: Edit][];
}

export interface RecordForm<T extends object> {
  /** The texts and values that the fields show. */
  values: T;
  /** The user's changes that aren't saved yet. */
  changes: Partial<T>;
  set: <Field extends keyof T & string>(field: Field, value: T[Field]) => void;
  /** Call it after saving, with the changes as sent. What the user has typed since stays unsaved. */
  markSaved: (sent: Partial<T>) => void;
}

/** `id` identifies the record. When it changes, the edits are discarded. */
export function useRecordForm<T extends object>(id: string, record: T): RecordForm<T> {
  const [edits, setEdits] = useState<Edits>({ id, fields: [] });
  const current = new Map<string, unknown>(Object.entries(record));

  const fields =
    edits.id === id
      ? edits.fields.filter(([field, edit]) => !edit.isSaved || Object.is(edit.original, current.get(field)))
      : [];
  if (edits.id !== id || fields.length < edits.fields.length) setEdits({ id, fields });

  const changed = fields.filter(
    ([field, { value, isSaved }]) => !isSaved && !Object.is(value, current.get(field)),
  );
  const valuesOf = (list: Edits['fields']) =>
    Object.fromEntries(list.map(([field, { value }]) => [field, value])) as Partial<T>;

  /** Does nothing if the form shows another record by now. */
  const change = (next: (before: Edits['fields']) => Edits['fields']) =>
    setEdits((before) => (before.id === id ? { id, fields: next(before.fields) } : before));

  return {
    values: { ...record, ...valuesOf(fields) },
    changes: valuesOf(changed),
    set: (field, value) =>
      change((before) => [
        ...before.filter(([name]) => name !== field),
        [field, { value, original: record[field], isSaved: false }],
      ]),
    markSaved: (sent) =>
      change((before) =>
        before.map(([field, edit]) => [
          field,
          field in sent && Object.is(edit.value, sent[field as keyof T]) ? { ...edit, isSaved: true } : edit,
        ]),
      ),
  };
}
