import { useTranslation } from 'react-i18next';
import { useOwnRecord } from '@/features/users/use-own-record';
import { AppAlert } from '@/lib/alert';
import { formatDay } from '@/lib/formatters';

/** Asks for confirmation before a new ID replaces the current one, which anybody can take afterwards. */
export function useIdChange() {
  const { t } = useTranslation('store');
  const { user } = useOwnRecord();
  return (next: string, take: () => void) => {
    const { isCustomId, customId: id, customIdExpiresAt: end } = user ?? {};
    if (!isCustomId || !id || id === next) return take();
    const date = end && formatDay(end);
    AppAlert.alert(
      t('giveUpId', { id }),
      date ? t('idRunsUntil', { id, date, next }) : t('idIsForGood', { id, next }),
      [
        { text: t('common:cancel'), style: 'cancel' },
        { text: t('takeNewId', { next }), style: 'destructive', onPress: take },
      ],
    );
  };
}
