import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useIsMounted } from '@/hooks/use-is-mounted';
import { showAppToast } from '@/lib/alert';
import { useEvent } from '@/lib/use-event';
import { SheetOverlay } from '@/ui/sheets/sheet-overlay';

export interface StoreNotice {
  type: 'success' | 'error';
  title: string;
  message: string;
}

/** The message over a sheet. If the sheet has closed before an outcome is known, a toast shows it. */
export function useNotice() {
  const [notice, setNotice] = useState<StoreNotice | null>(null);
  const isOpen = useIsMounted();
  const showNotice = useEvent((next: StoreNotice) =>
    isOpen() ? setNotice(next) : showAppToast(next.title, next.message),
  );
  return { notice, showNotice, closeNotice: () => setNotice(null) };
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
      buttons={[{ text: t('continue'), onPress: onClose, tone: 'gold' }]}
    />
  );
}
