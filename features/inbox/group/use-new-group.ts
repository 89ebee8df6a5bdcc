// State of the form for a new group: name, picture and first members.
import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { createGroupChat } from '@/features/chat/api';
import { choosePicture } from '@/features/social/choose-picture';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { failureText } from '@/lib/api/server-error';
import { refreshAll } from '@/lib/query-client';
import { CHAT_LIST_KEYS } from '@/lib/query-keys';
import { replaceWithConversation } from '../open-conversation';

/** Without the creator. */
export const MAX_MEMBERS = 49;

export function useNewGroup() {
  const [name, setName] = useState('');
  const [description, setDescription] = useState('');
  const [avatarUrl, setAvatarUrl] = useState<string | null>(null);
  const [isUploading, setUploading] = useState(false);
  const [memberIds, setMemberIds] = useState<readonly string[]>([]);
  const [error, setError] = useState<string | null>(null);
  const picking = useOneAtATime();
  const creating = useOneAtATime();
  const [createdGroupId, setCreatedGroupId] = useState<string>();
  // Waits until the form has the focus, so that it doesn't replace a screen above it.
  useFocusEffect(
    useCallback(() => {
      if (createdGroupId) replaceWithConversation('group', createdGroupId);
    }, [createdGroupId]),
  );

  const toggle = (userId: string) => {
    if (memberIds.includes(userId)) setMemberIds(memberIds.filter((id) => id !== userId));
    else if (memberIds.length < MAX_MEMBERS) setMemberIds([...memberIds, userId]);
    else setError('Group chat limit is 50 members.');
  };

  const pickAvatar = () =>
    picking.run(async () => {
      try {
        const address = await choosePicture({
          refusal: ['Permission Needed', 'Please grant photo library access to choose a group picture.'],
          fileName: 'new_group_avatar.jpg',
          onChosen: () => setUploading(true),
        });
        if (address) setAvatarUrl(address);
      } catch (failure) {
        setError(failureText(failure, 'Failed to upload picture'));
      } finally {
        setUploading(false);
      }
    });

  const enter = ({ _id }: { _id: string }) => {
    void refreshAll(CHAT_LIST_KEYS);
    setCreatedGroupId(_id);
  };
  const create = () =>
    creating.run(async () => {
      setError(null);
      try {
        const group = {
          name: name.trim(),
          description: description.trim() || undefined,
          avatarUrl: avatarUrl ?? undefined,
          memberIds: [...memberIds],
        };
        // If all responses are lost, the group may be found later. Then `createGroupChat` calls `enter` itself.
        enter(await createGroupChat(group, enter));
      } catch (failure) {
        setError(failureText(failure, 'Could not create group'));
      }
    });

  return {
    name,
    setName,
    description,
    setDescription,
    avatarUrl,
    isUploading,
    pickAvatar,
    memberIds,
    toggle,
    error,
    hasBegun: `${name}${description}`.trim() !== '' || avatarUrl !== null || memberIds.length > 0,
    canCreate: name.trim() !== '' && memberIds.length > 0,
    isCreating: creating.busy,
    create,
  };
}
