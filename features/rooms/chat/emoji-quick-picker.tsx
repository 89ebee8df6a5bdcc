import { useQuery } from '@tanstack/react-query';
import { memo, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import { getEmojiTabs } from '@/features/rooms/api';
import { AppAlert } from '@/lib/alert';
import { resolveAssetRef } from '@/lib/assets';
import { prefetchPictures } from '@/lib/prefetch-pictures';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { RoomEmoji } from '@/shared/wire/room-administration';
import { Loaded } from '@/ui/primitives/loaded';
import { Tabs } from '@/ui/primitives/tabs';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { radii } from '@/ui/theme';
import { EmojiCell } from './emoji-cell';
import { EMOJI_TABS } from './emoji-names';

export { CP_EMOJI_POSTERS } from './emoji-names';

const FRESH_MS = 300_000;
const COLUMNS = 5;
const NO_EMOJIS: RoomEmoji[] = [];

const isForCouples = ({ locked, unlock }: RoomEmoji) => locked && unlock?.kind === 'cp';

interface EmojiQuickPickerProps {
  visible: boolean;
  onSelectEmoji: (emojiKey: string) => void;
  onClose: () => void;
}

/** The sheet of emojis that seated users can react with. */
export const EmojiQuickPicker = memo(function EmojiQuickPicker(props: EmojiQuickPickerProps) {
  const { visible, onSelectEmoji, onClose } = props;
  const { t } = useTranslation('rooms');
  const [tabId, setTabId] = useState<string>('basic');
  const [heldKey, setHeldKey] = useState<string | null>(null);
  const catalogue = useQuery({
    queryKey: APP_QUERY_KEYS.catalog.emojis,
    queryFn: getEmojiTabs,
    staleTime: FRESH_MS,
  });
  const tab = EMOJI_TABS.find(({ id }) => id === tabId) ?? EMOJI_TABS[0];
  const emojis = catalogue.data?.tabs?.[tabId] ?? NO_EMOJIS;

  useEffect(() => {
    if (!visible) return;
    const addresses = emojis.map(({ key, asset }) => asset?.url ?? resolveAssetRef(key)?.url);
    void prefetchPictures(addresses.filter((address) => typeof address === 'string'));
  }, [visible, emojis]);

  const choose = (emoji: RoomEmoji) => {
    if (isForCouples(emoji)) {
      const level = emoji.unlock?.level;
      AppAlert.alert('Locked Emoji 🔒', `Reach CP Level ${level} with your CP partner to unlock this emoji!`);
      return;
    }
    onSelectEmoji(emoji.key);
    onClose();
  };

  return (
    <RoomSheet visible={visible} onClose={onClose} height="60%" title={`😀 ${t('TavrioEmojis').trim()}`}>
      <Tabs
        tabs={EMOJI_TABS.map(({ id, label }) => ({ key: id, label }))}
        activeKey={tabId}
        onSelect={setTabId}
        style={styles.tabs}
      />
      {tabId === 'cp' && emojis.length > 0 && emojis.every(({ locked }) => locked) && (
        <View style={styles.notice}>
          <Text style={styles.noticeTitle}>{`💞 ${t('cpNoBondTitle')}`}</Text>
          <Text style={styles.noticeText}>{t('cpNoBondExplanation')}</Text>
        </View>
      )}
      <FlatList
        key={tabId}
        data={emojis}
        numColumns={COLUMNS}
        keyExtractor={({ key }) => key}
        extraData={heldKey}
        initialNumToRender={15 / COLUMNS}
        maxToRenderPerBatch={10 / COLUMNS}
        windowSize={3}
        removeClippedSubviews={false}
        columnWrapperStyle={styles.columns}
        contentContainerStyle={styles.grid}
        ListEmptyComponent={<Loaded of={catalogue} />}
        renderItem={({ item }) => (
          <EmojiCell
            emoji={item}
            tab={tab}
            isHeld={item.key === heldKey}
            needsCouple={isForCouples(item)}
            onPress={() => choose(item)}
            onHold={setHeldKey}
          />
        )}
      />
    </RoomSheet>
  );
});

const styles = StyleSheet.create({
  tabs: { marginHorizontal: 16, marginVertical: 12 },
  notice: {
    marginHorizontal: 16,
    marginBottom: 12,
    padding: 12,
    gap: 2,
    borderRadius: radii.md,
    borderWidth: 1,
    borderColor: 'rgba(244, 114, 182, 0.35)',
    backgroundColor: 'rgba(244, 114, 182, 0.12)',
  },
  noticeTitle: { fontSize: 14, lineHeight: 20, fontWeight: '800', color: '#fbcfe8' },
  noticeText: { fontSize: 12, lineHeight: 18, color: '#e9d5e4' },
  columns: { gap: '1.5%' },
  grid: { paddingHorizontal: 12, paddingBottom: 16, rowGap: 10 },
});
