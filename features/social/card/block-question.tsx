import { useTranslation } from 'react-i18next';
import { useBlockActions } from '@/features/friends/use-block-actions';
import { SheetOverlay } from '@/ui/sheets/sheet-overlay';
import type { Notice } from './notice';

interface BlockQuestionProps {
  userId: string;
  name: string;
  onClose: () => void;
  onDone: (notice: Notice) => void;
}

/** Asks before an anonymous user is blocked. All others can be blocked in a private chat. */
export function BlockQuestion({ userId, name, onClose, onDone }: BlockQuestionProps) {
  const { t } = useTranslation('chat');
  const { busy, block } = useBlockActions(userId);
  const confirm = async () => {
    if (await block())
      onDone({
        type: 'success',
        title: t('block_success_title'),
        message: t('block_success_body', { name }),
      });
  };
  return (
    <SheetOverlay
      icon="🚫"
      title={t('block_confirm_title', { name })}
      text={t('block_anonymous_body')}
      disabled={busy}
      buttons={[
        { text: t('common:cancel'), onPress: onClose },
        { text: t('block_confirm_action'), tone: 'danger', busy, onPress: confirm },
      ]}
    />
  );
}
