/*
 * Supplies the help texts for the two kinds of battle and shows them in the same modal. The team
 * rules are a constant, built once when the module loads. The room rules come from a hook, because
 * their duration is asked from the server and part of their text is translated. `PkRules` picks
 * between them.
 */
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { getGameOdds } from '@/features/minigames/api';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { BATTLE_WEEK_PRIZES, inShort } from '@/shared/board-prizes';
import { type HelpContent, InfoHelpModal } from '@/ui/sheets/info-help-modal';

/**
 * Five minutes. Opening the rules again within this time uses the cached answer and sends no new
 * request.
 */
const FRESH_MS = 300_000;
/**
 * The same five minutes that `viewBattle` shows for a waiting battle without a duration.
 */
const DEFAULT_MINUTES = 5;

const teamRules: HelpContent = {
  title: 'PK Battle Rules',
  subtitle: 'Blue side vs pink side',
  badge: 'Team Battle',
  sections: [
    {
      icon: 'people',
      title: 'Two Teams',
      description:
        "The room's seats are split: left side is Blue, right side is Pink. With an odd number of seats the top seat sits out.",
    },
    {
      icon: 'gift',
      title: 'Scoring',
      description:
        "Every gift sent in the room scores for the sender's team (1 coin = 1 point), no matter who receives it. Gifts from people who are not seated do not count.",
    },
    {
      icon: 'time',
      title: 'Duration',
      description: `Room Battle lasts 5 minutes; for PK Battle the host picks 3, 5, 10, 15 or 30 minutes. The host presses Start to begin, and can press Stop at any time (before or during the battle), which cancels it. Winning earns PK leaderboard points; the weekly top 3 on the PK leaderboard win ${inShort(BATTLE_WEEK_PRIZES)} Gold.`,
    },
  ],
};

function useRoomRules(): HelpContent {
  const { t } = useTranslation('odds');
  // Loading and errors aren't handled separately: in both cases `data` is missing at first, and
  // the default duration fills the gap.
  const { data } = useQuery({
    queryKey: APP_QUERY_KEYS.games.odds('pk'),
    queryFn: () => getGameOdds('pk'),
    staleTime: FRESH_MS,
  });
  // `||` instead of `??`, so a duration of 0 also falls back to five minutes. Started minutes are
  // dropped: 300 seconds give 5, and 210 give 3.
  const minutes = Math.floor((data?.pk?.durationSec || DEFAULT_MINUTES * 60) / 60);
  return {
    title: 'Room Battle Rules',
    subtitle: 'Room vs Room',
    badge: 'Gold Gifts',
    sections: [
      {
        icon: 'time',
        title: 'Battle Duration',
        description: t('pk.duration', { minutes }),
      },
      {
        icon: 'gift',
        title: 'Scoring Rules',
        description: t('pk.scoring'),
        points: [
          '1 coin gifted to anyone in the room = 1 point for the room.',
          'Only gifts sent during active countdown count towards points.',
        ],
      },
      {
        icon: 'trophy',
        title: 'Rewards & Retention',
        description: t('pk.retention'),
        points: [
          'Hosts keep 100% of earned diamonds regardless of match outcome.',
          'Winning room receives discovery boost and leaderboard status.',
        ],
      },
    ],
  };
}

/**
 * A component of its own, so that the hook and its request run only when the room rules are open.
 * The team rules never ask the server.
 */
const RoomRules = ({ onClose }: { onClose: () => void }) => (
  <InfoHelpModal visible {...useRoomRules()} onClose={onClose} />
);

/** The rules of a battle between two rooms or two teams. */
export const PkRules = ({ isTeam, onClose }: { isTeam: boolean; onClose: () => void }) =>
  isTeam ? <InfoHelpModal visible {...teamRules} onClose={onClose} /> : <RoomRules onClose={onClose} />;
