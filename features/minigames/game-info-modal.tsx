/*
 * Builds the help sheet of a game from its built-in rules and, once the server has answered, a
 * further section with its odds. Most texts pass through the translations, with the built-in text
 * as the default. The sheet is keyed by the game, so another game starts without the previous
 * one's odds. A small hook holds the open state for callers.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { listOf } from '@/lib/api/json';
import type { GameOdds } from '@/shared/wire/minigames';
import { type HelpSection, InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { getGameOdds } from './api';
import { luckyGameRules } from './rules/lucky-games';
import { tableGameRules } from './rules/table-games';

const rules = { ...tableGameRules, ...luckyGameRules };

interface GameInfoModalProps {
  /** A game without rules shows those of Ludo. */
  gameKey: string;
  visible: boolean;
  onClose: () => void;
}

/** The rules and odds of a game. */
export const GameInfoModal = (props: GameInfoModalProps) => <RulesSheet key={props.gameKey} {...props} />;

function RulesSheet({ gameKey, visible, onClose }: GameInfoModalProps) {
  const { t } = useTranslation('games');
  const odds = useOdds(gameKey);
  // The own-property check sends keys such as 'constructor' to the Ludo rules too.
  const { title, subtitle, badge, stats, sections, notes } = Object.hasOwn(rules, gameKey)
    ? rules[gameKey]!
    : rules.ludo!;
  const translate = (key: string, text: string) => t(`info.${gameKey}.${key}`, text);

  // A copy, because push would otherwise add the odds to the shared rules again on each render.
  const shown = [...sections];
  if (odds?.rewardTable?.length)
    shown.push({
      icon: 'list',
      title: t('verifiedServerOdds'),
      description: `${t('certifiedRtp')}: ${percent(odds.rtp || 0.95)}%`,
      points: listOf(odds.rewardTable).map(
        ({ name, percentage, multiplier }) => `${name}: ${percentage || multiplier} odds`,
      ),
    });

  return (
    <InfoHelpModal
      visible={visible}
      onClose={onClose}
      title={translate('title', title)}
      subtitle={translate('subtitle', subtitle)}
      badge={translate('badge', badge)}
      stats={stats}
      sections={shown.map((section, i): HelpSection => {
        // Translations are found by position, so moving a section or point in the rules changes
        // its key. The odds come last: after three sections, their title is looked up under
        // sections.3.title.
        const { description, points } = section;
        return {
          ...section,
          title: translate(`sections.${i}.title`, section.title),
          description: description && translate(`sections.${i}.description`, description),
          points: points?.map((point, j) => translate(`sections.${i}.points.${j}`, point)),
        };
      })}
      footerNotes={notes}
    />
  );
}

/**
 * Rounding removes floating-point noise: 0.07 * 100 is 7.000000000000001 and becomes 7. Number
 * drops trailing zeros, so 0.985 gives 98.5.
 */
const percent = (share: number) => Number((share * 100).toFixed(4));

/** Odds from the server. The rules are also complete without them. */
function useOdds(gameKey: string): GameOdds | undefined {
  const [odds, setOdds] = useState<GameOdds>();
  useEffect(() => {
    // Lets the effect ignore an answer that arrives after unmounting or a change of game.
    let isOpen = true;
    getGameOdds(gameKey)
      .then((found) => isOpen && setOdds(found))
      .catch(() => {});
    return () => {
      isOpen = false;
    };
  }, [gameKey]);
  return odds;
}

/** State of the rules dialog. The caller renders it. */
export function useAutoGameInfo(_gameKey: string) {
  const [isOpen, setOpen] = useState(false);
  return {
    isOpen,
    infoVisible: isOpen,
    openInfo: () => setOpen(true),
    closeInfo: () => setOpen(false),
  };
}
