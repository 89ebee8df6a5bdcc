/*
 * Fills the shared help modal with the guide to one of the two memberships. The track picks an
 * entry of `FACTS`, which supplies the badge, the icon, the stats and the points of the first
 * section. The other three sections and the footer are the same for both tracks. Titles and
 * descriptions are translated, while the badges, stats, points and footer notes are fixed English
 * texts.
 */
import { useTranslation } from 'react-i18next';
import { InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { hues } from '@/ui/theme';

/**
 * Both entries need the same four fields, because the component reads them without checking the
 * track again. `as const` makes each stat a pair of label and value and keeps the icon names as
 * literals. It also makes the arrays read-only, so `points` is copied before it is handed over.
 */
const FACTS = {
  svip: {
    badge: 'SVIP Prestige',
    icon: 'ribbon',
    stats: [
      ['Levels', 'SVIP 1–10'],
      ['EXP Mode', 'Monthly Top-Up'],
      ['Perks', 'Prestige Suite'],
    ],
    points: [
      'Every top-up brings EXP: the pack says how much.',
      'EXP starts anew on the 1st of each month, 00:00 IST.',
      'Tier maintenance guarantees perpetual status as long as monthly minimums are met.',
    ],
  },
  vip: {
    badge: 'Aristocracy',
    icon: 'shield',
    stats: [
      ['Royal Ranks', '6 Ranks'],
      ['Authority', 'Court Room'],
      ['Privileges', 'Vanity & Cards'],
    ],
    points: [
      'Purchase membership passes using Super Coins.',
      'Instant nobility badge displays on all room seats and chat streams.',
    ],
  },
} as const;

/**
 * Used by position, twice: for the stats and for the icons of the sections. The three stats take
 * the first three colors, the fourth section takes the last. A fifth stat would get undefined.
 */
const COLORS = [hues.gold[500], '#f0abfc', hues.cyan[300], hues.green[300]] as const;

interface HelpSheetProps {
  visible: boolean;
  onClose: () => void;
  /**
   * Any value but "svip" shows the guide to the Royal Patent.
   */
  track: string;
}

/**
 * `visible` is only passed on, so the contents are put together even while the modal is hidden.
 */
export function HelpSheet({ visible, onClose, track }: HelpSheetProps) {
  const { t } = useTranslation('vip');
  const isSvip = track === 'svip';
  // The track isn't a key of `FACTS` itself: "aristocracy" has to be mapped to "vip", or the
  // lookup would give undefined and the destructuring would throw.
  const { badge, icon, stats, points } = FACTS[isSvip ? 'svip' : 'vip'];
  return (
    <InfoHelpModal
      visible={visible}
      onClose={onClose}
      title={t(isSvip ? 'nobleSvipGuide' : 'royalCourtGuide')}
      badge={badge}
      subtitle="Privileges · Vanity IDs · Authority"
      stats={stats.map(([label, value], index) => ({ label, value, color: COLORS[index] }))}
      sections={[
        {
          icon,
          iconColor: COLORS[0],
          title: t(isSvip ? 'helpStepRanksSvipTitle' : 'helpStepRanksVipTitle'),
          description: t(isSvip ? 'helpStepRanksSvipDesc' : 'helpStepRanksVipDesc'),
          points: [...points],
        },
        {
          icon: 'ticket',
          iconColor: COLORS[1],
          title: t('helpStepVouchersTitle'),
          description: t('helpStepVouchersDesc'),
          points: [
            'Claim custom vanity IDs (3 to 6 digits) based on your aristocracy level.',
            'Redeem trial vouchers to sample store-exclusive animated frames and luxury entrance rides.',
          ],
        },
        {
          icon: 'sparkles',
          iconColor: COLORS[2],
          title: t('helpStepCosmeticsTitle'),
          description: t('helpStepCosmeticsDesc'),
          points: [
            'Unlocks special 3D entrance animations announcing your arrival across any room.',
            'Exclusive colored usernames and glowing room chat bubbles.',
          ],
        },
        {
          icon: 'shield-checkmark',
          iconColor: COLORS[3],
          title: t('helpStepPerksTitle'),
          description: t('helpStepPerksDesc'),
          points: [
            'Hide when you were last seen and where you live, or enter voice rooms in incognito mode.',
            'Kick and mute immunity on standard public mic seats.',
          ],
        },
      ]}
      footerNotes={[
        'SVIP and Aristocracy perks are non-transferable and tied to your account.',
        'Vanity IDs from vouchers last as long as the voucher says.',
        'Super Coins are purchased with real currency; SVIP perks have no cash payout value.',
      ]}
    />
  );
}
