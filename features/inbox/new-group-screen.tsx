import { FlashList, type ListRenderItemInfo } from '@shopify/flash-list';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { Friend } from '@/features/friends/api';
import { friendsQuery } from '@/features/social/relations';
import { listOf } from '@/lib/api/json';
import { shortId } from '@/lib/short-id';
import { Avatar } from '@/ui/identity/avatar';
import { ListCell } from '@/ui/list-cell';
import { Pressable } from '@/ui/pressable';
import { EmptyState } from '@/ui/primitives/empty-state';
import { Loaded } from '@/ui/primitives/loaded';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { SearchField } from '@/ui/primitives/search-field';
import { SkeletonList } from '@/ui/primitives/skeleton-list';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { Field } from './field';
import { findFriendsByNameOrId } from './find-friends';
import { Tick } from './group/tick';
import { MAX_MEMBERS, useNewGroup } from './group/use-new-group';
import { PickerScreen } from './picker-screen';

const keyOf = ({ userId }: Friend) => userId;

export function NewGroupScreen() {
  const { t } = useTranslation('chat');
  const group = useNewGroup();
  const [filter, setFilter] = useState('');
  const friends = useQuery(friendsQuery);
  const { memberIds } = group;

  const renderFriend = ({ item }: ListRenderItemInfo<Friend>) => (
    <FriendRow
      friend={item}
      isChosen={memberIds.includes(item.userId)}
      onPress={() => group.toggle(item.userId)}
    />
  );
  const head = (
    <View style={styles.form}>
      <Pressable disabled={group.isUploading} onPress={() => void group.pickAvatar()} style={styles.picture}>
        {group.avatarUrl ? (
          <Avatar size={60} shape="square" uri={group.avatarUrl} label={group.name || 'Group'} />
        ) : (
          <View style={styles.noPicture}>
            {group.isUploading ? (
              <ActivityIndicator color={colors.accent.gold} />
            ) : (
              <Text style={styles.camera}>📷</Text>
            )}
          </View>
        )}
        <View style={styles.texts}>
          <Text style={styles.name}>{t('groupPictureOptional')}</Text>
          <Text style={styles.detail}>
            {t(group.avatarUrl ? 'tapToChangePicture' : 'tapToChoosePicture')}
          </Text>
        </View>
      </Pressable>
      <Field
        label={t('groupName')}
        value={group.name}
        onChangeText={group.setName}
        placeholder="e.g. VIP Club, Night Owls, Desi Gang"
      />
      <Field
        label={t('descriptionOptional')}
        value={group.description}
        onChangeText={group.setDescription}
        placeholder="What is this group about?"
        multiline
      />
      <Text style={styles.label}>{`Select Members (${memberIds.length}/${MAX_MEMBERS} selected)`}</Text>
      <SearchField placeholder="Filter friends by name or ID..." value={filter} onChangeText={setFilter} />
    </View>
  );
  return (
    <PickerScreen title={t('newGroup')} hasBegun={group.hasBegun}>
      <FlashList
        data={findFriendsByNameOrId(listOf(friends.data), filter)}
        extraData={memberIds}
        renderItem={renderFriend}
        keyExtractor={keyOf}
        CellRendererComponent={ListCell}
        keyboardShouldPersistTaps="handled"
        style={styles.list}
        ListHeaderComponent={head}
        ListEmptyComponent={
          <Loaded of={friends} waiting={<SkeletonList rowHeight={64} avatarSize={42} />}>
            <EmptyState
              icon="👥"
              title={
                filter.trim()
                  ? 'No friends match your search.'
                  : 'Add friends first to invite them to a group.'
              }
            />
          </Loaded>
        }
      />
      {group.error && (
        <Text accessibilityLiveRegion="polite" style={styles.error}>
          {group.error}
        </Text>
      )}
      <PrimaryButton
        label={`Create Group (${memberIds.length + 1} members)`}
        disabled={!group.canCreate}
        loading={group.isCreating}
        onPress={() => void group.create()}
      />
    </PickerScreen>
  );
}

interface FriendRowProps {
  friend: Friend;
  isChosen: boolean;
  onPress: () => void;
}

function FriendRow({ friend, isChosen, onPress }: FriendRowProps) {
  const { userId, displayId, displayName, username } = friend;
  return (
    <Pressable accessibilityRole="checkbox" aria-checked={isChosen} onPress={onPress} style={styles.row}>
      <Avatar size={42} label={displayName || username} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {displayName || username}
        </Text>
        <Text numberOfLines={1} style={styles.detail}>
          {`ID: ${displayId || shortId(userId)}`}
        </Text>
      </View>
      <Tick isOn={isChosen} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1, marginBottom: 12 },
  form: { gap: 8, paddingBottom: 8 },
  picture: { flexDirection: 'row', alignItems: 'center', gap: 14, marginBottom: 4 },
  noPicture: {
    width: 60,
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: colors.border.gold,
  },
  camera: { fontSize: 24, lineHeight: 32 },
  label: { marginTop: 6, fontSize: 13, lineHeight: 18, fontWeight: '700', color: colors.text.soft },
  row: { height: 62, flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 1 },
  name: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: colors.text.bright },
  detail: { fontSize: 12.5, lineHeight: 18, color: colors.text.quiet },
  error: { marginBottom: 8, fontSize: 13, lineHeight: 18, textAlign: 'center', color: colors.status.danger },
});
