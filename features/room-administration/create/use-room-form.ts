// The form with which users create their room, and edit it later. Everybody can have one room.
import { useQuery } from '@tanstack/react-query';
import { useNavigation } from 'expo-router';
import { useState } from 'react';
import { openRoom } from '@/features/room-session/open-room';
import { useSeatLayouts } from '@/features/rooms';
import { createRoom, getMyRoom, updateRoom } from '@/features/rooms/api';
import { useDeed } from '@/hooks/use-deed';
import { useRecordForm } from '@/hooks/use-record-form';
import { failureText } from '@/lib/api/server-error';
import { goBackOrParent } from '@/lib/navigation';
import { pickPictures, toJpeg } from '@/lib/platform/pictures';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useRoomStore } from '@/store/room.store';

const FIRST_TAGS = ['Shayari', 'Chai Pe Charcha'];

export function useRoomForm() {
  const navigation = useNavigation();
  const { allowed, defaultLayout } = useSeatLayouts();
  const load = useQuery({ queryKey: APP_QUERY_KEYS.rooms.own, queryFn: getMyRoom, staleTime: 0 });
  const room = load.data?.room ?? null;
  const form = useRecordForm(room?._id ?? 'new', {
    roomName: room?.roomName ?? '',
    photoUrl: room?.photoUrl ?? null,
    tags: room?.tags?.length ? room.tags : FIRST_TAGS,
    maxSeats: room && allowed.includes(room.maxSeats) ? room.maxSeats : defaultLayout,
  });
  // An error from before the room existed no longer applies once it exists.
  const [failure, setFailure] = useState<{ text: string; roomId?: string }>();
  const setError = (text: string) => setFailure({ text, roomId: room?._id });
  const { roomName, photoUrl, tags, maxSeats } = form.values;

  const pickPhoto = async () => {
    try {
      const [picture] = await pickPictures({ frame: [1, 1] });
      if (!picture) return;
      form.set('photoUrl', (await toJpeg(picture, { width: 512, height: 512, quality: 0.8 })).dataUri);
    } catch {
      setError('Could not access photo library');
    }
  };

  /** At least one tag stays selected. */
  const toggleTag = (tag: string) => {
    if (!tags.includes(tag)) form.set('tags', [...tags, tag]);
    else if (tags.length > 1)
      form.set(
        'tags',
        tags.filter((other) => other !== tag),
      );
  };

  const { busy, run } = useDeed(
    async (_activeRoomId: string | null) => {
      setFailure(undefined);
      const body = { roomName: roomName.trim(), photoUrl: photoUrl ?? undefined, tags };
      const { _id } = await (room ? updateRoom(room._id, body) : createRoom({ ...body, maxSeats }));
      return _id;
    },
    {
      // Reloaded after a lost response, too: if the room was created, the form then knows it.
      changes: [APP_QUERY_KEYS.rooms.own],
      failure: (reason) => setError(failureText(reason, 'Could not save room')),
      onDone: (roomId, roomBefore) => {
        const { activeRoomId } = useRoomStore.getState();
        // Closes the form first, because leaving the room must not lead back to it.
        if (navigation.isFocused()) goBackOrParent('/(tabs)');
        // The user has closed the form, and may be speaking in another room by now.
        else if (activeRoomId && activeRoomId !== roomBefore) return;
        void openRoom(roomId);
      },
    },
  );

  return {
    hasRoom: room !== null,
    /** The query that tells whether the user already has a room. */
    load,
    allowedSeats: allowed,
    values: form.values,
    setName: (name: string) => form.set('roomName', name),
    setSeats: (seats: number) => form.set('maxSeats', seats),
    pickPhoto,
    toggleTag,
    error: failure && failure.roomId === room?._id ? failure.text : null,
    isSaving: busy,
    save: () => void run(useRoomStore.getState().activeRoomId),
  };
}
