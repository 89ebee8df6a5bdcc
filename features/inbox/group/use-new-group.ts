// Founds a group: its name, its picture and whom it begins with.
import { useState } from 'react';
import { createGroupChat } from '@/features/chat/api';
import { choosePicture } from '@/features/social/choose-picture';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { refreshAll } from '@/lib/query-client';
import { CHAT_LIST_KEYS } from '@/lib/query-keys';
import { failureText } from '@/lib/server-error';
import { replaceWithConversation } from '../open-conversation';

/** Besides the founder. */
export const MOST_MEMBERS = 49;

export function useNewGroup() {
  const [name, setName] = useState('');
  const [description, setDescription] = useState('');
  const [avatarUrl, setAvatarUrl] = useState<string | null>(null);
  const [isUploading, setUploading] = useState(false);
  const [memberIds, setMemberIds] = useState<readonly string[]>([]);
  const [error, setError] = useState<string | null>(null);
  const picking = useOneAtATime();
  const creating = useOneAtATime();

  const toggle = (userId: string) => {
    if (memberIds.includes(userId)) setMemberIds(memberIds.filter((id) => id !== userId));
    else if (memberIds.length < MOST_MEMBERS) setMemberIds([...memberIds, userId]);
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

  const create = () =>
    creating.run(async () => {
      setError(null);
      try {
        const { _id } = await createGroupChat({
          name: name.trim(),
          description: description.trim() || undefined,
          avatarUrl: avatarUrl ?? undefined,
          memberIds: [...memberIds],
        });
        void refreshAll(CHAT_LIST_KEYS);
        replaceWithConversation('group', _id);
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
    canCreate: name.trim() !== '' && memberIds.length > 0,
    isCreating: creating.busy,
    create,
  };
}
