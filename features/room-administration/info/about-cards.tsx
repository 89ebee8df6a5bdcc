// Cards with the room's family, its owner and its notice.

import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { DEFAULT_ROOM_NOTICE } from '@/features/rooms/api';
import { tapLightly } from '@/lib/platform/haptics';
import type { RoomInfo } from '@/shared/wire/room-administration';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { Card } from '../settings/card';

export function FamilyCard({ clan: { tag, name, level } }: { clan: NonNullable<RoomInfo['clan']> }) {
  const { t } = useTranslation('rooms');
  return (
    <Card title={t('officialFamily')}>
      <View style={styles.row}>
        <Text style={styles.badge}>{tag || 'FAM'}</Text>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <Text style={styles.line}>{`Family Level ${level || 1}`}</Text>
        </View>
      </View>
    </Card>
  );
}

interface OwnerCardProps {
  owner: RoomInfo['owner'];
  onOpen?: (userId: string) => void;
}

export function OwnerCard({ owner, onOpen }: OwnerCardProps) {
  const { t } = useTranslation('rooms');
  const { userId, displayName, avatarUrl, avatarFrame, blueLevel, pinkLevel, svipTier = 0 } = owner;
  return (
    <Card title={t('roomOwner1')}>
      <Pressable
        accessibilityLabel="Open owner profile"
        onPress={() => {
          tapLightly();
          onOpen?.(userId);
        }}
        style={styles.row}
      >
        <Avatar size={44} uri={avatarUrl} frame={avatarFrame} userId={userId} label={displayName} />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.name}>
            {displayName}
          </Text>
          <View style={styles.tags}>
            <Text style={[styles.tag, styles.blue]}>{`Blue Lv.${blueLevel ?? 1}`}</Text>
            <Text style={[styles.tag, styles.pink]}>{`Pink Lv.${pinkLevel ?? 1}`}</Text>
            {svipTier > 0 && <Text style={[styles.tag, styles.svip]}>{`SVIP ${svipTier}`}</Text>}
          </View>
        </View>
        <Icon name="chevron-forward" size={18} color={hues.lilac[600]} />
      </Pressable>
    </Card>
  );
}

export function NoticeCard({ text }: { text?: string }) {
  const { t } = useTranslation('rooms');
  return (
    <Card title={t('roomNotice')}>
      <Text style={styles.notice}>{text?.trim() || DEFAULT_ROOM_NOTICE}</Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  texts: { flex: 1, gap: 4 },
  name: { fontSize: 15.5, lineHeight: 22, fontWeight: '700', color: hues.white },
  line: { fontSize: 12.5, lineHeight: 18, color: hues.lilac[600] },
  badge: {
    minWidth: 52,
    overflow: 'hidden',
    paddingHorizontal: 10,
    borderRadius: 14,
    fontSize: 14,
    lineHeight: 40,
    fontWeight: '900',
    textAlign: 'center',
    color: hues.brown[800],
    backgroundColor: hues.amber[400],
  },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  tag: {
    overflow: 'hidden',
    paddingHorizontal: 8,
    borderRadius: 10,
    fontSize: 11.5,
    lineHeight: 20,
    fontWeight: '700',
  },
  blue: { color: '#b8d3ff', backgroundColor: 'rgba(76, 141, 255, 0.25)' },
  pink: { color: '#ffc4e2', backgroundColor: 'rgba(255, 77, 166, 0.22)' },
  svip: { color: hues.gold[300], backgroundColor: 'rgba(255, 200, 77, 0.2)' },
  notice: { fontSize: 14, lineHeight: 21, color: '#e4dcf8' },
});
