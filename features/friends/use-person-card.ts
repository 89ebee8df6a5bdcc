import { useRef, useState } from 'react';
import { getUsersByIds } from '@/features/users/api';
import { AppAlert } from '@/lib/alert';
import { t } from '@/lib/i18n/i18n';
import type { UserIdentity } from '@/shared/wire/identity';

/** The card of whoever was tapped last, once their record has come. Who is anonymous by now has none. */
export function usePersonCard() {
  const [user, setUser] = useState<UserIdentity | null>(null);
  const wanted = useRef<string | null>(null);
  const open = async (userId: string, otherwise?: UserIdentity) => {
    wanted.current = userId;
    const [found = otherwise] = await getUsersByIds([userId]).catch(() => []);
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
    /** `otherwise` stands in where the record can't be had. */
    open: (userId: string, otherwise?: UserIdentity) => void open(userId, otherwise),
    close,
  };
}
