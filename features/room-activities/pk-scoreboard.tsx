// The scoreboard of the room's battle, below the header.

import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { leavePkQueue } from '@/features/rooms/api';
import { useIsCrampedByVideo } from '@/hooks/use-is-cramped-by-video';
import { showOutcome } from '@/lib/api/server-error';
import type { PkBattle } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';
import { across, gradient } from '@/ui/identity/gradient';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Pressable } from '@/ui/pressable';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { askBattle } from './pk/ask-battle';
import { PkRules } from './pk/pk-rules';
import { RoomBattleCard } from './pk/room-battle-card';
import { SlimBattleCard } from './pk/slim-battle-card';
import { TeamBattleCard } from './pk/team-battle-card';
import { useBattleView, useFetchedBattle } from './pk/use-battle';

interface PkScoreboardProps {
  roomId: string;
  canControl: boolean;
}

/**
 * Draws the queue or the battle depending on `pk.status`, and nothing for a status such as `idle`.
 * The rules are rendered outside both branches, so they stay open when an opponent is found or the
 * battle disappears while the user is reading.
 */
export function PkScoreboard({ roomId, canControl }: PkScoreboardProps) {
  const pk = useRoomStore((state) => state.pk);
  // The kind of rules is fixed when they are opened, and null means closed. A battle whose mode
  // isn't `team` gets the room rules.
  const [rules, setRules] = useState<'room' | 'team' | null>(null);
  // Called whatever the status is, since a battle that isn't in the store yet must be loaded while
  // nothing is drawn.
  useFetchedBattle(roomId);

  return (
    <>
      {pk.status === 'queued' && (
        <View style={[styles.card, sides]}>
          <QueueCard roomId={roomId} canControl={canControl} onOpenRules={() => setRules('room')} />
        </View>
      )}
      {pk.status === 'battle' && (
        <View
          accessibilityLabel={`${pk.battle.mode === 'team' ? 'PK' : 'Room'} battle scoreboard`}
          style={[styles.card, leftToRight, sides]}
        >
          <Battle
            battle={pk.battle}
            roomId={roomId}
            canControl={canControl}
            onOpenRules={() => setRules(pk.battle.mode === 'team' ? 'team' : 'room')}
          />
        </View>
      )}
      {rules && <PkRules isTeam={rules === 'team'} onClose={() => setRules(null)} />}
    </>
  );
}

interface BattleProps {
  battle: PkBattle;
  roomId: string;
  canControl: boolean;
  onOpenRules: () => void;
}

/**
 * A component of its own, so that `useBattleView` runs only while there is a battle to view. The
 * view is computed once here and handed to whichever card is chosen.
 */
function Battle(props: BattleProps) {
  const view = useBattleView(props.battle, props.roomId);
  const isSlim = useIsCrampedByVideo();
  // Lack of space comes first: a team battle beside a video gets the slim card, not the team card.
  // Changing the card mounts a new one, so state kept inside the old card is lost.
  const Card = isSlim ? SlimBattleCard : view.isTeam ? TeamBattleCard : RoomBattleCard;
  return <Card {...props} view={view} />;
}

/**
 * Leaving goes through `askBattle`, because an opponent may be found while the request is on its
 * way. The stored state is then no longer the `queued` one from before, the `idle` below is
 * dropped, and the battle stays on screen.
 */
function QueueCard({ roomId, canControl, onOpenRules }: Omit<BattleProps, 'battle'>) {
  const { t } = useTranslation(['rooms', 'common']);
  const leave = () =>
    askBattle(roomId, async () => {
      // If this throws, `idle` is never returned, so the queue card stays and the error is shown.
      await leavePkQueue(roomId);
      return { status: 'idle' };
    }).catch((error) => showOutcome(error, 'Room Battle'));
  return (
    <>
      <View style={styles.queue}>
        <Text style={styles.title}>{t('LookingForAPkOpponent')}</Text>
        <InfoIconButton variant="ghost" onPress={onOpenRules} />
      </View>
      {canControl && (
        <Pressable hitSlop={8} onPress={leave} style={styles.cancel}>
          <Text style={styles.cancelText}>{t('common:cancel')}</Text>
        </Pressable>
      )}
    </>
  );
}

const sides = gradient(
  across(['rgba(14, 105, 180, 0.5)', 'rgba(30, 12, 62, 0.72)', 'rgba(190, 40, 120, 0.5)']),
);

const styles = StyleSheet.create({
  card: {
    marginHorizontal: 10,
    marginBottom: 4,
    paddingHorizontal: 10,
    paddingVertical: 7,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.16)',
    zIndex: 11,
  },
  queue: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  title: { flexShrink: 1, color: hues.white, fontSize: 14, fontWeight: '700' },
  cancel: {
    alignSelf: 'center',
    marginTop: 6,
    paddingHorizontal: 18,
    paddingVertical: 5,
    borderRadius: 14,
    backgroundColor: 'rgba(255, 255, 255, 0.14)',
  },
  cancelText: { color: hues.white, fontSize: 13, fontWeight: '700' },
});
