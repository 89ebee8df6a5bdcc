// The ways to change the profile picture. Each returns the new URL, or null if nothing was changed.
import { uploadImageToMediaStorage } from '@/features/social/api';
import { updateMyProfile, uploadAnimatedAvatar } from '@/features/users/api';
import { getResolvedPerks } from '@/features/vip/api';
import { AppAlert } from '@/lib/alert';
import { ApiError } from '@/lib/api/client';
import { showOutcome } from '@/lib/api/server-error';
import { askForPictures, type PickedPicture, pickPictures, toJpeg } from '@/lib/platform/pictures';
import { readFileAsBase64 } from '@/lib/platform/read-file';
import { withoutMetadata } from '@/lib/platform/without-metadata';
import { session } from '@/lib/session';
import { type DefaultAvatarKey, defaultAvatarUrl } from '@/ui/identity/default-avatars';

/**
 * Side in pixels, for the static picture and for the still image of an animated one.
 */
const SIZE = 512;
/**
 * 3 MB is 3,145,728 bytes here. The alert texts below name the limit too, so change them together.
 */
const MAX_ANIMATED_BYTES = 3 * 1024 * 1024;

/** Runs the slow part of a change while the screen shows that it is busy. */
type Busily = <T>(work: () => Promise<T>) => Promise<T | undefined>;

/**
 * Nothing is uploaded, only the key is sent. Errors go to the caller.
 */
export async function chooseDefaultPicture(key: DefaultAvatarKey): Promise<string> {
  const { avatarUrl } = await updateMyProfile({ defaultAvatarKey: key });
  // If the answer has no URL, the one that belongs to the key is used.
  return avatarUrl || defaultAvatarUrl(key);
}

/**
 * Tells the user about a refusal itself, so callers can just stop. `purpose` ends the sentence
 * "Please grant photo library access to ...".
 */
async function mayPick(purpose: string): Promise<boolean> {
  const isAllowed = await askForPictures();
  if (!isAllowed) AppAlert.alert('Permission needed', `Please grant photo library access to ${purpose}.`);
  return isAllowed;
}

/** `apply` sets the uploaded picture as the profile's. */
export async function pickStaticAvatar(
  userId: string,
  busily: Busily,
  apply: (url: string) => Promise<unknown>,
) {
  try {
    if (!(await mayPick('change your profile picture'))) return null;
    const [picture] = await pickPictures({ frame: [1, 1] });
    if (!picture) return null;
    // The `await` matters: with a bare `return`, a failed upload would bypass the catch below and
    // reach the caller.
    return await busily(async () => {
      const { dataUri } = await toJpeg(picture, { width: SIZE, height: SIZE, quality: 0.75 });
      const url = await uploadImageToMediaStorage(dataUri, `avatar_${userId}.jpg`);
      // On a slow line, another user may have signed in meanwhile.
      if (session.userId() !== userId) return null;
      // Storing the file doesn't change the profile yet, this step does. If it fails, the result
      // is null and the preview stays.
      await apply(url);
      return url;
    });
  } catch (error) {
    showOutcome(error, 'Upload Failed', 'Could not upload profile picture.');
    return null;
  }
}

/**
 * Goes by the type or the file extension, not by the content. The URI counts only if there is no
 * file name.
 */
export const isMovingPicture = ({
  mimeType,
  fileName,
  uri,
}: Pick<PickedPicture, 'mimeType' | 'fileName' | 'uri'>) =>
  /gif|webp/.test(mimeType ?? '') || /\.(gif|webp)$/i.test(fileName ?? uri);

/**
 * The perk alone decides. The tiers only fill in the message.
 */
async function mayUseAnimation(): Promise<boolean> {
  const { perks, vipTier = 0, svipTier = 0 } = await getResolvedPerks();
  if (perks?.hasAnimatedAvatar) return true;
  const rule = 'Animated profile pictures need VIP 4 or SVIP 6 (or above).';
  AppAlert.alert('VIP required', `${rule} You are VIP ${vipTier} / SVIP ${svipTier}.`);
  return false;
}

/** The server itself sets the picture. Returns the URL of its still image. */
export async function pickAnimatedAvatar(busily: Busily) {
  try {
    // The rank comes first, so users without the perk aren't asked for access to their photos.
    if (!(await mayUseAnimation()) || !(await mayPick('choose an animated picture'))) return null;
    const [picture] = await pickPictures();
    if (!picture) return null;
    if (!isMovingPicture(picture)) {
      AppAlert.alert(
        'Animated picture needed',
        'Choose a GIF or animated WebP (up to 3 MB, 512 x 512, 4 seconds).',
      );
      return null;
    }
    // An unknown size counts as 0 and passes, as does a file of exactly the limit.
    if ((picture.fileSize ?? 0) > MAX_ANIMATED_BYTES) {
      AppAlert.alert('File too large', 'An animated picture can be at most 3 MB.');
      return null;
    }
    const still = await busily(async () => {
      // A JPEG holds a single frame, so the animation is sent separately, in its own format.
      const poster = await toJpeg(picture, { width: SIZE, height: SIZE, quality: 0.7 });
      const animation = await readFileAsBase64(await withoutMetadata(picture.uri));
      const address = `data:${picture.mimeType || 'image/gif'};base64,${animation}`;
      return (await uploadAnimatedAvatar(address, poster.dataUri)).avatarPosterUrl;
    });
    // Undefined if the work didn't run, and then no success is announced.
    if (still)
      AppAlert.alert('Animated picture set!', 'Your picture now animates on your profile and in popouts.');
    return still;
  } catch (error) {
    // The server can refuse the rank even after the check above, and the title then matches that
    // of the earlier alert.
    const isRankMissing = error instanceof ApiError && error.code === 'TIER_REQUIRED';
    showOutcome(
      error,
      isRankMissing ? 'VIP required' : 'Animated picture failed',
      'Could not set the animated picture.',
    );
    return null;
  }
}
