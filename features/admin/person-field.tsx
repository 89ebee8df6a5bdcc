import { useQuery } from '@tanstack/react-query';
import { useDebounced } from '@/hooks/use-debounced';
import type { AdminUser } from '@/shared/wire/admin';
import { searchAdminUsers } from './api';
import { Field, type FieldProps } from './fields';
import { whoIs } from './person';

export const PERSON_CALLED_KEY = ['admin-users-named'];
const TYPING_MS = 300;
const LEAST_LETTERS = 2;

const isCalled = (name: string) => (user: AdminUser) =>
  [user._id, user._id.slice(-6), user.displayId, user.username, user.email].some(
    (one) => one?.toLowerCase() === name,
  );

/** Whom a typed name means; undefined while nobody knows. */
export function usePersonCalled(text: string): AdminUser | undefined {
  const typed = text.trim().replace(/^@/, '').toLowerCase();
  const name = useDebounced(typed, TYPING_MS);
  const { data } = useQuery({
    queryKey: [...PERSON_CALLED_KEY, name],
    queryFn: () => searchAdminUsers(name),
    enabled: name.length >= LEAST_LETTERS,
  });
  return typed ? data?.find(isCalled(typed)) : undefined;
}

/** Takes whatever the console shows of somebody, and says below whom it means. */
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
