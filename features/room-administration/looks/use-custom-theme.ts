// Lets owners use a picture or video of their own as the room's background.
import { useQuery } from '@tanstack/react-query';
import { deleteCustomRoomTheme, setCustomRoomTheme } from '@/features/rooms/api';
import { getResolvedPerks } from '@/features/vip/api';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { showOutcome, showServerError } from '@/lib/api/server-error';
import { tapSuccess } from '@/lib/platform/haptics';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { unlocksWallpaper } from '@/shared/room-levels';
import { useRoomStore } from '@/store/room.store';
import { changeLook } from './change-look';
import { pickDynamicCustomTheme, pickStaticCustomTheme } from './own-look';

const KINDS = {
  image: {
    perk: 'canCustomRoomTheme',
    rule: 'A custom room theme needs VIP 3 or SVIP 5 (or above).',
    pick: pickStaticCustomTheme,
    done: 'Your room now uses your image as its theme.',
    failed: 'Could not set the custom theme.',
  },
  video: {
    perk: 'canAnimatedRoomTheme',
    rule: 'A dynamic room theme needs VIP 5 or SVIP 8 (or above).',
    pick: pickDynamicCustomTheme,
    done: 'Your room now plays your video loop as its theme.',
    failed: 'Could not set the dynamic theme.',
  },
} as const;

/** In rooms of the highest level, owners may use a picture without the VIP perk. */
const isEarned = () => unlocksWallpaper(useRoomStore.getState().roomLevelStats?.level ?? 1);

export function useCustomTheme(roomId: string, onThemeChanged: () => void) {
  const { busy, run } = useOneAtATime();
  const { data: known } = useQuery({ queryKey: APP_QUERY_KEYS.user.vipPerks, queryFn: getResolvedPerks });

  const upload = async (kind: keyof typeof KINDS) => {
    const { perk, rule, pick, done, failed } = KINDS[kind];
    try {
      const { perks, vipTier = 0, svipTier = 0 } = known ?? (await getResolvedPerks());
      if (!perks?.[perk] && !(kind === 'image' && isEarned())) {
        AppAlert.alert('VIP required', `${rule} You are VIP ${vipTier} / SVIP ${svipTier}.`);
        return;
      }
      const prepare = await pick();
      if (!prepare) return;
      await run(async () => {
        const theme = await prepare();
        if (!theme) return;
        await changeLook(
          roomId,
          () => setCustomRoomTheme(roomId, theme),
          ({ url, posterUrl = null }) => ({ customTheme: { kind, url, posterUrl } }),
        );
        onThemeChanged();
        tapSuccess();
        AppAlert.alert('Theme updated', done);
      });
    } catch (error) {
      showOutcome(error, 'Upload failed', failed);
    }
  };

  const handleUploadCustomTheme = () =>
    AppAlert.alert('Custom room theme', 'What do you want to upload?', [
      { text: 'Static image', onPress: () => void upload('image') },
      { text: 'Dynamic (video loop)', onPress: () => void upload('video') },
      { text: 'Cancel', style: 'cancel' },
    ]);

  const handleClearCustomTheme = () =>
    run(async () => {
      try {
        await changeLook(
          roomId,
          () => deleteCustomRoomTheme(roomId),
          () => ({ customTheme: null }),
        );
        onThemeChanged();
        tapSuccess();
      } catch (error) {
        showServerError(error, 'Failed to clear the custom theme');
      }
    });

  return { busy, handleUploadCustomTheme, handleClearCustomTheme };
}
