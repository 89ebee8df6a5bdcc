import { type HelpContent, InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { hues } from '@/ui/theme';

const RULES: HelpContent = {
  title: 'Zevuv Udoriv',
  subtitle: 'How to play · Fair 98.0% RTP · Cashout',
  badge: 'Provably Fair (98% RTP)',
  stats: [
    { label: 'Theoretical RTP', value: '98.0%', color: hues.amber[400], borderColor: hues.amber[400] },
    { label: 'Max Multiplier', value: '50.00x', color: hues.sky[300], borderColor: hues.sky[400] },
    { label: 'Platform Fee', value: '0%', color: hues.green[400], borderColor: hues.green[500] },
  ],
  sections: [
    {
      icon: 'disc',
      iconColor: hues.amber[400],
      title: '1. Place Your Wager',
      description: 'Select a chip (1K to 1M Gold) during the 10-second betting countdown before blastoff.',
    },
    {
      icon: 'rocket',
      iconColor: hues.sky[400],
      title: '2. Watch the Rocket Soar',
      description: 'The rocket launches from 1.00x and accelerates exponentially into space up to 50.00x.',
    },
    {
      icon: 'cash',
      iconColor: hues.green[400],
      title: '3. Cash Out in Time',
      description: 'Tap CASH OUT before the rocket explodes to lock in your stake × the current multiplier.',
    },
    {
      icon: 'warning',
      iconColor: hues.red[400],
      title: "4. Don't Be Greedy",
      description: 'If the rocket crashes before you cash out, your wager for that flight is lost.',
    },
  ],
  footerNotes: [
    'Continuous multiplier distribution: P(Crash ≥ X) = 0.98 / X.',
    'Instant Bust (2%): Exactly 2.0% of flights bust at 1.00x to maintain the mathematical 2% house edge.',
    'Ceiling (50.00x): Multipliers rolling at or above 50.00x are safely capped at 50.00x.',
    'Zero platform fee: All winnings credit instantly to your Gold Coins balance.',
  ],
};

export const CrashRocketInfoModal = ({ onClose }: { onClose: () => void }) => (
  <InfoHelpModal visible onClose={onClose} {...RULES} />
);
