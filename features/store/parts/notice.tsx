import { useTranslation } from 'react-i18next';
import { SheetOverlay } from '@/ui/sheets/sheet-overlay';

export interface StoreNotice {
  type: 'success' | 'error';
  title: string;
  message: string;
}

/** A success or failure message over the sheet in which it happened. */
export function Notice({ notice, onClose }: { notice: StoreNotice; onClose: () => void }) {
  const { t } = useTranslation('store');
  const isGood = notice.type === 'success';
  return (
    <SheetOverlay
      icon={isGood ? '🎉' : '💫'}
      title={notice.title}
      titleTone={notice.type}
      text={notice.message}
      buttons={[{ text: t('continue', 'Continue'), onPress: onClose, tone: 'gold' }]}
    />
  );
}
