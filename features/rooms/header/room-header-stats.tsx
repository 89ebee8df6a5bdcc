/*
 * Draws the lower row of the room header: gift total, level, voice status and champion. Figures
 * from the room store replace the initial ones given as props as soon as the store has them. Voice
 * trouble or a current champion makes the row wider. The same test of voice trouble decides on
 * that width and on the retry button, so the two appear together.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { useWindowDimensions, View } from 'react-native';
import { getTruthfulVoiceStatus } from '@/features/voice/voice-status';
import { useIsInFuture } from '@/hooks/use-is-in-future';
import { formatCompactNumber } from '@/lib/formatters';
import type { PinnedAvatar } from '@/shared/wire/room';
import { type RoomStore, useRoomStore } from '@/store/room.store';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { openRoomSheet } from '../room-modals.store';
import { createRoomHeaderStatsAndVoiceStyles } from './header-styles';
import { RoomLevelBadge } from './room-level-badge';

/** Share of the window's width that the left side of the header may take. */
export const LEFT_SHARE = 0.56;
/** This row's share of the width when it shows a voice error or the champion. Nothing else is to its right. */
const WIDE_SHARE = 0.85;

interface RoomHeaderStatsAndVoiceProps {
  /**
   * Shown until the store holds a value, like `initialLevel`.
   */
  initialLifetimeGiftedValue?: number;
  initialLevel?: number;
  /**
   * Shown only while its `expiresAt` lies in the future.
   */
  pinnedAvatar?: PinnedAvatar | null;
}

/** The value of the room's gifts, its level, the state of the voice connection, and the room's champion. */
export const RoomHeaderStatsAndVoice = memo(function RoomHeaderStatsAndVoice({
  initialLifetimeGiftedValue = 0,
  initialLevel = 1,
  pinnedAvatar,
}: RoomHeaderStatsAndVoiceProps) {
  const { t } = useTranslation('rooms');
  const { scale } = useScale();
  const styles = createRoomHeaderStatsAndVoiceStyles(scale);
  const { width } = useWindowDimensions();
  // Uses `??` so that a stored 0 counts: with 0 in the store and 500 in the props, 0 is shown.
  const gifted = useRoomStore((s) => s.roomLevelStats?.lifetimeGiftedValue) ?? initialLifetimeGiftedValue;
  const level = useRoomStore((s) => s.roomLevelStats?.level) ?? initialLevel;
  // The hook runs even without an avatar, since hooks can't be conditional; it then gets
  // undefined.
  const hasChampion = useIsInFuture(pinnedAvatar?.expiresAt);
  const hasTrouble = useRoomStore(hasVoiceTrouble);

  // In a window 400 wide, the row is exactly 340 wide with trouble or a champion, and otherwise
  // takes what it needs up to 224.
  return (
    <View
      style={[
        styles.row,
        hasTrouble || hasChampion
          ? { width: Math.round(width * WIDE_SHARE) }
          : { maxWidth: Math.round(width * LEFT_SHARE) },
      ]}
    >
      <Pressable
        accessibilityLabel={t('openRoomLeaderboard')}
        accessibilityValue={{ text: formatCompactNumber(gifted) }}
        hitSlop={8}
        onPress={() => openRoomSheet('podium')}
        style={styles.trophyBtn}
      >
        <Icon name="trophy" size={12} color={colors.accent.gold} />
        <Text style={styles.trophyTotal}>{formatCompactNumber(gifted)}</Text>
      </Pressable>
      <RoomLevelBadge level={level} size="sm" />
      <VoiceStatus styles={styles} />
      {pinnedAvatar && hasChampion && (
        <View accessible accessibilityLabel={pinnedAvatar.userName} style={styles.championPill}>
          <View style={styles.championFace}>
            <Text style={styles.championCrown}>👑</Text>
            <Avatar
              uri={pinnedAvatar.avatarUrl}
              label={pinnedAvatar.userName}
              avatarFrame={pinnedAvatar.avatarFrame}
              userId={pinnedAvatar.userId}
              size={20}
              animated={false}
            />
          </View>
          <Text numberOfLines={1} style={styles.championName}>
            {pinnedAvatar.userName}
          </Text>
        </View>
      )}
    </View>
  );
});

const RED = hues.red[500];

/**
 * An error counts as trouble whatever the state, even 'connected'. 'connecting' counts too, so the
 * retry button is also there during a first connection. Any other state without an error is no
 * trouble.
 */
const hasVoiceTrouble = ({ voiceError, voiceState }: RoomStore): boolean =>
  Boolean(voiceError) || ['failed', 'reconnecting', 'connecting'].includes(voiceState);

/**
 * Reads the voice fields itself, so a change in quality redraws this part and not the whole row.
 */
function VoiceStatus({ styles }: { styles: ReturnType<typeof createRoomHeaderStatsAndVoiceStyles> }) {
  const { t } = useTranslation('rooms');
  const voiceState = useRoomStore((s) => s.voiceState);
  const voiceQuality = useRoomStore((s) => s.voiceQuality);
  const isVoiceError = useRoomStore((s) => Boolean(s.voiceError));
  const hasTrouble = useRoomStore(hasVoiceTrouble);
  const { statusKey, defaultLabel } = getTruthfulVoiceStatus({
    voiceState,
    voiceQuality,
    isVoiceError,
    hasAudioSession: true,
  });
  // An error outranks the state: a voice that is 'connected' but has an error gets a red dot.
  const hasFailed = isVoiceError || voiceState === 'failed';
  const isGood = voiceState === 'connected' && voiceQuality === 'good';
  // Red is tested first, then green, which needs both a connection and good quality. Everything
  // else is gold, such as 'connecting', or 'connected' with a quality other than 'good'.
  const dot = hasFailed ? RED : isGood ? colors.status.success : colors.accent.gold;
  // A fragment, so that the pill and the button are laid out as direct children of the row. The
  // button fetches `triggerReconnect` from the store when pressed, without subscribing to it.
  return (
    <>
      <View style={styles.voicePill}>
        <View style={[styles.voiceDot, { backgroundColor: dot, boxShadow: `0px 0px 6px ${dot}` }]} />
        <Text numberOfLines={1} style={styles.voiceLabel}>
          {t(statusKey, defaultLabel || 'Voice unavailable')}
        </Text>
      </View>
      {hasTrouble && (
        <Pressable
          hitSlop={8}
          onPress={() => useRoomStore.getState().triggerReconnect()}
          style={styles.retryBtn}
        >
          <Text numberOfLines={1} style={styles.retryText}>
            {t('voiceRetry')}
          </Text>
        </Pressable>
      )}
    </>
  );
}
