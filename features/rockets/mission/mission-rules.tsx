/*
 * Fills the general help modal with the rules of the room rocket. Only the points on milestone
 * rewards depend on the room: they are built from the tiers in its status, or from the fallback
 * tiers. The other texts are constants or translations.
 */
import { useTranslation } from 'react-i18next';
import type { RocketStatus } from '@/shared/wire/room-activity';
import { InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { buildRocketRules, FALLBACK_TIERS } from '../rocket-tiers';

/**
 * Declared outside the component, so the modal gets the same array on each render.
 */
const STATS = [
  { label: 'Daily Reset', value: '23:59 IST' },
  { label: 'Fuel Mode', value: 'Collective' },
  { label: 'Pockets', value: 'Room-Wide' },
];
const NOTES = [
  'Each room maintains independent daily rocket progress.',
  'All lucky pocket drops credit directly to your Gold wallet with zero platform fee.',
  'Gold Coins have no real cash value.',
];

interface MissionRulesProps {
  visible: boolean;
  status: RocketStatus | null;
  onClose: () => void;
}

export function MissionRules({ visible, status, onClose }: MissionRulesProps) {
  const { t } = useTranslation('rooms');
  // The fallback covers a null status, missing tiers and an empty list alike, since a length of 0
  // is falsy. The rules can thus be opened before a status has loaded.
  const tiers = status?.tiers?.length ? status.tiers : FALLBACK_TIERS;
  return (
    <InfoHelpModal
      visible={visible}
      title={t('rocketLaunchRules')}
      subtitle="In-room gift fuel · Room lucky pockets"
      badge="In-Room Fuel"
      stats={STATS}
      sections={[
        { icon: 'people', title: t('1CollectiveGifting'), description: t('everyGiftSentInThisRoom') },
        { icon: 'time', title: t('2DailyReset'), description: t('fuelAndRankingsResetAt115959') },
        { icon: 'trophy', title: t('3MilestoneRewards'), points: buildRocketRules(tiers, t) },
      ]}
      footerNotes={NOTES}
      onClose={onClose}
    />
  );
}
