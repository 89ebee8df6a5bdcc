import { useRef, useState } from 'react';
import { getUsersByIds } from '@/features/users/api';
import { AppAlert } from '@/lib/alert';
import { t } from '@/lib/i18n/i18n';
import type { UserIdentity } from '@/shared/wire/identity';

/**
 * The card of the user who was tapped last. Opens when their record has loaded, unless they are anonymous.
 */
export function usePersonCard() {
  const [user, setUser] = useState<UserIdentity | null>(null);
  const wanted = useRef<string | null>(null);
  const open = async (userId: string, fallback?: UserIdentity) => {
    wanted.current = userId;
    const [found = fallback] = await getUsersByIds([userId]).catch(() => []);
    if (!found || wanted.current !== userId) return;
    if (!found.isAnonymous) setUser(found);
    else AppAlert.alert(t('profile:thisUserIsAnonymous'), t('profile:anonymousUsersCannotBeViewed'));
  };
  const close = () => {
    wanted.current = null;
    setUser(null);
  };
  return {
    user,
    /** `fallback` is shown if the record can't be loaded. */
    open: (userId: string, fallback?: UserIdentity) => void open(userId, fallback),
    close,
  };
}
