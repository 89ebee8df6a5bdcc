import { useTranslation } from 'react-i18next';
import { CosmeticPreviewModal } from '@/features/cosmetics/cosmetic-preview-modal';
import { ThemePreviewModal } from '@/features/cosmetics/theme-preview-modal';
import { useOwnRecord } from '@/features/users/use-own-record';
import type { Preview } from '../previews';

interface PreviewsProps {
  preview: Preview | null;
  onClose: () => void;
}

/** An animated preview of the tapped item. */
export function Previews({ preview, onClose }: PreviewsProps) {
  const { t } = useTranslation('store');
  const { user } = useOwnRecord();
  if (!preview) return null;
  const { item, theme, days = null } = preview;
  if (theme) {
    const length = days === null ? t('yoursForGood') : t('yoursForDays', { count: days });
    return <ThemePreviewModal theme={theme} days={days} subTitle={length} onClose={onClose} />;
  }
  return (
    <CosmeticPreviewModal
      visible
      item={item}
      avatarUrl={user?.avatarUrl}
      displayName={user?.displayName || user?.username || 'You'}
      onClose={onClose}
    />
  );
}
