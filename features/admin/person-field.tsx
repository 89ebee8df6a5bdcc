import { useQuery } from '@tanstack/react-query';
import { useDebounced } from '@/hooks/use-debounced';
import type { AdminUser } from '@/shared/wire/admin';
import { searchAdminUsers } from './api';
import { Field, type FieldProps } from './fields';
import { findCalled, nameIn, whoIs } from './person';

const TYPING_MS = 300;
const MIN_LETTERS = 2;

/** The user whom a typed id, name or e-mail address belongs to. Undefined if nobody is found. */
export function usePersonCalled(text: string): AdminUser | undefined {
  const typed = nameIn(text);
  const name = useDebounced(typed, TYPING_MS);
  const { data } = useQuery({
    queryKey: ['admin-users-named', name],
    queryFn: () => searchAdminUsers(name),
    enabled: name.length >= MIN_LETTERS,
  });
  return typed ? findCalled(typed, data) : undefined;
}

/** The account id of the typed user. If nobody is found, the text itself, which may be an account id. */
export const useAccountId = (text: string): string => usePersonCalled(text)?._id ?? text.trim();

/**
 * Accepts any id or name that the console shows, and displays the matching user below the field. Send what
 * `useAccountId` returns, because servers may know only that id.
 */
export function PersonField({ value = '', ...field }: FieldProps) {
  const found = usePersonCalled(value);
  return (
    <Field
      placeholder="ID, user name or email"
      autoCapitalize="none"
      autoCorrect={false}
      value={value}
      hint={found && whoIs(found._id, found)}
      {...field}
    />
  );
}
