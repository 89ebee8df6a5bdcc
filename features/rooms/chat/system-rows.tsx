// Rows for lines without a sender's bubble: arrivals, gifts and results of lucky emojis.

import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { type StyleProp, type TextStyle, View } from 'react-native';
import { isAnonymousId } from '@/shared/anonymous-id';
import { coinSideLabel, parseLuckyNumberKey } from '@/shared/lucky-number';
import { nameInColor } from '@/ui/identity/plain-color';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { CoinSideMark, LuckyNumberBadge } from '../lucky-badges';
import { getRoomChatStreamStyles } from './chat-styles';
import { luckyOutcome } from './lucky-outcome';
import { type RowProps, useSender } from './use-sender';

const PICTURE_SIZE = 22;
const NAME_SLOP = 6;

interface NameProps {
  name: string;
  style: StyleProp<TextStyle>;
  onPress?: () => void;
}

function Name({ name, style, onPress }: NameProps) {
  const text = (
    <Text numberOfLines={1} style={style}>
      {name}
    </Text>
  );
  if (!onPress) return text;
  return (
    <Pressable hitSlop={NAME_SLOP} onPress={onPress}>
      {text}
    </Pressable>
  );
}

export const SystemRow = memo(function SystemRow({ line, onPressAvatar }: RowProps) {
  const styles = getRoomChatStreamStyles(useScale().scale);
  const { userId, userName, text, isAnonymous } = line;
  const isSomebody = userId && userId !== 'system' && !isAnonymousId(userId) && !isAnonymous;
  const isGift = line.isGiftAnnouncement;
  const isTakeover = line.isCrownTakeover && !isGift;
  return (
    <View style={styles.row}>
      <View style={[styles.system, isTakeover && styles.takeover, isGift && styles.gift]}>
        {!!userName && (
          <Name
            name={userName}
            onPress={isSomebody && onPressAvatar ? () => onPressAvatar(userId, userName) : undefined}
            style={[styles.systemName, isTakeover && styles.takeoverName, isGift && styles.giftName]}
          />
        )}
        <Text style={[styles.systemText, isTakeover && styles.takeoverText, isGift && styles.giftText]}>
          {text}
        </Text>
      </View>
    </View>
  );
});

export const LuckyRow = memo(function LuckyRow({ line, identity, onPressAvatar }: RowProps) {
  const { t } = useTranslation('rooms');
  const styles = getRoomChatStreamStyles(useScale().scale);
  const { name, nameColor } = useSender(line, identity);
  const { verb, text } = luckyOutcome(line);
  return (
    <View style={styles.row}>
      <View style={[styles.system, styles.lucky]}>
        <Name
          name={name}
          onPress={() => onPressAvatar?.(line.userId, name)}
          style={[styles.systemName, nameInColor(nameColor)]}
        />
        <Text style={styles.systemText}>{t(verb)}</Text>
        <View style={styles.outcome}>
          {line.luckyOutcomeEmojiKey && <OutcomePicture emojiKey={line.luckyOutcomeEmojiKey} />}
          <Text numberOfLines={1} style={styles.outcomeText}>
            {text}
          </Text>
        </View>
      </View>
    </View>
  );
});

function OutcomePicture({ emojiKey }: { emojiKey: string }) {
  const number = parseLuckyNumberKey(emojiKey);
  const side = coinSideLabel(emojiKey);
  return (
    <View style={{ width: PICTURE_SIZE, height: PICTURE_SIZE }}>
      {number === null ? (
        <AssetImage uri={emojiKey} width={PICTURE_SIZE} height={PICTURE_SIZE} />
      ) : (
        <LuckyNumberBadge value={number} size={PICTURE_SIZE} />
      )}
      {side && <CoinSideMark label={side} size={PICTURE_SIZE} />}
    </View>
  );
}
