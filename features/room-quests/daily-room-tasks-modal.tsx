/*
 * Runs the daily task sheet: it polls the tasks, derives the state of the lamp from them and lets
 * the user claim single tasks or the lamp. Both kinds of claim go through useDeed with the same
 * query keys to refresh, and both end in the same celebration, held in one state. The content is a
 * separate component that exists only while the sheet is visible, so polling and local state end
 * when it closes.
 */
import { useQuery } from '@tanstack/react-query';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import { formatNumber } from '@/lib/formatters';
import { logger } from '@/lib/logger';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { LAMP_GOLD } from '@/shared/room-quests';
import { InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { hues } from '@/ui/theme';
import { claimDailyRoomTask, claimDerizedLamp, getDailyRoomTasks } from './api';
import { type Lamp, lampOf } from './daily/lamp';
import { lampRules } from './daily/lamp-rules';
import { taskIconFor } from './daily/task-icon';
import { ClaimCelebration } from './parts/claim-celebration';
import { QuestHero } from './parts/quest-hero';
import { QuestRow } from './parts/quest-row';
import { QuestPill, QuestTopBar } from './parts/quest-top-bar';
import { TaskPanel } from './parts/task-panel';

/**
 * Used for the query and in the list of changes below, which must match for a claim to refresh the
 * tasks.
 */
const TASKS_KEY = ['room-tasks'];
const POLL_MS = 15_000;
/** The queries that a claim invalidates. */
const CHANGED = [TASKS_KEY, APP_QUERY_KEYS.user.wallet];
/**
 * Formatted once when the module loads, as the reward is a constant.
 */
const GOLD = formatNumber(LAMP_GOLD);

interface DailyRoomTasksModalProps {
  visible: boolean;
  onClose: () => void;
}

/**
 * What the celebration shows. Without a title it falls back to "Congratulations!", which is the
 * case for single tasks.
 */
interface Won {
  gold: number;
  title?: string;
}

/** The tasks that the user can do in rooms today, and the lamp as a reward for all of them. */
export const DailyRoomTasksModal = ({ visible, onClose }: DailyRoomTasksModalProps) =>
  visible ? (
    <RoomSheet
      visible
      title="Daily Room Tasks"
      subtitle="Complete tasks to open Derized's Lamp"
      height="94%"
      onClose={onClose}
    >
      <DailyTasks onClose={onClose} />
    </RoomSheet>
  ) : null;

/**
 * Mounted afresh each time the sheet opens, so an old celebration or open rules don't come back.
 */
function DailyTasks({ onClose }: { onClose: () => void }) {
  const query = useQuery({ queryKey: TASKS_KEY, queryFn: getDailyRoomTasks, refetchInterval: POLL_MS });
  const [won, setWon] = useState<Won | null>(null);
  const [areRulesOpen, setRulesOpen] = useState(false);
  // Before the first answer the data is undefined, and lampOf then gives 0 of 13 tasks with
  // nothing to claim.
  const lamp = lampOf(query.data);
  // All rows share this one claim, so while it is busy no row can be claimed.
  const taskClaim = useDeed(claimDailyRoomTask, {
    changes: CHANGED,
    failure: ['Claim Failed', 'Could not claim task reward'],
    // An answer without an amount shows 0, since the task's own reward isn't known here.
    onDone: (answer) => setWon({ gold: answer?.goldAwarded ?? 0 }),
  });
  const lampClaim = useDeed(claimDerizedLamp, {
    changes: CHANGED,
    failure: ['Claim Failed', "Could not open Derized's Lamp"],
    // The lamp has a fixed reward, so the constant can stand in when the answer has no amount.
    onDone: (answer) => setWon({ gold: answer?.goldAwarded ?? LAMP_GOLD, title: "Derized's Lamp Unlocked!" }),
  });

  // Shared by the pill at the top and the button on the picture. The button exists only while the
  // lamp can be claimed, so the explanation is reached through the pill.
  const handleLampPress = () => {
    if (lamp.canClaim) void lampClaim.run();
    else tellAboutLamp(lamp);
  };

  // The go action of a row only closes the sheet. The celebration comes after the task panel and
  // stays until the user receives it, which clears the state.
  return (
    <LinearGradient colors={['#3b0f7e', '#240a52', '#150a2c']} style={styles.body}>
      <QuestTopBar onBack={onClose} rulesLabel="Derized's Lamp Rules" onOpenRules={() => setRulesOpen(true)}>
        <QuestPill {...pillOf(lamp)} disabled={lampClaim.busy} onPress={handleLampPress} />
      </QuestTopBar>
      <QuestHero
        picture={require('@/assets/banners/derized_lamp_art.png')}
        aspectRatio={61 / 48}
        maxHeight={220}
        ribbon="Daily Room Tasks"
        look="gold"
        action={lamp.canClaim ? { label: "Open Derized's Lamp", onPress: handleLampPress } : null}
      />
      <TaskPanel of={query} bottomGap={24}>
        {({ tasks }) =>
          listOf(tasks).map(({ id, name, metric, gold = 0, progress = 0, target, completed, claimed }) => (
            <QuestRow
              key={id}
              icon={taskIconFor({ id, metric })}
              discColor={hues.violet[600]}
              title={name}
              gold={gold}
              progress={progress}
              target={target}
              isCompleted={completed}
              isClaimed={claimed}
              canClaim={!taskClaim.busy}
              onClaim={() => void taskClaim.run(id)}
              onGo={onClose}
            />
          ))
        }
      </TaskPanel>
      {won && (
        <ClaimCelebration
          title={won.title ?? 'Congratulations!'}
          gold={won.gold}
          animation={LAMP_ANIMATION}
          animationSize={180}
          onReceive={() => setWon(null)}
        />
      )}
      <InfoHelpModal visible={areRulesOpen} {...lampRules} onClose={() => setRulesOpen(false)} />
    </LinearGradient>
  );
}

/**
 * Kept outside the component, so the 15-second refreshes pass on the same object. It may stand
 * below its use because it is read only on render, after the module has loaded.
 */
const LAMP_ANIMATION = {
  assetId: 'gifts/animations/gift_magic_lamp_1',
  onStart: () => logger.warn('[LAMPDBG] start'),
  // Anything can be thrown in JavaScript, so a value that isn't an Error is turned into a string.
  onError: (error: unknown) =>
    logger.warn('[LAMPDBG] error', error instanceof Error ? error.message : String(error)),
};

/**
 * Claimed is checked first, because both flags may come from the server independently and a
 * claimed lamp must not look ready. With 5 of 13 tasks done the text ends in "(5/13)". That last
 * case sets no tone and leaves it to the pill; "as const" keeps the other tones as literal types.
 */
function pillOf({ isClaimed, canClaim, completed, total }: Lamp) {
  if (isClaimed) return { mark: '✨', text: `Derized's Lamp Claimed (+${GOLD})`, tone: 'faded' } as const;
  if (canClaim) return { mark: '🪔', text: `Open Derized's Lamp (+${GOLD})`, tone: 'ready' } as const;
  return { mark: '🔒', text: `can be opened after completing the tasks (${completed}/${total})` };
}

/**
 * Called only when the lamp can't be claimed, so two cases are enough: opened already, or tasks
 * still to do.
 */
function tellAboutLamp({ isClaimed, completed, total }: Lamp): void {
  if (isClaimed)
    AppAlert.alert(
      "Derized's Lamp",
      "You have already opened Derized's Lamp today! Resets tomorrow at midnight IST.",
    );
  else
    AppAlert.alert(
      "Derized's Lamp Bonus",
      `Complete all daily tasks (${completed}/${total}) to open Derized's Lamp and claim ${GOLD} Gold Coins!`,
    );
}

const styles = StyleSheet.create({ body: { flex: 1 } });
