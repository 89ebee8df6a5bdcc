import { memo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import type { ServerMessage, SharedMediaType } from '@/shared/wire/chat';
import { Icon } from '@/ui/icon';
import { SafeImage } from '@/ui/identity/safe-image';
import { Pressable } from '@/ui/pressable';
import { Tabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { listSharedMedia } from './api';
import { DocumentAttachment, ExpiredMedia, VoiceNote } from './attachments';
import { ChatSheet, ListState, MoreSpinner } from './tools/chat-sheet';
import { usePages } from './tools/use-pages';

const TABS = [
  { key: 'image', label: 'Photos', icon: '🖼️' },
  { key: 'voice', label: 'Voice', icon: '🎤' },
  { key: 'document', label: 'Documents', icon: '📄' },
  { key: 'links', label: 'Links', icon: '🔗' },
] as const satisfies { key: SharedMediaType; label: string; icon: string }[];

interface SharedMediaGallerySheetProps {
  visible: boolean;
  chatKey: string;
  onClose: () => void;
  /** If missing, pressing a photo or link only closes the sheet. */
  onSelectMessage?: (messageId: string) => void;
}

/** All photos, voice messages, documents and links of a chat. */
export const SharedMediaGallerySheet = memo(({ visible, ...props }: SharedMediaGallerySheetProps) =>
  visible ? <Gallery {...props} /> : null,
);

const idOf = ({ _id, id }: ServerMessage) => _id ?? id ?? '';

function Gallery({ chatKey, onClose, onSelectMessage }: Omit<SharedMediaGallerySheetProps, 'visible'>) {
  const { t } = useTranslation('chat');
  const [kind, setKind] = useState<SharedMediaType>('image');
  const { pages, items, loadMore } = usePages(
    `${chatKey} ${kind}`,
    (cursor) => listSharedMedia(chatKey, kind, { limit: 20, cursor }),
    idOf,
  );
  const select = (item: ServerMessage) => {
    onSelectMessage?.(idOf(item));
    onClose();
  };
  return (
    <ChatSheet title={t('Shared media')} onClose={onClose} height="80%" minHeight={360}>
      <Tabs
        look="violet"
        tabs={TABS.map(({ key, label }) => ({ key, label: t(label) }))}
        activeKey={kind}
        onSelect={setKind}
        style={styles.tabs}
      />
      {items.length === 0 ? (
        <ListState of={[pages]} icon={TABS.find(({ key }) => key === kind)!.icon} text={t('noMessages')} />
      ) : (
        <FlatList
          // FlatList can't change its number of columns.
          key={kind === 'image' ? 'grid' : 'rows'}
          numColumns={kind === 'image' ? 3 : 1}
          data={items}
          keyExtractor={idOf}
          initialNumToRender={12}
          // Each voice message of unknown length loads a player. Android gives the application 40, voices in rooms included.
          windowSize={kind === 'voice' ? 3 : undefined}
          onEndReached={loadMore}
          onEndReachedThreshold={0.4}
          ListFooterComponent={pages.isFetchingNextPage ? MoreSpinner : null}
          contentContainerStyle={styles.list}
          renderItem={({ item }) => <Item kind={kind} item={item} onSelect={select} />}
        />
      )}
    </ChatSheet>
  );
}

interface ItemProps {
  kind: SharedMediaType;
  item: ServerMessage;
  onSelect: (item: ServerMessage) => void;
}

function Item({ kind, item, onSelect }: ItemProps) {
  const { t } = useTranslation('chat');
  const { mediaUrl, mediaExpired, mediaDurationMs, mediaName, mediaSize, content } = item;
  if (kind === 'links')
    return (
      <Pressable onPress={() => onSelect(item)} style={[styles.row, styles.link]}>
        <Icon name="link" size={18} color={colors.accent.gold} />
        <Text numberOfLines={2} style={styles.linkText}>
          {content}
        </Text>
      </Pressable>
    );
  if (!mediaUrl || mediaExpired)
    return (
      <View style={kind === 'image' ? styles.cell : styles.row}>
        <ExpiredMedia kind={kind} />
      </View>
    );
  if (kind === 'image')
    return (
      <Pressable accessibilityLabel={t('openPhoto')} onPress={() => onSelect(item)} style={styles.cell}>
        <SafeImage
          source={mediaUrl}
          fallback={null}
          recyclingKey={mediaUrl}
          contentFit="cover"
          style={styles.thumbnail}
        />
      </Pressable>
    );
  return (
    <View style={styles.row}>
      {kind === 'voice' ? (
        <VoiceNote url={mediaUrl} durationMs={mediaDurationMs} isMine={false} />
      ) : (
        <DocumentAttachment url={mediaUrl} name={mediaName} size={mediaSize} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: { marginHorizontal: 12, marginVertical: 10 },
  list: { paddingHorizontal: 12, paddingBottom: 12 },
  cell: { width: '33.33%', aspectRatio: 1, padding: 3, justifyContent: 'center' },
  thumbnail: { flex: 1, borderRadius: 10, backgroundColor: colors.surface.faint },
  row: {
    marginBottom: 8,
    padding: 12,
    borderRadius: 14,
    backgroundColor: colors.surface.faint,
  },
  link: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  linkText: { flex: 1, fontSize: 14, lineHeight: 20, color: colors.accent.gold },
});
