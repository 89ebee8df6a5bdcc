// Shows the files in chat messages.

import { StyleSheet, View } from 'react-native';
import { useSoundPlayer } from '@/lib/platform/sound-player';
import { openWebPage } from '@/lib/platform/web-page';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues, radii, spacing, typography } from '@/ui/theme';
import { fileSizeLabel, lengthLabel } from './bubble/attachment-labels';
import { LONG_PRESS_MS } from './bubble/long-press';

interface AttachmentProps {
  url: string;
  /** Opens the message's menu. Without it, the attachment would take a long press for a press. */
  onLongPress?: () => void;
}

interface DocumentAttachmentProps extends AttachmentProps {
  name?: string | null;
  size?: number | null;
}

/** Characters that reverse the text after them: they can make "fdp.apk" look like "kpa.pdf". */
const TURNING_MARKS = /[\u202a-\u202e\u2066-\u2069]/g;

/** A document. Pressing it opens the phone's viewer. The end of the name stays visible, as it shows the type. */
export function DocumentAttachment({ url, name, size, onLongPress }: DocumentAttachmentProps) {
  const sizeLabel = fileSizeLabel(size);
  return (
    <Pressable
      accessibilityLabel={`Open ${name || 'document'}`}
      delayLongPress={LONG_PRESS_MS}
      onPress={() => openWebPage(url)}
      onLongPress={onLongPress}
      style={styles.row}
    >
      <View style={styles.symbol}>
        <Icon name="document-text-outline" size={28} color={colors.accent.gold} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} ellipsizeMode="middle" style={styles.name}>
          {name?.replace(TURNING_MARKS, '').replace(/\s+/g, ' ') || 'Document'}
        </Text>
        {sizeLabel !== '' && <Text style={styles.detail}>{sizeLabel}</Text>}
      </View>
    </Pressable>
  );
}

const ICONS: Record<string, string> = { voice: '🎤', document: '📄' };

/** Replaces a file that the server has deleted. */
export const ExpiredMedia = ({ kind }: { kind: string }) => (
  <Text style={styles.detail}>{`${ICONS[kind] ?? '📷'} This file expired (files are kept for 7 days)`}</Text>
);

interface VoiceNoteProps extends AttachmentProps {
  durationMs?: number | null;
  isMine: boolean;
}

export function VoiceNote({ url, durationMs, isMine, onLongPress }: VoiceNoteProps) {
  // Without a length in the message, the file has to be loaded to show one.
  const { isPlaying, position, duration, toggle } = useSoundPlayer(url, !!durationMs);
  const length = (durationMs ?? 0) / 1000 || duration;
  const isUnderWay = isPlaying || position > 0;
  const played = length > 0 ? Math.min(1, position / length) : 0;
  return (
    <Pressable
      accessibilityLabel={isPlaying ? 'Pause voice message' : 'Play voice message'}
      delayLongPress={LONG_PRESS_MS}
      onPress={toggle}
      onLongPress={onLongPress}
      style={styles.row}
    >
      <Icon
        name={isPlaying ? 'pause-circle' : 'play-circle'}
        size={32}
        color={isMine ? colors.text.primary : colors.accent.gold}
      />
      <View style={styles.track}>
        <View style={[styles.played, { width: `${played * 100}%` }]} />
      </View>
      <Text style={[styles.detail, isMine && styles.ownDetail]}>
        {lengthLabel(isUnderWay ? position : length)}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { minWidth: 160, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  symbol: { flexShrink: 0 },
  texts: { flexShrink: 1 },
  name: { ...typography.body, color: colors.text.primary },
  detail: { ...typography.caption, color: colors.text.secondary },
  ownDetail: { color: 'rgba(255, 255, 255, 0.85)' },
  track: {
    flex: 1,
    minWidth: 60,
    height: 3,
    borderRadius: radii.xs,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.35)',
  },
  played: { height: 3, backgroundColor: hues.white },
});
