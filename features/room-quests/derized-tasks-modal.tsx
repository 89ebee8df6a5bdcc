/*
 * Runs the one-time setup tasks of a room: it polls the list for that room, shows the totals and a
 * row for each task, and lets the owner claim rewards. Figures for the pill and the milestone card
 * are derived from the same query data, so they agree with each other. A claim refreshes the list,
 * the wallet and the room's details, then opens a celebration. Unfinished tasks lead to another
 * sheet or a hint.
 */
import { useQuery } from '@tanstack/react-query';
import { memo, useState } from 'react';
import { claimDerizedTaskApi, getDerizedTasks } from '@/features/rooms/api';
import { openRoomSheet } from '@/features/rooms/room-modals.store';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import { formatNumber } from '@/lib/formatters';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { figuresOf, inOrder } from './newbie/board';
import { kindOf, type QuestPlace } from './newbie/kinds';
import { MilestoneCard } from './newbie/milestone-card';
import { NewbieRules } from './newbie/newbie-rules';
import { ClaimCelebration } from './parts/claim-celebration';
import { QuestHero } from './parts/quest-hero';
import { QuestRow } from './parts/quest-row';
import { QuestScreen } from './parts/quest-screen';
import { QuestPill, QuestTopBar } from './parts/quest-top-bar';
import { TaskPanel } from './parts/task-panel';

const POLL_MS = 15_000;
/** The reward of this task includes a theme. */
const THEME_TASK = 'followers_3';

/**
 * The modal is wrapped in memo, which compares these props by reference. An onClose created anew
 * on each render of the parent would defeat it.
 */
interface DerizedTasksModalProps {
  visible: boolean;
  roomId: string;
  onClose: () => void;
}

/**
 * One-time tasks that help the owner of a new room to set it up. They don't lead to "Derized's lamp", which is the
 * reward for the daily tasks.
 */
export const DerizedTasksModal = memo(({ visible, ...props }: DerizedTasksModalProps) =>
  visible ? (
    <QuestScreen onClose={props.onClose}>
      <NewbieTasks {...props} />
    </QuestScreen>
  ) : null,
);

/**
 * Result of the last claim. The theme flag changes the celebration's title and adds its banner.
 */
interface Won {
  gold: number;
  hasTheme: boolean;
}

function NewbieTasks({ roomId, onClose }: Omit<DerizedTasksModalProps, 'visible'>) {
  // Contains the room, so lists of different rooms are cached apart. The claim below reuses it to
  // refresh exactly this list.
  const list = APP_QUERY_KEYS.room.newbieTasks(roomId);
  const query = useQuery({
    queryKey: list,
    queryFn: () => getDerizedTasks(roomId),
    enabled: roomId !== '',
    refetchInterval: POLL_MS,
  });
  const [won, setWon] = useState<Won | null>(null);
  // The room is bound here, so a row passes only its task id. One claim serves all rows, and while
  // it runs none of them can be claimed.
  const claim = useDeed((taskId: string) => claimDerizedTaskApi(roomId, taskId), {
    changes: [list, APP_QUERY_KEYS.user.wallet, APP_QUERY_KEYS.room.detail(roomId)],
    failure: ['Claim Failed', 'Could not claim task reward'],
    // The id that was passed to run comes back as the second argument. For 'followers_3' it sets
    // hasTheme; any other id gives the plain quest celebration.
    onDone: ({ grantedGold }, taskId) => setWon({ gold: grantedGold, hasTheme: taskId === THEME_TASK }),
  });
  const [areRulesOpen, setRulesOpen] = useState(false);
  // Also called before the first answer, with undefined, because the pill is shown outside the
  // task panel.
  const figures = figuresOf(query.data);

  // Each place matches one branch at most. A place without a branch just closes the sheet, which
  // returns the user to the room.
  const goTo = (place: QuestPlace) => {
    // Closes this sheet first, because only one can be open at a time.
    onClose();
    if (place === 'settings') openRoomSheet('settings');
    if (place === 'theme') openRoomSheet('themes');
    if (place === 'invite') openRoomSheet('inviteFriends');
    if (place === 'mic')
      AppAlert.alert(
        'Host on Mic',
        'Tap your mic seat in the room and speak for 5–10 minutes to finish the mic duration quest!',
      );
  };

  return (
    <>
      <QuestTopBar onBack={onClose} rulesLabel="Newbie Tasks Rules" onOpenRules={() => setRulesOpen(true)}>
        <QuestPill {...pillOf(figures)} onPress={() => tellFigures(figures)} />
      </QuestTopBar>
      <QuestHero
        picture={require('@/assets/banners/newbie_tasks_art.jpg')}
        maxHeight={220}
        ribbon="NEWBIE ROOM TASKS"
        look="violet"
      />
      <TaskPanel of={query} bottomGap={36}>
        {(board) => (
          <>
            <MilestoneCard figures={figures} />
            {inOrder(listOf(board.tasks)).map(
              ({ id, title = '', target, progress, rewardGold, rewardThemeDays, completed, claimed }) => {
                // The color must be in the form #rrggbb, because the disc appends "33" as alpha:
                // 33 in hex is 51 of 255, or 20% opacity. A named or rgba color would become
                // invalid there.
                const { icon, color, description, place } = kindOf(id);
                return (
                  <QuestRow
                    key={id}
                    icon={icon}
                    iconColor={color}
                    discColor={`${color}33`}
                    title={title}
                    description={description}
                    gold={rewardGold}
                    tag={rewardThemeDays ? '+ 3D Theme' : undefined}
                    progress={progress}
                    target={target}
                    isCompleted={completed}
                    isClaimed={claimed}
                    claimLabel={board.isOwner ? 'Claim' : 'Owner Only'}
                    canClaim={board.isOwner && !claim.busy}
                    onClaim={() => void claim.run(id)}
                    onGo={() => goTo(place)}
                  />
                );
              },
            )}
          </>
        )}
      </TaskPanel>
      {won && (
        <ClaimCelebration
          title={won.hasTheme ? 'Host Theme Unlocked!' : 'Setup Quest Completed!'}
          gold={won.gold}
          animation={CHEST}
          animationSize={140}
          banner={won.hasTheme ? '✨ 3-Day Golden Stage Spotlight Theme Unlocked!' : null}
          onReceive={() => setWon(null)}
        />
      )}
      {areRulesOpen && <NewbieRules onClose={() => setRulesOpen(false)} />}
    </>
  );
}

/**
 * A constant outside the component, so that renders caused by polling don't hand the animation a
 * new object.
 */
const CHEST = { assetId: 'gifts/animations/gift_treasure_chest_purple' };

/**
 * Derived from figuresOf, so the two helpers below follow changes in its result.
 */
type Figures = ReturnType<typeof figuresOf>;

/**
 * With 2 of 5 tasks done and 300 of 900 gold claimed, the text is "Complete setup quests (2/5) ·
 * 300/900 Gold". Once all is done, only the claimed gold is named.
 */
function pillOf({ isAllDone, completed, total, claimedGold, totalGold }: Figures) {
  const claimed = formatNumber(claimedGold);
  if (isAllDone)
    return { mark: '👑', text: `All Setup Quests Completed (+${claimed})!`, tone: 'ready' } as const;
  return {
    mark: '🎁',
    text: `Complete setup quests (${completed}/${total}) · ${claimed}/${formatNumber(totalGold)} Gold`,
  };
}

/**
 * Pressing the pill only informs; claims are made in the rows. The finished text names the gold
 * already claimed, the other one the total that can be earned.
 */
function tellFigures({ isAllDone, completed, total, claimedGold, totalGold }: Figures): void {
  if (isAllDone)
    AppAlert.alert(
      'Newbie Quests Completed! 🎉',
      `You have completed all host setup quests and earned ${formatNumber(claimedGold)} Gold + unlocked the 3-day Golden Stage theme pack!`,
    );
  else
    AppAlert.alert(
      'Newbie Room Quests',
      `Complete all host setup quests (${completed}/${total}) to earn ${formatNumber(totalGold)} Gold + the exclusive 3-day Golden Stage Spotlight theme!`,
    );
}
