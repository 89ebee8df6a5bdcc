// The room that everybody can have one of: founded here, and looked after later.
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { openRoom } from '@/features/room-session/open-room';
import { useSeatLayouts } from '@/features/rooms';
import { createRoom, getMyRoom, updateRoom } from '@/features/rooms/api';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { useRecordForm } from '@/hooks/use-record-form';
import { pickPictures, toJpeg } from '@/lib/platform/pictures';
import { queryClient } from '@/lib/query-client';
import { failureText } from '@/lib/server-error';

const FIRST_TAGS = ['Shayari', 'Chai Pe Charcha'];

export function useRoomForm() {
  const { allowed, defaultLayout } = useSeatLayouts();
  const { data, isLoading } = useQuery({ queryKey: ['rooms', 'mine'], queryFn: getMyRoom, staleTime: 0 });
  const room = data?.room ?? null;
  const form = useRecordForm(room?._id ?? 'new', {
    roomName: room?.roomName ?? '',
    photoUrl: room?.photoUrl ?? null,
    tags: room?.tags?.length ? room.tags : FIRST_TAGS,
    maxSeats: room && allowed.includes(room.maxSeats) ? room.maxSeats : defaultLayout,
  });
  const [error, setError] = useState<string | null>(null);
  const { busy, run } = useOneAtATime();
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

  /** One tag stays in any case. */
  const toggleTag = (tag: string) => {
    if (!tags.includes(tag)) form.set('tags', [...tags, tag]);
    else if (tags.length > 1)
      form.set(
        'tags',
        tags.filter((other) => other !== tag),
      );
  };

  const save = () =>
    run(async () => {
      setError(null);
      const body = { roomName: roomName.trim(), photoUrl: photoUrl ?? undefined, tags };
      try {
        const { _id } = await (room ? updateRoom(room._id, body) : createRoom({ ...body, maxSeats }));
        void queryClient.invalidateQueries({ queryKey: ['rooms', 'mine'] });
        await openRoom(_id);
      } catch (failure) {
        setError(failureText(failure, 'Could not save room'));
      }
    });

  return {
    hasRoom: room !== null,
    isLoading,
    allowed,
    values: form.values,
    setName: (name: string) => form.set('roomName', name),
    setSeats: (seats: number) => form.set('maxSeats', seats),
    pickPhoto,
    toggleTag,
    error,
    isSaving: busy,
    save,
  };
}
