/*
 * Fills the general help modal with the rules and odds of the gem cascade game. The odds are first
 * turned into display strings, and each string is then used in more than one place, so that the
 * badge, the stat tiles and the bullet points can't disagree. The rules themselves, including the
 * steps of the multiplier ladder, are fixed text and don't follow changes to the shared game
 * constants.
 */
import { formatNumber } from '@/lib/formatters';
import type { GemCascadeOdds } from '@/shared/gem-cascade';
import { InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { hues } from '@/ui/theme';

interface GemCascadeInfoModalProps {
  visible: boolean;
  onClose: () => void;
  /**
   * When this is absent, the modal still works and shows the default values.
   */
  oddsData?: GemCascadeOdds;
}

export function GemCascadeInfoModal({ visible, onClose, oddsData }: GemCascadeInfoModalProps) {
  // The defaults are for servers that don't send these values.
  const version = oddsData?.catalogueVersion ?? 'v1.0.0';
  // Stays a number because the house edge is computed from it further down. Here `||` replaces a 0
  // too, while the `??` above replaces just null and undefined.
  const exactRtp = oddsData?.exactRtp || 0.875;
  // With the default of 0.875 this gives 87.50%, and the house edge below becomes (1 - 0.875) ×
  // 100 = 12.50%.
  const rtp = `${(exactRtp * 100).toFixed(2)}%`;
  // The frequency is a fraction of 1, so 0.292 is shown as 29.2%.
  const hit = `${((oddsData?.hitFrequency || 0.292) * 100).toFixed(1)}%`;
  // This is a multiplier already, so it isn't scaled by 100 like the two fractions above.
  const max = `${formatNumber(oddsData?.maxMultiplier || 22)}×`;
  return (
    <InfoHelpModal
      visible={visible}
      onClose={onClose}
      title="Zer Edodari Rules & Odds"
      subtitle="6×6 Cluster-Pays Cascade Slot with Gravity Drops"
      badge={`Provable ${rtp} RTP`}
      stats={[
        { label: 'Provable RTP', value: rtp, color: hues.green[400] },
        { label: 'Hit Frequency', value: hit, color: hues.sky[400] },
        { label: 'Max Prize', value: max, color: hues.amber[400] },
        { label: 'Vault Grid', value: '6×6 Grid', color: hues.violet[400] },
      ]}
      sections={[
        {
          icon: 'sparkles',
          iconColor: hues.amber[400],
          title: 'How to Play & Cluster Pays',
          description:
            'Spin the 6×6 vault grid. Form clusters of 5+ matching gems connected orthogonally (up, down, left, right).',
          points: [
            'Clusters of 5 or more matching gems explode and pay according to cluster size.',
            'Wild Star Prism substitutes for any adjacent gem and joins the higher-paying cluster.',
            'Winning clusters burst and disappear. Remaining gems drop down with gravity, and new gems cascade in from the top.',
          ],
        },
        {
          icon: 'trending-up',
          iconColor: hues.blue[400],
          title: 'Multiplier Ladder Progression',
          description: 'Every consecutive cascade within a single spin advances the multiplier ladder:',
          points: [
            'Step 1: ×1 multiplier',
            'Step 2: ×2 multiplier',
            'Step 3: ×3 multiplier',
            'Step 4: ×5 multiplier',
            'Step 5+: ×8 multiplier (cap)',
          ],
        },
        {
          icon: 'document-text',
          iconColor: hues.purple[400],
          title: 'Certified Odds & Catalogue',
          description: `Certified mathematically ceiling catalogue ${version} with uniform Return to Player.`,
          points: [
            `Catalogue Version: ${version}`,
            `Hit Frequency: ${hit}`,
            `Maximum Win Multiplier: ${max}`,
            `House Edge: ${((1 - exactRtp) * 100).toFixed(2)}%`,
          ],
        },
      ]}
      footerNotes={[
        'Certified catalogue v1 with provable BigInt mathematical ceiling.',
        'Gold Coins are purely virtual in-game entertainment items and have zero cash value.',
        'No purchase is required to play.',
      ]}
    />
  );
}
