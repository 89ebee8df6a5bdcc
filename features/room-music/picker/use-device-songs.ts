/*
 * Asks for the current access to the phone's music on mount and, if it is granted, reads the songs
 * page after page into state. `requestAccess` goes the same way, but asks the user first. Songs
 * appear as each page arrives, and nothing touches the state once the component has unmounted.
 */
import { useEffect, useRef, useState } from 'react';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { type DeviceSong, type MusicAccess, musicFiles } from '@/lib/platform/media-library';
import { useEvent } from '@/lib/use-event';

export const DEVICE_SONG_PAGE_SIZE = 250;

/** Loads the phone's songs page by page, once the user has granted access. */
export function useDeviceSongs() {
  const [access, setAccess] = useState<MusicAccess | 'checking'>('checking');
  const [songs, setSongs] = useState<DeviceSong[]>([]);
  const [isLoading, setLoading] = useState(false);
  const isClosed = useRef(false);

  const loadAllPages = async () => {
    setLoading(true);
    try {
      let cursor: string | null = null;
      do {
        const page = await musicFiles.page(cursor, DEVICE_SONG_PAGE_SIZE);
        if (isClosed.current) return;
        // Fixed before `cursor` moves on, because React may run the updater below later. The first
        // page replaces the list, so that loading again doesn't append to old songs.
        const isFirst = cursor === null;
        setSongs((held) => (isFirst ? page.songs : [...held, ...page.songs]));
        cursor = page.next;
      } while (cursor !== null);
    } catch (error) {
      if (isClosed.current) return;
      const reason = (error as Error)?.message || 'Something went wrong while reading your music.';
      AppAlert.alert("Couldn't read songs", reason);
    }
    // Also reached after an error; the pages read until then stay listed.
    setLoading(false);
  };
  const loadIfAllowed = async (answer: Promise<MusicAccess>) => {
    // A failed check counts as missing permission.
    const given = await answer.catch(() => 'needsPermission' as const);
    if (isClosed.current) return;
    setAccess(given);
    if (given === 'ready') await loadAllPages();
  };

  const open = useEvent(() => loadIfAllowed(musicFiles.access()));
  useEffect(() => {
    // The ref outlives a repeated run of the effect, as in Strict Mode, so the earlier cleanup
    // must be undone.
    isClosed.current = false;
    void open();
    return () => {
      isClosed.current = true;
    };
  }, []);

  // Two loads at a time would list most songs twice.
  const { run } = useOneAtATime();
  return { access, songs, isLoading, requestAccess: () => run(() => loadIfAllowed(musicFiles.ask())) };
}
