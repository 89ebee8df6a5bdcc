import { useQuery, useQueryClient } from '@tanstack/react-query';
import { Image } from 'expo-image';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { returnToTable } from '@/features/matching/go-to-table';
import { GAME_ICONS } from '@/features/room-activities/game-icons';
import { type OwnTable, ownTable } from '@/features/table-games/table-deeds';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { onGameResult, onTableGameEvent } from '@/lib/event-buses';
import { tapFirmly } from '@/lib/platform/haptics';
import { useEvent } from '@/lib/use-event';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { useScreenFocus } from '@/ui/use-active';
import { QUICK_MATCHES } from './lists';
import { tabStyles } from './styles';

const OWN_TABLE = ['own-table'];
const END_EVENTS = ['TABLE_GAME_FINISHED', 'GAME_RESULT'];

function goBackTo(table: OwnTable): Promise<void> {
  tapFirmly();
  return returnToTable(table);
}

/** The user's running match, with a button to return to it. */
export function OwnMatch({ onAppear }: { onAppear: () => void }) {
  const { t } = useTranslation('games');
  const styles = tabStyles(useScale().scale);
  const isInFront = useScreenFocus();
  const cache = useQueryClient();
  const { data: match } = useQuery({
    queryKey: OWN_TABLE,
    queryFn: ownTable,
    enabled: isInFront,
    staleTime: 0,
  });
  useEffect(() => {
    // Not `refetch`: it would wait for a first load that began before the event.
    const reload = () => void cache.invalidateQueries({ queryKey: OWN_TABLE });
    const unsubscribers = [
      onGameResult(reload),
      onTableGameEvent(({ type }) => {
        if (END_EVENTS.includes(type)) reload();
      }),
    ];
    return () => {
      for (const end of unsubscribers) end();
    };
  }, [cache]);
  const matchId = match?._id;
  const appear = useEvent(onAppear);
  useEffect(() => {
    if (matchId) appear();
  }, [matchId]);
  const { busy, run } = useOneAtATime();
  if (!match) return null;
  const game = QUICK_MATCHES.find(({ id }) => id === match.gameType)?.label ?? match.gameType;
  return (
    <Pressable
      accessibilityState={{ disabled: busy, busy }}
      disabled={busy}
      onPress={() => void run(() => goBackTo(match))}
      style={[styles.own, gradient(diagonal([hues.violet[700], '#3A1590']))]}
    >
      <Image source={GAME_ICONS[match.gameType]} contentFit="contain" style={styles.pillIcon} />
      <View style={styles.titles}>
        <Text numberOfLines={1} style={styles.ownTitle}>
          {t('ownMatch.title', { game })}
        </Text>
        <Text numberOfLines={1} style={styles.ownLine}>
          {t('ownMatch.line')}
        </Text>
      </View>
      <View style={styles.ownBack}>
        <Text style={styles.ownBackText}>{t('ownMatch.back')}</Text>
      </View>
    </Pressable>
  );
}
