import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useIsMounted } from '@/hooks/use-is-mounted';
import { AppAlert } from '@/lib/alert';
import { useEvent } from '@/lib/use-event';

export type Found = 'here' | 'further back' | 'nowhere';

/** Scrolls to a message. `find` loads older pages and says whether they contain it. */
export function useJump(find: (messageId: string) => Promise<Found>) {
  const { t } = useTranslation('chat');
  const [jumpTarget, setJumpTarget] = useState<{ id: string } | null>(null);
  const isOpen = useIsMounted();
  const jumpTo = useEvent(async (id: string) => {
    // An empty id stops the list from following its end while older pages load.
    setJumpTarget({ id: '' });
    const found = await find(id);
    setJumpTarget(found === 'here' ? { id } : null);
    if (!isOpen() || found === 'here') return;
    if (found === 'nowhere') AppAlert.alert(t('messageGoneTitle'), t('messageGoneBody'));
    else
      AppAlert.alert(t('messageFurtherTitle'), t('messageFurtherBody'), [
        { text: t('common:cancel'), style: 'cancel' },
        { text: t('messageFurtherGoOn'), onPress: () => void jumpTo(id) },
      ]);
  });
  return {
    jumpTarget,
    jumpTo: (id: string) => void jumpTo(id),
    onArrived: useEvent(() => setJumpTarget(null)),
  };
}
