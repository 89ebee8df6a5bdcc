/*
 * Shows one chat line in one of three forms: a centred notice, a centred sentence about an event,
 * or a bubble. MessageRow tests for them in that order, so a line that fits two forms takes the
 * earlier one. For an event it draws the name itself and lets textAfterName word the rest. In
 * events and in other users' bubbles the name can be pressed, provided there is a handler and the
 * sender can be identified.
 */
import type { TFunction } from 'i18next';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { luckyOutcome } from '@/features/rooms';
import type { RoomChatLine } from '@/shared/wire/room-activity';
import { LevelBadges } from '@/ui/identity/level-badges';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { DIM, GOLD } from '../looks/palette';

interface MessageRowProps {
  line: RoomChatLine;
  isOwn: boolean;
  /** Missing if cards of users can't be shown. */
  onPressSender?: (userId: string, name: string) => void;
}

/**
 * Maps a system kind to its translation key in the `games` namespace. A kind that is not listed
 * falls through to the later cases of textAfterName.
 */
const SYSTEM_TEXTS: Record<string, string> = {
  join: 'userJoinedTable',
  leave: 'userLeftTable',
  ready: 'userIsReady',
  bot_added: 'botAdded',
};

/** The text after the sender's name, which is a separate link. */
function textAfterName(line: RoomChatLine, t: TFunction<'games'>): string {
  const { systemKind = '', courtRank, text, isLuckyResult } = line;
  if (isLuckyResult) {
    const outcome = luckyOutcome(line);
    // The `rooms:` prefix leaves the `games` namespace that `t` is bound to.
    return `${t(`rooms:${outcome.verb}`)} ${outcome.text}`;
  }
  // hasOwn keeps a kind such as "constructor" from matching an inherited property. The name is
  // passed empty because the row draws it separately, and trim removes a space it may leave at
  // either end.
  if (Object.hasOwn(SYSTEM_TEXTS, systemKind)) return t(SYSTEM_TEXTS[systemKind]!, { name: '' }).trim();
  // Users with a Royal Patent, a rank that is bought by the month, form the court.
  if (systemKind === 'court_entrance')
    return courtRank ? `${courtRank} enters the court` : 'enters the court';
  // Drops the marker at the start only, in any case: "[System] Hello" becomes "Hello".
  return text.replace(/^\[system\]\s*/i, '');
}

/** A line of the room's chat inside a game. */
export const MessageRow = memo(function MessageRow({ line, isOwn, onPressSender }: MessageRowProps) {
  const { t } = useTranslation('games');
  const userId = String(line.userId ?? '');
  const isAnonymous = line.isAnonymous || userId.startsWith('anon_');
  const press = () => onPressSender?.(userId, line.userName);
  // Has to come before the event branch, because a stopped match is a system line too and would
  // otherwise be shown with a sender's name.
  if (userId === 'system' || (line.isSystem && line.systemKind === 'match_stopped'))
    return <Text style={styles.notice}>{line.text || t('matchStopped')}</Text>;
  if (line.isSystem || line.isLuckyResult) {
    // Bots are excluded here as well. A name that can't be pressed also loses its link style.
    const isKnown = !!onPressSender && !isAnonymous && !userId.startsWith('bot_') && userId !== '';
    return (
      <Text style={styles.event}>
        <Text onPress={isKnown ? press : undefined} style={isKnown ? styles.link : styles.muted}>
          {line.userName}
        </Text>
        {` ${textAfterName(line, t)}`}
      </Text>
    );
  }
  return (
    <View style={[styles.bubble, isOwn ? styles.own : styles.others]}>
      {!isOwn && (
        <View style={styles.sender}>
          <Pressable
            isPlain
            disabled={!onPressSender || isAnonymous || userId === ''}
            hitSlop={6}
            onPress={press}
            style={styles.shrink}
          >
            <Text numberOfLines={1} style={styles.name}>
              {line.userName}
            </Text>
          </Pressable>
          <LevelBadges blueLevel={line.blueLevel ?? 1} pinkLevel={line.pinkLevel ?? 1} size="xs" />
        </View>
      )}
      <Text style={styles.text}>{line.text}</Text>
    </View>
  );
});

const styles = StyleSheet.create({
  notice: {
    marginVertical: 4,
    fontSize: 12,
    lineHeight: 17,
    fontStyle: 'italic',
    color: DIM,
    textAlign: 'center',
  },
  event: {
    alignSelf: 'center',
    maxWidth: '92%',
    marginVertical: 3,
    paddingHorizontal: 12,
    paddingVertical: 3,
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
    fontSize: 12,
    lineHeight: 18,
    color: hues.lilac[100],
    textAlign: 'center',
  },
  link: { fontWeight: '800', color: GOLD },
  muted: { color: DIM },
  bubble: {
    maxWidth: '82%',
    marginVertical: 3,
    paddingHorizontal: 12,
    paddingVertical: 7,
    gap: 2,
    borderRadius: 16,
  },
  own: { alignSelf: 'flex-end', borderBottomEndRadius: 4, backgroundColor: '#6D3BD1' },
  others: {
    alignSelf: 'flex-start',
    borderBottomStartRadius: 4,
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  sender: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  shrink: { flexShrink: 1 },
  name: { fontSize: 12, lineHeight: 17, fontWeight: '800', color: GOLD },
  text: { fontSize: 14, lineHeight: 20, color: hues.white },
});
