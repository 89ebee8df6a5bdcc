import { useId } from 'react';
import { useTranslation } from 'react-i18next';
import { useBackLayer } from '@/ui/back-layers';
import { SheetOverlay } from '@/ui/sheets/sheet-overlay';

export interface StoreNotice {
  type: 'success' | 'error';
  title: string;
  message: string;
}

/** A success or failure message over the sheet in which it happened. */
export function Notice({ notice, onClose }: { notice: StoreNotice; onClose: () => void }) {
  const { t } = useTranslation('store');
  useBackLayer({ id: useId(), onDismiss: onClose, mustNotDismiss: false, active: true });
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
